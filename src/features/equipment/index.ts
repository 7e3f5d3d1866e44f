import "./EquipmentModel.ts";
