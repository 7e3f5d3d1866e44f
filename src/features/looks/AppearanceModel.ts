/*
 * Holds the server's account of worn and unlocked looks, sends the requests that change it, and
 * lights the red dots for fashions and avatar frames. Answers replace appearanceResult by a new
 * object, after which an event tells the views to draw again. Apart from that, it keeps in local
 * storage which newly unlocked looks the player hasn't seen. After a break in the connection the
 * info is asked for again and compared with what was known before.
 */
import { AppearanceEnum as Slot } from "../../config/openEnums.ts";
import type { Fashion } from "../../config/records/looks.ts";
import { AppearanceHelper, DEFAULT_LOOK_ID } from "../../game/common/looks/AppearanceHelper.ts";
import {
  BaseModel,
  DataCache,
  GameEvent,
  type OnOk,
  PlayerHelper,
  RedDef,
  registerModel,
  ServerService,
  setDot,
  vemo,
  whenTrue,
} from "../../game/kit.ts";
import { ProtoCmdData } from "../../net/commands/names.ts";
import type {
  AppearanceItemResult,
  AppearanceResult,
  AppearanceUnlockPush,
  AppellationItemResult,
  FashionItemResult,
} from "../../net/messages/appearance.ts";
import type { BoolValue } from "../../net/messages/envelope.ts";
import { AppearanceService } from "./AppearanceService.ts";

const UNSEEN_KEY = "AppearanceUnlock";

/** The slots of the looks that were unlocked and not yet seen, by the look's id alone. */
type Unseen = Record<number, Slot | null>;

/**
 * Reduces a slot to one number, so that two states can be compared: the default look's id, the
 * custom id, or 0 for a slot that was never set.
 */
const choiceOf = ({ useDefault, customId = 0 }: AppearanceItemResult = {}): number =>
  useDefault ? DEFAULT_LOOK_ID : customId;

/** What is worn in each slot and what is unlocked. Mounts, artifacts, nets and wings are their own models'. */
export class AppearanceModel extends BaseModel {
  /** Missing until the server has sent it. */
  appearanceResult: AppearanceResult | undefined;
  /**
   * Read from storage at first use and kept from then on; change it through updateUnlockFlag, or
   * storage and memory drift apart.
   */
  private appearanceUnlockObj: Unseen | undefined;

  /** Without the retired ones that the player doesn't own; the unlocked first. */
  get listedFashions(): Fashion[] {
    return AppearanceHelper.getCfgList(DataCache.tables.TbFashion.getDataList(), Slot.FASHION);
  }

  override AddMessageListener(): void {
    // A changed backpack can make a fashion affordable, or no longer so.
    this.RegisterMessageListener(GameEvent.BackpackDataUpdate, this.checkApperanceRed);
    this.catchUpBy(() => this.catchUp());
  }

  override AddNetListener(): void {
    this.RegisterNetListener(ProtoCmdData.CMD_20_51, this.onAppearanceUnlockPush);
  }

  /**
   * Fashions, appellations and foundations are kept as maps by id, the avatar things as plain
   * lists. Before the first info, and for slots kept elsewhere, the answer is false.
   */
  checkUnlock(slot: Slot, id: number): boolean {
    const owned = this.appearanceResult;
    switch (slot) {
      case Slot.FASHION:
        return !!owned?.hasFashionMap?.has(id);
      case Slot.APPELLATION:
        return !!owned?.hasAppellationMap?.has(id);
      case Slot.FOUNDATION:
        return !!owned?.hasFoundationMap?.has(id);
      case Slot.AVATAR:
        return !!owned?.hasAvatars?.includes(id);
      case Slot.AVATAR_FRAME:
        return !!owned?.hasAvatarFrames?.includes(id);
      case Slot.CHAT_BUBBLE:
        return !!owned?.hasChatBubbles?.includes(id);
      default:
        return false;
    }
  }

  getInfoById(slot: Slot, id: number): FashionItemResult | undefined {
    return slot === Slot.FASHION ? this.appearanceResult?.hasFashionMap?.get(id) : undefined;
  }

  getAppearanceItem(slot: Slot): AppearanceItemResult | undefined {
    return this.appearanceResult?.itemMap?.get(slot);
  }

  checkFashionCanUnlock(id: number): boolean {
    const cost = DataCache.tables.TbFashion.get(id)?.unlockItem;
    // A fashion without an unlock item can't be bought, so it never counts here. One that is owned
    // doesn't either, even if its next level could be paid.
    return !!cost && !this.checkUnlock(Slot.FASHION, id) && PlayerHelper.canPay(cost);
  }

  checkItemRed(id: number): boolean {
    // Null and a missing id both read as seen.
    return !!this.getAppearanceUnlock()[id];
  }

  getAppearanceUnlock(): Readonly<Unseen> {
    // The copy also turns an empty storage into an empty record, so callers need no check.
    this.appearanceUnlockObj ??= { ...vemo.storage.getJson<Unseen>(UNSEEN_KEY) };
    return this.appearanceUnlockObj;
  }

  updateUnlockFlag(slot: Slot, id: number, add = true): void {
    // Marking a look as seen when it isn't marked would write to storage for nothing.
    if (!add && !this.checkItemRed(id)) return;
    // If look 7 is unlocked, its slot is stored under 7; once seen, 7 holds null. Ids aren't told
    // apart by slot, so a second look with the same id would overwrite the first.
    this.appearanceUnlockObj = { ...this.getAppearanceUnlock(), [id]: add ? slot : null };
    vemo.storage.set(UNSEEN_KEY, this.appearanceUnlockObj);
    // Comes last because it reads the record replaced above.
    this.checkFrameRed();
  }

