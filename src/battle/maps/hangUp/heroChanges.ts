// What the player changes elsewhere in the game shows at once on the hero who fights on the main line.
import { DataCache } from "../../../config/DataCache.ts";
import { AppearanceEnum } from "../../../config/openEnums.ts";
import { BattleEvent } from "../../../framework/events/BattleEvent.ts";
import type { MessageEventData } from "../../../framework/events/EventDispatcher.ts";
import { GameEvent } from "../../../framework/events/GameEvent.ts";
import type { EventData } from "../../../framework/events/MessageManager.ts";
import { models } from "../../../framework/models/ModelManager.ts";
import { GameHelper } from "../../../framework/nodes/GameHelper.ts";
import { vemo } from "../../../framework/vemo.ts";
import { AppearanceHelper } from "../../../game/common/looks/AppearanceHelper.ts";
import { BattleConvert } from "../../manager/BattleConvert.ts";
import type { PartnerData, SoliderFigure } from "../../manager/records.ts";
import type { HeroSolider } from "../../units/HeroSolider.ts";
import { SoliderAnimatorFsmStateName } from "../../units/ISolider.ts";
import type { PartnerSolider } from "../../units/PartnerSolider.ts";

declare module "../../../framework/events/MessageManager.ts" {
  interface EventData {
    /** One partner, or several at one go. */
    [GameEvent.PartnerStrengthenOnSuccess]: { readonly uid?: bigint; readonly uidList?: readonly bigint[] };
    [GameEvent.AppearanceWearSuccess]: AppearanceEnum;
    /** The id of what is ridden or worn now, as of the next two. */
    [GameEvent.MountRideChange]: number;
    [GameEvent.ArtifactChange]: number;
    [GameEvent.BackChange]: number;
  }
}

type Piece = keyof SoliderFigure;

/** Pieces that follow the player's present looks: the event, the piece, and the log line of a change. */
const wornPieces = [
  [GameEvent.EquipPutOnWeaponSuccess, "weaponId", "主角切换武器为："],
  [GameEvent.EquipPutOnHeadSuccess, "headId", "主角切换头饰为："],
  [GameEvent.EquipPutOnFaceSuccess, "faceId", "主角切换面饰为："],
  [GameEvent.SoulChange, "soulId", "主角切换武魂为："],
] as const;

/** Pieces whose event brings their id: the event, the piece, and the complaint when he has that one already. */
const chosenPieces = [
  [GameEvent.MountRideChange, "mountId", "注意,坐骑更新失败"],
  // It also comes after every level and star, with the artifact that he holds: that is no failure.
  [GameEvent.ArtifactChange, "artifactId", ""],
  [GameEvent.BackChange, "backId", "注意,背饰更新失败"],
] as const;

const ARMING: readonly Piece[] = ["weaponId", "artifactId", "backId"];
const OUTFIT = ["fashionId", "factionId", "weaponId", "headId", "faceId", "mountId", "artifactId"] as const;
const { APPELLATION, AVATAR_FRAME, CHAT_BUBBLE, AVATAR, WEAPON } = AppearanceEnum;
const NOT_ON_THE_FIELD = [APPELLATION, AVATAR_FRAME, CHAT_BUBBLE, AVATAR];

type Payload<E> = E extends keyof EventData ? EventData[E] : unknown;

/** Where the hero fights. */
export interface HeroField {
  hero(): HeroSolider | undefined;
  partners(): readonly PartnerSolider[];
  replacePartners(records: PartnerData[], hero: HeroSolider): void;
  /** Meanwhile only the switch for automatic skills reaches him. */
  isDecided?(): boolean;
}

/** Makes listeners that hear nothing without a living hero, and last as long as `events` do. */
export function heroListeners(events: MessageEventData, field: HeroField) {
  return <E extends string>(event: E, react: (hero: HeroSolider, payload: Payload<E>) => void): void => {
    events.on(event, (_event, payload) => {
      const hero = field.hero();
      if (hero?.isAlive && !field.isDecided?.()) react(hero, payload as Payload<E>);
    });
  };
}

