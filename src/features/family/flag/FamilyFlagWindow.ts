/*
 * Runs the flag editor: four groups of choices, a preview, and buttons to reset, randomise and
 * apply. Reset and random rewrite the draft in familyData and dispatch FamilyFlagTempChanged,
 * which redraws the preview here and the lists in the groups. Applying asks for confirmation first
 * and then sends the change through FamilyModel.
 */
import { ProxyTips2 } from "../../../framework/dialogs/Tips2.ts";
import {
  Button,
  DataCache,
  GameEvent,
  globalParam,
  models,
  Node,
  ProxyTips,
  proxyOf,
  TipsManager,
  texts,
  UIController,
  vemo,
  viewOf,
} from "../../../game/kit.ts";
import { FamilyFlagIndex } from "../FamilyDef.ts";
import { choicesFor, FamilyFlagDyeItemController } from "./FamilyFlagDyeItem.ts";
import { putOwnFlag } from "./FamilyFlagItem.ts";

const Text = { rules: 900002046, changed: 900002051, free: 900002052, paid: 900002053 } as const;
const { FLAGID, FLAGDYE, BADGEID, BADGEDYE } = FamilyFlagIndex;
/**
 * Pairs each host node of the view with the part that its group edits.
 */
const groups = [
  ["flagGroup", FLAGID],
  ["flagDyeGroup", FLAGDYE],
  ["badgeGroup", BADGEID],
  ["badgeDyeGroup", BADGEDYE],
] as const;

export class FamilyFlagView extends viewOf("FamilyFlagView", {
  blockBg: Node,
  closeBtn: Button,
  tipsBtn: Button,
  flagItemNode: Node,
  ...{ flagGroup: Node, flagDyeGroup: Node, badgeGroup: Node, badgeDyeGroup: Node },
  resetBtn: Button,
  randomBtn: Button,
  applyBtn: Button,
}) {}

/** The flag editor. */
export class FamilyFlagController extends UIController<FamilyFlagView> {
  private readonly data = models.FamilyModel.familyData;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("blockBg", "Close");
    this.tap("closeBtn", "Close");
    this.tap("tipsBtn", () => ProxyTips2.OpenRules(Text.rules));
    this.tap("resetBtn", "onResetBtnHandler");
    this.tap("randomBtn", "onRandomBtnHandler");
    this.tap("applyBtn", "onApplyBtnHandler");
    this.hear(GameEvent.FamilyFlagTempChanged, this.UpdateFlag);
    this.hear(GameEvent.FamilyFlagChanged, this.UpdateFlag);
  }

  override OnStartShow(): void {
    super.OnStartShow();
    // Another officer may have used up the free change.
    models.FamilyModel.followOwn();
    // The draft is reset before the groups are filled, since their chosen marks read it. The event
    // sent by the reset is also what draws the preview on opening.
    this.onResetBtnHandler();
    // The cloth group starts unfolded, the other three folded.
    for (const [host, part] of groups) this.nested(host, FamilyFlagDyeItemController).UpdateItem(part, part === FLAGID);
  }

  onResetBtnHandler(): void {
    this.data.UpdateTempFlagData();
    vemo.message.dispatchEvent(GameEvent.FamilyFlagTempChanged);
  }

  onRandomBtnHandler(): void {
    const any = (part: FamilyFlagIndex): number | undefined => {
      const ids = choicesFor(part);
      // Math.random stays below 1, so the index stays inside the list: 5 ids and 0.72 give
      // floor(3.6) = 3, the fourth id. An empty list gives undefined.
      return ids[Math.floor(ids.length * Math.random())];
    };
    // UpdateTempFlagData takes both patterns first and then both dyes, unlike the order of the
    // groups on screen.
    this.data.UpdateTempFlagData(any(FLAGID), any(BADGEID), any(FLAGDYE), any(BADGEDYE));
    vemo.message.dispatchEvent(GameEvent.FamilyFlagTempChanged);
  }

  onApplyBtnHandler(): void {
    const { itemId, itemCount } = globalParam().familyUpdateFlagConsume;
    const price = `${itemCount}${texts.get(DataCache.tables.TbGeneralItem.get(itemId)!.nameId)}`;
    // The flag picks the wording alone; the same request goes out for a free and a paid change.
    const question = this.data.myFamily?.baseInfo?.flagFirstConsume
      ? texts.get(Text.free)
      : texts.fill(Text.paid, price);
    // The reply comes after the confirmation, and the window may be gone by then, hence ifOpen
    // around both callbacks.
    const onChanged = this.ifOpen(() => {
      TipsManager.toastText(Text.changed);
      this.Close();
    });
    ProxyTips.Ask(
      question,
      this.ifOpen(() => models.FamilyModel.C2SChangeFlagAndBadge(onChanged)),
    );
  }

  private UpdateFlag(): void {
    putOwnFlag(this, this.view.flagItemNode, { isEdited: true });
  }
}

export class ProxyFamilyFlag extends proxyOf({
  view: FamilyFlagView,
  controller: FamilyFlagController,
  prefab: "uiprefab/Family/FamilyFlagView",
  close: "destroyRelease",
}) {}
