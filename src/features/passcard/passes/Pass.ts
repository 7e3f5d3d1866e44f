import type {
  ActivePassCardBox,
  ActivePassCardGrade,
  ActivePassCardMission,
} from "../../../config/records/passCards.ts";
import type { ShopGoods } from "../../../config/records/shop.ts";
import { ActivityManager } from "../../../game/activities/ActivityManager.ts";
import { ClaimState } from "../../../game/common/tracks/ClaimState.ts";
import {
  byKey,
  DataCache,
  FunctionManager,
  type ItemAmount,
  models,
  ServerService,
  setDot,
  vemo,
} from "../../../game/kit.ts";
import type { MissionItemDto, MissionItemMapDto, PassCardResult } from "../../../net/messages/index.ts";
import { PassCardDetailService } from "./PassCardDetailService.ts";
import { type PassKind, passes } from "./passes.ts";

export type GradeRow = ActivePassCardGrade;
export type MissionRow = ActivePassCardMission;

/** One battle pass: the server's record of it, the rows of its running plan, its requests and its red dots. */
export class Pass {
  record: PassCardResult | undefined;

  constructor(readonly kind: PassKind) {}

  get traits() {
    return passes[this.kind];
  }

  // The running round

  get isOpen(): boolean {
    return ActivityManager.instance.IsActivityOpen(this.traits.functionId, "OPERATE");
  }
  get activity() {
    return ActivityManager.instance.GetActivityInfo(this.traits.functionId, "OPERATE");
  }
  get plan(): number {
    return this.activity?.plan || 1;
  }
  get grades(): GradeRow[] {
    return this.ofPlan(DataCache.tables[`Tb${this.traits.name}PassCardGrade`].getDataList());
  }
  get missions(): MissionRow[] {
    return this.ofPlan(this.missionTable.getDataList());
  }
  get box(): ActivePassCardBox | undefined {
    return this.ofPlan(DataCache.tables[`Tb${this.traits.name}PassCardBox`].getDataList())[0];
  }
  get topGrade(): number {
    return this.grades.at(-1)?.grade ?? 0;
  }
  get specialRewards(): ItemAmount[] {
    return this.grades.flatMap(({ specificReward }) => specificReward);
  }
  /** The pass's shop has one goods for each plan, in their order. */
  get goods(): ShopGoods | undefined {
    return models.ShopModel.getGoodsByShopId(this.traits.shopId, false)[this.plan - 1];
  }

  // The player's standing

  /** By the shop's count: no push brings the record's `buy` up to date. */
  get bought(): boolean {
    const { goods } = this;
    return goods !== undefined && models.ShopModel.getbuyCount(goods.id) > 0;
  }
  get grade(): number {
    return this.record?.grade ?? 0;
  }
  /** The id of the lowest grade row that has something to claim. */
  get firstClaim(): number | undefined {
    const found = byKey(this.record?.passCardGradeMap).find(([, { rewardState, rewardSpecificState }]) =>
      [rewardState, rewardSpecificState].includes(ClaimState.CLAIMABLE),
    );
    return found?.[0];
  }
  /** 0 while the server has told of no missions at all. */
  missionStatus(missionId: number): MissionItemDto | 0 | undefined {
    return this.record?.missionMap ? this.record.missionMap.get(missionId) : 0;
  }
  /** False for a mission that is kept for buyers, until the player is one. */
  mayClaim(missionId: number): boolean {
    return this.bought || this.record?.buy === true || !this.missionTable.get(missionId)?.specific;
  }

  // Requests

  infoReq(onDone?: () => void): void {
    if (!this.isOpen) return;
    ServerService.reqUnique(PassCardDetailService[`passCard${this.traits.name}Info`](), (answer) => {
      // Whole: what it lacks is a zero that the server has left out, or a map that is empty.
      this.record = answer;
      onDone?.();
      this.checkAllRed();
    });
  }

  /** What is known already is asked for anew, and told as its changes are. */
  reload(): void {
    const { missionChanged, rewardChanged } = this.traits;
    const tell = (): void => {
      for (const event of [missionChanged, rewardChanged]) vemo.message.dispatchEvent(event, this.kind);
    };
    if (this.record) this.infoReq(tell);
  }

  claimMission(missionId: number, onDone?: () => void): void {
    const request = PassCardDetailService[`passCard${this.traits.name}GetTask`]({ value: missionId });
    ServerService.reqUnique(request, (answer) => {
      this.merge(answer);
      onDone?.();
      this.checkAllRed();
      vemo.message.dispatchEvent(this.traits.missionChanged, this.kind);
    });
  }

  /** The server pays all that is due, on both tracks. */
  claimRewards(onDone?: () => void): void {
    ServerService.reqUnique(PassCardDetailService[`passCard${this.traits.name}GetReward`](), ({ passCardGradeMap }) => {
      this.merge({ passCardGradeMap });
      onDone?.();
      this.checkRewardRed();
      vemo.message.dispatchEvent(this.traits.rewardChanged, this.kind);
    });
  }

  claimBox(onDone?: () => void): void {
    ServerService.reqUnique(PassCardDetailService[`passCard${this.traits.name}GetBox`](), (answer) => {
      this.merge({ boxCount: 0, ...answer });
      onDone?.();
      this.checkBoxRed();
      vemo.message.dispatchEvent(this.traits.boxChanged, this.kind);
    });
  }

  // Answers and pushes

  /**
   * What an answer leaves out stays; a map that it holds replaces the old one whole. One that tells the grade tells all
   * numbers, but those that are zero may be missing.
   */
  merge(answer: PassCardResult): void {
    const told = Object.entries(answer).filter(([, value]) => value !== undefined);
    const { missionMap, passCardGradeMap } = this.record ?? {};
    const kept = answer.grade ? { missionMap, passCardGradeMap } : this.record;
    this.record = { ...kept, ...Object.fromEntries(told) };
  }

  onMissionPush({ itemMap = new Map() }: MissionItemMapDto): void {
    const { record } = this;
    if (!record) return;
    record.missionMap = new Map([...(record.missionMap ?? []), ...itemMap]);
    this.checkTaskRed();
    vemo.message.dispatchEvent(this.traits.missionChanged, this.kind);
  }

  // Red dots

  checkAllRed(): void {
    this.checkTaskRed();
    this.checkRewardRed();
    this.checkBoxRed();
  }
  checkTaskRed(): void {
    const entries = [...(this.record?.missionMap?.values() ?? [])];
    const waits = entries.some(({ status, missionId = 0 }) => status === "FINISH" && this.mayClaim(missionId));
    this.setDot("task", waits);
  }
  checkRewardRed(): void {
    this.setDot("reward", this.firstClaim !== undefined);
  }
  checkBoxRed(): void {
    this.setDot("box", (this.record?.boxCount ?? 0) > 0);
  }

  private setDot(leaf: "task" | "reward" | "box", waits: boolean): void {
    setDot(this.traits.red[leaf], waits && FunctionManager.instance.IsOpen(this.traits.functionId));
  }

  private get missionTable() {
    return DataCache.tables[`Tb${this.traits.name}PassCardMission`];
  }
  private ofPlan<Row extends { readonly plan: number }>(rows: readonly Row[]): Row[] {
    const { plan } = this;
    return rows.filter((row) => row.plan === plan);
  }
}