  onInfoReq(onOk?: OnOk<AppearanceResult>): void {
    ServerService.reqUnique(AppearanceService.info(), onOk);
  }

  /**
   * Takes the place of all that was known. If the result is undefined, the fashion dot stays as it
   * was, since checkApperanceRed then returns early.
   */
  onInfoRet(result: AppearanceResult | undefined): void {
    this.appearanceResult = result;
    this.checkFrameRed();
    this.checkApperanceRed();
  }

  onWearReq(type: Slot, useDefault: boolean, customId: number, onOk?: OnOk<BoolValue>): void {
    // The answer is just a boolean, so the worn item is built from the request itself and applied
    // once the server has agreed.
    const wear = (): void => this.onAppearanceItemResultHandler({ type, useDefault, customId });
    ServerService.reqUnique(AppearanceService.wear(type, useDefault, customId), whenTrue(wear, onOk));
  }

  /** Before the class changes: the weapon looks on offer depend on it. */
  reSetWeapon(): void {
    const weapon = this.getAppearanceItem(Slot.WEAPON);
    // Nothing is sent if the slot was never set or already has the default.
    if (weapon && !weapon.useDefault) this.onWearReq(Slot.WEAPON, true, 0);
  }

  onAppearanceItemResultHandler({ type = 0, useDefault = false, customId = 0 }: AppearanceItemResult): void {
    // Copies the map instead of changing it, because catchUp holds on to the old one for its
    // comparison. It also works before the first info, starting from an empty map.
    const itemMap = new Map(this.appearanceResult?.itemMap).set(type, { type, useDefault, customId });
    this.appearanceResult = { ...this.appearanceResult, itemMap };
    // Sent after the new state is in place, as listeners read it from here.
    vemo.message.dispatchEvent(GameEvent.AppearanceWearSuccess, type);
  }

  /** Unlocks the fashion, or raises one that is owned by a level. */
  onUnlockFashionReq(id: number, onOk?: OnOk<FashionItemResult>): void {
    ServerService.reqUnique(AppearanceService.unlockFashion(id), onOk);
  }

  onUnlockFashionRet(fashion: FashionItemResult): void {
    // The answer replaces the whole entry, so a raised level takes effect the same way as a first
    // unlock.
    const hasFashionMap = new Map(this.appearanceResult?.hasFashionMap).set(fashion.id ?? 0, fashion);
    this.appearanceResult = { ...this.appearanceResult, hasFashionMap };
    // The fashion just unlocked may have been the one that lit the dot.
    this.checkApperanceRed();
    vemo.message.dispatchEvent(GameEvent.AppearanceFashionUnlockSuccess);
  }

  // What these unlock comes with the next information.

  onUnlockAppellationReq(id: number, onOk?: OnOk<AppellationItemResult>): void {
    ServerService.reqUnique(AppearanceService.unlockAppellation(id), onOk);
  }
  onUnlockAvatarFrameReq(id: number, onOk?: OnOk<BoolValue>): void {
    ServerService.reqUnique(AppearanceService.unlockAvatarFrame(id), onOk);
  }
  onUnlockChatBubbleReq(id: number, onOk?: OnOk<BoolValue>): void {
    ServerService.reqUnique(AppearanceService.unlockChatBubble(id), onOk);
  }
  onUnlockAvatarReq(id: number, onOk?: OnOk<BoolValue>): void {
    ServerService.reqUnique(AppearanceService.unlockAvatar(id), onOk);
  }
  onUnlockFoundationReq(id: number, onOk?: OnOk<BoolValue>): void {
    ServerService.reqUnique(AppearanceService.unlockFoundation(id), onOk);
  }
  onStoreAvatarUrlReq(url: string, onOk?: OnOk<BoolValue>): void {
    ServerService.reqUnique(AppearanceService.storeAvatarUrl(url), onOk);
  }

  /**
   * Only marks the look as unseen; what is owned changes with the next info.
   */
  onAppearanceUnlockPush({ type = 0, id = 0 }: AppearanceUnlockPush): void {
    this.updateUnlockFlag(type, id);
  }

  /** Only unlocking counts; a level that could be bought lights nothing. */
  checkApperanceRed(): void {
    // Without the info every fashion would seem locked, and one that is owned could light the dot.
    if (!this.appearanceResult) return;
    const canUnlock = DataCache.tables.TbFashion.getDataList().some(
      ({ id, disable }) => !disable && this.checkFashionCanUnlock(id),
    );
    setDot(RedDef.Red_Figure_Appearance_Fashion_Tab, canUnlock);
  }

  checkFrameRed(): void {
    // Goes by the stored slots, so entries that were seen, being null, don't count.
    const isUnseen = Object.values(this.getAppearanceUnlock()).includes(Slot.AVATAR_FRAME);
    setDot(RedDef.Red_Figure_AvatarFrame_Tab, isUnseen);
  }

  /** A look whose answer was lost with the connection would count as worn, and never be seen on the hero. */
  private catchUp(): void {
    // Kept before asking, because the stored result is replaced when the answer arrives.
    const before = this.appearanceResult?.itemMap;
    const onOk = ({ itemMap }: AppearanceResult): void => {
      for (const [slot, item] of itemMap ?? [])
        if (choiceOf(item) !== choiceOf(before?.get(slot)))
          vemo.message.dispatchEvent(GameEvent.AppearanceWearSuccess, slot);
    };
    ServerService.reqUnique(AppearanceService.info(), onOk);
  }
}

registerModel(AppearanceModel);

/**
 * Adds the model's type to the shared registry, so that models.AppearanceModel is known to the
 * type checker.
 */
declare module "../../framework/models/ModelManager.ts" {
  interface Models {
    AppearanceModel: AppearanceModel;
  }
}
