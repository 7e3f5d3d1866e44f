import type { CopyRefitFactory } from "../../../config/records/copies.ts";
import { BaseModel, DataCache, GameEvent, registerModel, vemo } from "../../../game/kit.ts";

export const passiveOf = (scheme: CopyRefitFactory) => DataCache.tables.TbPassiveSkill.get(scheme.passiveSkills);

/** The refit factory's draw. The server never learns what was picked. */
export class CopyBattleModel extends BaseModel {
  /** The schemes picked since the login, in all runs. */
  readonly currRefitIds: number[] = [];

  /** The older copy screen also calls it, when it closes. */
  override Dispose(): void {
    this.currRefitIds.length = 0;
  }

  /** Fewer when fewer are left. A scheme with `repeat` is one that is not offered again. */
  getRandomCopyRefitFactory(count = 3): CopyRefitFactory[] {
    const pool = DataCache.tables.TbCopyRefitFactory.getDataList().filter(
      ({ id, repeat, weight }) => weight > 0 && !(repeat && this.currRefitIds.includes(id)),
    );
    const drawn: CopyRefitFactory[] = [];
    while (drawn.length < count && pool.length > 0) drawn.push(...pool.splice(this.randByWeight(pool), 1));
    vemo.log.logBattle(`改装方案：${drawn.map(({ id }) => id)}`);
    return drawn;
  }

  /** Of equals, the one that was drawn first. */
  getHighestQualitySkill(schemes: CopyRefitFactory[]): CopyRefitFactory | undefined {
    const qualityOf = (scheme: CopyRefitFactory): number => passiveOf(scheme)?.quality ?? 0;
    return schemes.sort((a, b) => qualityOf(b) - qualityOf(a))[0];
  }

  changeData_pushRefitId(id: number): void {
    const passiveId = DataCache.tables.TbCopyRefitFactory.get(id)?.passiveSkills ?? 0;
    this.currRefitIds.push(id);
    vemo.log.logBattle(`选择改装方案：${id}，被动：${passiveId}`);
    vemo.message.dispatchEvent(GameEvent.CopySelectPassiveSkill, passiveId);
  }

  /** An index of the pool. The number is rounded, so the two ends of its range come half as often. */
  private randByWeight(pool: readonly CopyRefitFactory[]): number {
    const sum = pool.reduce((total, { weight }) => total + weight, 0);
    let rest = 1 + Math.round(Math.random() * (sum - 1));
    return pool.findIndex(({ weight }) => {
      rest -= weight;
      return rest <= 0;
    });
  }
}

registerModel(CopyBattleModel);

declare module "../../../framework/models/ModelManager.ts" {
  interface Models {
    CopyBattleModel: CopyBattleModel;
  }
}
