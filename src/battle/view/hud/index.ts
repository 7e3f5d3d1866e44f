// Plugs what is drawn around the units into the battle and the game.
import { gameParts } from "../../../boot/gameParts.ts";
import { battleParts } from "../../manager/battleParts.ts";
import { battleView } from "../battleView.ts";
import { BattleHudManager } from "./BattleHudManager.ts";
import { BattleShowHelper, SkillMaskMgr } from "./SkillMaskMgr.ts";
import { SoliderSort } from "./SoliderSort.ts";

battleView.hud = BattleHudManager.instance;
battleView.skillMask = BattleShowHelper;
battleParts.hud = BattleHudManager.instance;
battleParts.sortSide = (root) => SoliderSort.of(root).addSort();
gameParts.BattleHudManager = BattleHudManager;
gameParts.SkillMaskMgr = SkillMaskMgr;
