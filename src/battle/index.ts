// The battle plugs itself into the game. Nothing of the battle imports this file.
import { gameParts } from "../boot/gameParts.ts";
import { battleRules } from "../framework/slots/battleRules.ts";
import { host } from "../platform/Host.ts";
import { DirectorMap } from "./directors/DirectorMap.ts";
import "./directors/index.ts";
import { BattleConst } from "./manager/BattleConst.ts";
import { BattleManager } from "./manager/BattleManager.ts";
import "./maps/index.ts";
import "./rules/shots/index.ts";
import { battleParts } from "./manager/battleParts.ts";
import { directorBattle } from "./rules/soliderMgr.ts";
import "./units/index.ts";
import { battleView } from "./view/battleView.ts";
import { RoleSpineHelper } from "./view/figure/RoleSpineHelper.ts";
import "./view/hud/index.ts";
import "./view/panels/index.ts";
import { SeqFrameEngine } from "./view/sequence/SeqFrameEngine.ts";
import { BBattleMgr } from "./world/BBattleMgr.ts";
import { BMapMgr } from "./world/BMapMgr.ts";
import { BSoliderMgr } from "./world/BSoliderMgr.ts";
import "./world/CameraManager.ts";
import { mapClasses } from "./world/mapClasses.ts";

gameParts.BattleConst = BattleConst;
gameParts.BattleManager = BattleManager;
gameParts.BBattleMgr = BBattleMgr;
gameParts.BMapMgr = BMapMgr;
gameParts.BSoliderMgr = BSoliderMgr;

mapClasses.Director = DirectorMap;
directorBattle.soliderMgr = () => BattleManager.instance.soliderMgr;

battleView.heroFigures = RoleSpineHelper;
battleView.sequenceFrames = {
  play: (path, clip, sprite, params, onComplete) =>
    SeqFrameEngine.instance.play(path, clip, sprite, params, onComplete),
  stop: (sprite) => SeqFrameEngine.instance.stop(sprite),
};
battleParts.releaseSequenceFrames = () => SeqFrameEngine.instance.releaseAll();

battleRules.onSetup = () => {
  BattleConst.Optimize_TooMuchMonster_Open = host.flags.mobile;
};
