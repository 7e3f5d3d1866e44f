// The battle plugs itself into the game. Nothing of the battle imports this file.
import { firstScreen, gameParts } from "../boot/gameParts.ts";
import { battleRules } from "../framework/slots/battleRules.ts";
import { host } from "../platform/Host.ts";
import { DirectorMap } from "./directors/DirectorMap.ts";
import "./directors/index.ts";
import { BattleConst } from "./manager/BattleConst.ts";
import { BattleManager } from "./manager/BattleManager.ts";
import "./maps/index.ts";
import "./rules/shots/index.ts";
import { battleParts } from "./manager/battleParts.ts";
import { directorBattle } from "./rules/directorBattle.ts";
import "./units/index.ts";
import { battleView } from "./view/battleView.ts";
import { RoleSpineHelper } from "./view/figure/RoleSpineHelper.ts";
import "./view/hud/index.ts";
import "./view/panels/index.ts";
import { BACKGROUND_PREFAB } from "./manager/BattleMapManager.ts";
import { ProxyTollgateInfo } from "./maps/hangUp/TollgateInfoWindow.ts";
import { FigurePrefab } from "./view/figure/figureNodes.ts";
import { HudPrefab } from "./view/hud/BattleHudManager.ts";
import { SKILL_MASK_PREFAB } from "./view/hud/SkillMaskMgr.ts";
import { ProxyBattleCanves } from "./view/panels/BattleCanvesWindow.ts";
import { picturesOfLastParty, picturesOfParty } from "./view/picturesOfParty.ts";
import { SeqFrameEngine } from "./view/sequence/SeqFrameEngine.ts";
import { BBattleMgr } from "./world/BBattleMgr.ts";
import { BMapMgr } from "./world/BMapMgr.ts";
import { BSoliderMgr } from "./world/BSoliderMgr.ts";
import { CameraPrefab } from "./world/CameraManager.ts";
import { picturesOfPlace } from "./world/MoveMapHelper.ts";
import { mapClasses } from "./world/mapClasses.ts";
import { MapEnum, MapPath } from "./world/mapKinds.ts";
import { SoliderPoolType } from "./world/SoliderPool.ts";

// These run once, when this module is first imported and after the imports above have been
// evaluated. Code that takes a battle class from `gameParts` needs no import of the battle.
gameParts.BattleConst = BattleConst;
gameParts.BattleManager = BattleManager;
gameParts.BBattleMgr = BBattleMgr;
gameParts.BMapMgr = BMapMgr;
gameParts.picturesOfPlace = picturesOfPlace;
gameParts.picturesOfParty = picturesOfParty;
gameParts.picturesOfLastParty = picturesOfLastParty;
gameParts.BSoliderMgr = BSoliderMgr;

// Adds to the list and keeps what others have put there. The two spreads take every value of their
// tables, so a path added to `CameraPrefab` or `SoliderPoolType` joins without a change here.
firstScreen.push(
  ...Object.values(CameraPrefab),
  BACKGROUND_PREFAB,
  SKILL_MASK_PREFAB,
  ProxyBattleCanves.PATH,
  MapPath[MapEnum.HANGUP].Path,
  ProxyTollgateInfo.PATH,
  ...Object.values(SoliderPoolType),
  FigurePrefab.battle,
  HudPrefab.bar,
  HudPrefab.shadow,
);

mapClasses.Director = DirectorMap;
// A function and not the manager itself: `soliderMgr` can be absent, so it is looked up at each
// call.
directorBattle.soliderMgr = () => BattleManager.instance.soliderMgr;

battleView.heroFigures = RoleSpineHelper;
// The arrow functions fetch `SeqFrameEngine.instance` only when called, and keep `this` bound to
// the engine, which passing the bare methods would lose.
battleView.sequenceFrames = {
  play: (path, clip, sprite, params, onComplete) =>
    SeqFrameEngine.instance.play(path, clip, sprite, params, onComplete),
  stop: (sprite) => SeqFrameEngine.instance.stop(sprite),
};
battleParts.releaseSequenceFrames = () => SeqFrameEngine.instance.releaseAll();

// Replaces the default `true` of the switch, so off a phone crowds of small monsters skip no work.
// The flag is read when the hook runs, not at import.
battleRules.onSetup = () => {
  BattleConst.Optimize_TooMuchMonster_Open = host.flags.mobile;
};
