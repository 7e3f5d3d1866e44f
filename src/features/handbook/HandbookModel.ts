import {
  BaseModel,
  DataCache,
  GameEvent,
  type OnOk,
  registerModel,
  ServerService,
  setDot,
  vemo,
} from "../../game/kit.ts";
import type { HandbookInfoResult, IntValue } from "../../net/messages/index.ts";
import { type Collection, type Kind, type Member, memberIdsOf, partnerKind, skillKind } from "./kinds.ts";

/** Where a collection stands, and whether it can be raised. */
export interface Standing {
  readonly row: Collection;
  readonly level: number;
  /** The level that every member has to have. */
  readonly required: number;
  readonly members: readonly (Member | undefined)[];
  readonly isMax: boolean;
  readonly allOwned: boolean;
  /** No member is below the required level, owned or not. */
  readonly isReady: boolean;
  readonly canRaise: boolean;
}

const MEMBERS_CHANGED = [
  GameEvent.SkillStrengthenOnSuccess,
  GameEvent.SkillFeildUnlock,
  GameEvent.SkillUnlock,
  GameEvent.PartnerStrengthenOnSuccess,
  GameEvent.PartnerUnlock,
];

/** The levels of the collections of skills and partners. */
export class HandbookModel extends BaseModel {
  private levels: Required<HandbookInfoResult> = { skillLvMap: new Map(), partnerLvMap: new Map() };

  get handbookInfoResult(): Required<HandbookInfoResult> {
    return this.levels;
  }
  set handbookInfoResult(info: HandbookInfoResult | null | undefined) {
    this.levels = { skillLvMap: info?.skillLvMap ?? new Map(), partnerLvMap: info?.partnerLvMap ?? new Map() };
    this.checkRed();
  }

  override AddMessageListener(): void {
    for (const event of MEMBERS_CHANGED) this.RegisterMessageListener(event, () => this.checkRed());
  }

  /** A grade of 0 asks nothing of the members in the window; for the red dots it counts as no grade at all. */
  standingOf(kind: Kind, row: Collection, { forDot = false } = {}): Standing {
    const { TbHandBookGrade } = DataCache.tables;
    const level = this.levels[kind.levels].get(row.id) ?? 0;
    const grade = TbHandBookGrade.get(level)?.skillGrade;
    const required = forDot ? grade || level : (grade ?? level);
    const members = memberIdsOf(row).map(kind.member);
    const isMax = !TbHandBookGrade.get(level + 1);
    const allOwned = members.every((member) => member?.isUnlock);
    const isReady = members.every((member) => !member || member.level >= required);
    return { row, level, required, members, isMax, allOwned, isReady, canRaise: !isMax && allOwned && isReady };
  }

  enhanceReq(kind: Kind, collectionId: number, onOk?: OnOk<IntValue>): void {
    ServerService.reqUnique(kind.request(collectionId), (answer) => {
      // No level is raised to 0: that is an answer without a body.
      if (answer.value) this.levels[kind.levels].set(collectionId, answer.value);
      this.checkRed();
      vemo.message.dispatchEvent(kind.raised);
      onOk?.(answer);
    });
  }

  checkRed(): void {
    for (const kind of [skillKind, partnerKind]) {
      const lit = kind.rows().some((row) => this.standingOf(kind, row, { forDot: true }).canRaise);
      setDot(kind.dot, lit);
    }
  }
}

registerModel(HandbookModel);

declare module "../../framework/models/ModelManager.ts" {
  interface Models {
    HandbookModel: HandbookModel;
  }
}
