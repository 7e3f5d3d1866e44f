// The battle plugs itself into the game. Nothing of the battle imports this file.
import { gameParts } from "../boot/gameParts.ts";
import { battleRules } from "../framework/slots/battleRules.ts";
import { host } from "../platform/Host.ts";
import { BattleConst } from "./manager/BattleConst.ts";
import { BattleManager } from "./manager/BattleManager.ts";
import "./rules/shots/index.ts";
import "./units/index.ts";
import { BBattleMgr } from "./world/BBattleMgr.ts";
import { BMapMgr } from "./world/BMapMgr.ts";
import { BSoliderMgr } from "./world/BSoliderMgr.ts";
import "./world/CameraManager.ts";

gameParts.BattleConst = BattleConst;
gameParts.BattleManager = BattleManager;
gameParts.BBattleMgr = BBattleMgr;
gameParts.BMapMgr = BMapMgr;
gameParts.BSoliderMgr = BSoliderMgr;

battleRules.onSetup = () => {
  BattleConst.Optimize_TooMuchMonster_Open = host.flags.mobile;
};
