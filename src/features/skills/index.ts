import "./PartnerModel.ts";
import "./SkillModel.ts";