export function followHeroChanges(events: MessageEventData, field: HeroField): void {
  const on = heroListeners(events, field);

  for (const [event, piece, line] of wornPieces) {
    on(event, (hero) => {
      const id = AppearanceHelper.getPlayerFigureInfo()[piece];
      if (putOn(hero, piece, id)) vemo.log.logBattle(`${line}${id}`);
      redress(hero, ARMING.includes(piece));
    });
  }
  for (const [event, piece, complaint] of chosenPieces) {
    on(event, (hero, id) => {
      if (!putOn(hero, piece, id)) return complaint ? vemo.log.logBattleError(complaint) : undefined;
      redress(hero, ARMING.includes(piece));
      hero.GetCurAnimatorFsm()?.ChangeState(SoliderAnimatorFsmStateName.Idle);
    });
  }
  on(GameEvent.AppearanceWearSuccess, (hero, kind) => {
    if (NOT_ON_THE_FIELD.includes(kind)) return;
    takeOver(hero, OUTFIT);
    redress(hero, kind === WEAPON);
  });
  on(GameEvent.BaseInfoPanelUpdateGender, (hero) => {
    hero.baseProp.gender = models.LoginModel.gender;
    redress(hero, false);
  });

  on(GameEvent.FactionIdUpdateAfter, changeClass);
  on(GameEvent.SkillCurrPlanChangeAfter, refreshSkills);
  on(GameEvent.FactionSkillOpenAfter, refreshSkills);
  events.on(BattleEvent.SoliderAutoSkillEvent, (_event, auto) => {
    const hero = field.hero();
    if (hero?.isAlive) hero.AutoSkill = auto;
  });

  on(GameEvent.PartnerCurrPlanChange, (hero) =>
    field.replacePartners(BattleConvert.GetMyPartnerVideoData(hero.baseProp.propertyMap), hero),
  );
  on(GameEvent.PartnerStrengthenOnSuccess, (hero, { uid, uidList = [uid] }) => {
    vemo.log.logBattle("伙伴士兵刷新属性");
    const present = BattleConvert.GetMyPartnerVideoData(hero.baseProp.propertyMap);
    for (const partner of field.partners()) {
      if (!partner.isAlive || !uidList.includes(partner.uid)) continue;
      // Its values go by the level in its record.
      partner.baseProp.level = present.find((record) => record.uid === partner.uid)?.level ?? partner.baseProp.level;
      partner.RefreshOverridePartnerProp();
    }
  });
}

/** He keeps his HP. His partners fight with his attributes, and grow with him. */
export function refreshProperties(hero: HeroSolider): void {
  const present = BattleConvert.ClonePropertyMap(models.LoginModel.basicPropertyMap);
  for (const unit of [hero, ...hero.linkPartnerSolider]) unit.refreshBattleProp(present, true);
  const { atk, def, atkHz, atkRange, atkNum } = hero;
  vemo.log.logBattle(
    `主角属性实时更新[最终攻击${atk}][最终防御${def}][攻击频率${atkHz}][攻击范围${atkRange}][攻击数量${atkNum}]`,
  );
}

/** Answers whether that is a change. */
function putOn({ baseProp: { soliderFigure } }: HeroSolider, piece: Piece, id: number): boolean {
  if (!soliderFigure || soliderFigure[piece] === id) return false;
  soliderFigure[piece] = id;
  return true;
}

export function takeOver(hero: HeroSolider, pieces: readonly Piece[]): void {
  const looks = AppearanceHelper.getPlayerFigureInfo();
  for (const piece of pieces) putOn(hero, piece, looks[piece]);
}

function redress(hero: HeroSolider, withBullets: boolean): void {
  hero.refreshHeroSpine();
  if (withBullets) hero.updateBulletAsset();
}

function refreshSkills(hero: HeroSolider): void {
  hero.baseProp.activeSkills = BattleConvert.GetMyActiveSkill();
  hero.RefreshSkillMap(true);
  vemo.log.logBattle("刷新主角技能");
}

function changeClass(hero: HeroSolider): void {
  const record = hero.baseProp;
  const { factionId } = AppearanceHelper.getPlayerFigureInfo();
  if (record.id === factionId) return vemo.log.logBattleError("注意,新旧职业Id相同,跳过更新主角形象");
  record.id = factionId;
  takeOver(hero, ["factionId", "weaponId"]);
  refreshSkills(hero);
  const config = DataCache.tables.TbFaction.get(factionId);
  if (!config) return vemo.log.logBattleError("HeroController 形象数据未找到");
  record.config = config;
  const model = GameHelper.GetModelConfigByCharacterIds(config.characterId, record.gender);
  if (!model?.assetPath) return vemo.log.logBattleError("HeroController Setup error assetpath ");
  hero.setMode(model, true);
  hero.loadAnim(model.assetPath);
  hero.updateBulletAsset();
}
