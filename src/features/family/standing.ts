/*
 * Draws a family's standing and a single member's row into views that other windows own. The two
 * records of fields say which nodes such a view must bind, and each function takes a view typed by
 * its record, so any window that spreads the record can hand its view over. Nothing is kept
 * between calls: every call overwrites all the labels from the message it is given.
 */
import type { BoundFields } from "../../framework/mvc/viewOf.ts";
import { AvatarFrameController } from "../../game/common/looks/AvatarFrame.ts";
import { openPlayerCard } from "../../game/common/openPlayerCard.ts";
import { DataCache, Label, Node, ProgressBar, say, texts, type UIController } from "../../game/kit.ts";
import type { FamilyMemberInfo, GameFamilyResult } from "../../net/messages/family.ts";
import { headcountText, jobName, levelOf } from "./familyTexts.ts";

const NO_NOTICE = 900002016;

/** What the details of the own family and of another both show. */
export const standingFields = {
  familyName: Label,
  familyNum: Label,
  familyLevel: Label,
  levelExpBar: ProgressBar,
  levelExpLabel: Label,
  Notify: Label,
} as const;

export function showStanding(view: BoundFields<typeof standingFields>, family: GameFamilyResult): void {
  const { TbFamilyUpGrade } = DataCache.tables;
  const level = levelOf(family);
  // A family without base info, or a level without a row in the table, counts as 0 here.
  const [exp, needed] = [family.baseInfo?.exp ?? 0, TbFamilyUpGrade.get(level)?.needExp ?? 0];
  view.familyName.string = family.name ?? "";
  view.familyNum.string = headcountText(family);
  view.familyLevel.string = say("%s级", level);
  view.levelExpLabel.string = `${exp}/${needed}`;
  // The last level has nothing to fill up to, so its bar is full and no division takes place. With
  // 10 rows in the table, level 10 gives 1, while level 3 with 30 of 120 gives 0.25.
  view.levelExpBar.progress = level >= TbFamilyUpGrade.getDataList().length ? 1 : exp / needed;
  // An empty notice gets the default text as well, hence `||` and not `??`.
  view.Notify.string = family.notice || texts.get(NO_NOTICE);
}

/** A member, wherever one is shown. */
export const memberFields = { avatarFrame: Node, playerName: Label, playerPosition: Label, weakValue: Label } as const;

export function showMember(
  owner: Pick<UIController, "nested"> & { readonly view: BoundFields<typeof memberFields> },
  { userId, userName = "", avatarFrameId, jobTitleId, weekActive = 0 }: FamilyMemberInfo,
): void {
  const { view } = owner;
  owner
    .nested(view.avatarFrame, AvatarFrameController)
    .onInitView(undefined, avatarFrameId, () => openPlayerCard({ id: userId }));
  view.playerName.string = userName;
  view.playerPosition.string = jobName(jobTitleId);
  view.weakValue.string = String(weekActive);
}
