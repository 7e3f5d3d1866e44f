/*
 * Takes the player into a fight: it gathers what the copy screen shows, switches the battle map
 * and opens the screen. The data functions turn rows of different tables into one common shape,
 * and each To method pairs one of them with the fitting map switch. They all end in
 * Tollgate_params, which hands data, verdict and arguments to the screen. For a tollgate,
 * challenge() goes before this and gets the verdict from the server.
 */
import { battleModels } from "../../battle/manager/battleModels.ts";
import { BBattleMgr } from "../../battle/world/BBattleMgr.ts";
import { BMapMgr } from "../../battle/world/BMapMgr.ts";
import { type FamilyMultiBossState, MapEnum } from "../../battle/world/mapKinds.ts";
import { CopyTagEnum, CopyTypeEnum } from "../../config/openEnums.ts";
import { DataCache, models } from "../../game/kit.ts";
import type { BattlePlayerResult } from "../../net/messages/battle.ts";
import { ProxyCopyMain } from "./screen/CopyMainWindow.ts";
import type { CopyArgs, CopyUIData } from "./screen/CopyUIData.ts";

const Text = { worldBoss: 308, familyBoss: 306, familyBossDes: 356, familyMultiBoss: 900005655, towerDes: 502 };
/** The bosses of a family are of no copy type: their tags tell them apart. */
const FAMILY_TYPE = 1;
/** Bosses that rise during the fight are entered at their first level. */
const FIRST = { id: 1, level: 1 };

/**
 * What the screen is given besides its data. A missing verdict is passed on as undefined, not as a
 * defeat.
 */
interface Entry {
  readonly verdict?: boolean | undefined;
  readonly args?: CopyArgs;
  readonly onOpened?: (() => void) | undefined;
}

const descOf = (type: CopyTypeEnum): number => DataCache.tables.TbCopyType.get(type)?.desc ?? 0;

/**
 * The id must have a row: without one the destructuring throws.
 */
export function tollgateData(tollgateId: number): CopyUIData {
  const { id, name, type, level, modelId } = DataCache.tables.TbCopyTollgate.get(tollgateId)!;
  return { id, name, type, level, modelId, tag: CopyTagEnum.COPY, des: descOf(type) };
}

export function worldBossData(): CopyUIData {
  const type = CopyTypeEnum.MULTI_BOSS;
  const { modelId } = DataCache.tables.TbCopyMultiBoss.get(FIRST.id)!;
  return { ...FIRST, name: Text.worldBoss, type, modelId, tag: CopyTagEnum.COPY, des: descOf(type) };
}

/**
 * A floor has no level of its own, so its id serves: floor 37 shows level 37. The model is that of
 * the floor's character, or 0 if that has no row.
 */
export function floorData(floorId: number): CopyUIData {
  const { TbSoulTower, TbCharacter } = DataCache.tables;
  const type = CopyTypeEnum.SOULTOWER;
  const { id, name, characterId } = TbSoulTower.get(floorId)!;
  const modelId = TbCharacter.get(characterId)?.modelId ?? 0;
  return { id, name, type, level: id, modelId, tag: CopyTagEnum.SOUL_TOWER, des: Text.towerDes };
}

export function familyBossData(): CopyUIData {
  const tag = CopyTagEnum.FAMILY_SINGLE_BOSS;
  const { modelId } = DataCache.tables.TbFamilySingleBoss.get(FIRST.id)!;
  return { ...FIRST, name: Text.familyBoss, type: FAMILY_TYPE, modelId, tag, des: Text.familyBossDes };
}

export function familyMultiBossData(tag: CopyTagEnum): CopyUIData {
  // A level of 0 falls back to 1 just like a missing one, hence || and not ??. The table is looked
  // up by this level.
  const level = battleModels.FamilyMultiBossModel.familyBossData.infoResult?.level || FIRST.level;
  const { id, modelId, descId } = DataCache.tables.TbFamilyMultiBoss.get(level)!;
  return { id, name: Text.familyMultiBoss, type: FAMILY_TYPE, level: id, modelId, tag, des: descId };
}

/**
 * The one way into every fight of a copy or a boss. The map is switched first and makes its units while the screen loads;
 * they stand still until the screen's handler starts the fight.
 */
export class CopyEnterHelper {
  /** Without a verdict, that of the last tollgate holds. */
  ToTollgate(tollgateId: number, verdict?: boolean, onOpened?: () => void): void {
    // The data comes first: should its row be missing, this throws before the verdict is stored or
    // the map is switched.
    const data = tollgateData(tollgateId);
    // Compared with undefined, because false is a verdict too and must be stored.
    if (verdict !== undefined) models.CopyModel.SetWinServer(verdict);
    BBattleMgr.instance.ChangeMapEnum_type(data.type);
    this.Tollgate_params(data, { verdict, onOpened });
  }

  ToMultiBoss(members?: readonly BattlePlayerResult[]): void {
    const data = worldBossData();
    BBattleMgr.instance.ChangeMapEnum_type(data.type);
    this.Tollgate_params(data, { args: members });
  }

  ToFamilyMB(state: FamilyMultiBossState, tag: CopyTagEnum): void {
    const data = familyMultiBossData(tag);
    BBattleMgr.instance.ChangeMapEnum_tag(tag);
    // Follows the switch and precedes the screen, so that the state is in place when the screen
    // gets its data.
    BMapMgr.instance.GetMap(MapEnum.FamilyMultiBoss)?.FamilyMBData.SetFMBState(state);
    this.Tollgate_params(data, { verdict: true });
  }

  ToSoulTower(floorId: number): void {
    const data = floorData(floorId);
    BBattleMgr.instance.ChangeMapEnum_type(data.type);
    this.Tollgate_params(data, { verdict: true });
  }

  ToFamilySingleBoss(assistant?: BattlePlayerResult | null): void {
    const data = familyBossData();
    // Switched by tag, since the type is the same for both family bosses and couldn't choose
    // between their maps.
    BBattleMgr.instance.ChangeMapEnum_tag(data.tag);
    this.Tollgate_params(data, { verdict: true, args: assistant ?? undefined });
  }

  /**
   * The class holds no state, so there is nothing to release.
   */
  Dispose(): void {}

  private Tollgate_params(data: CopyUIData, { verdict, args, onOpened }: Entry): void {
    ProxyCopyMain.Open((screen) => {
      // The data is set before onOpened runs, so the callback can count on a filled screen.
      screen.SetData(verdict, data, args);
      onOpened?.();
    });
  }
}

/** Asks the server for its verdict on a tollgate, and enters with it. */
export function challenge(tollgateId: number, onOpened?: () => void): void {
  // A missing value becomes an explicit false. Left undefined, it would make ToTollgate keep the
  // verdict of an earlier fight.
  models.CopyModel.tollgateBeginReq(tollgateId, ({ value = false }) =>
    BBattleMgr.instance.CopyEnterHelper?.ToTollgate(tollgateId, value, onOpened),
  );
}

/**
 * Types only: this merges the methods into the interface declared in battleParts.ts, so that
 * callers going through BBattleMgr see them without importing this class.
 */
type Doors = Pick<CopyEnterHelper, "ToTollgate" | "ToMultiBoss" | "ToFamilyMB" | "ToSoulTower" | "ToFamilySingleBoss">;
declare module "../../battle/manager/battleParts.ts" {
  interface CopyEnterHelper extends Doors {}
}
