import { gameParts } from "../../boot/gameParts.ts";
import { itemCheck } from "../../framework/dialogs/itemCheck.ts";
import "./CommonReward.ts";
import "./card/index.ts";
import "./CurrencyItem.ts";
import "./FrameCompTitleItem.ts";
import "./gifts/index.ts";
import { PlayerHelper } from "./PlayerHelper.ts";
import { EquipHelper } from "./properties/EquipHelper.ts";

// Plugs the widgets for items into the rooms below that ask for them.

itemCheck.hasItems = PlayerHelper.checkEnough;
gameParts.EquipHelper = EquipHelper;
