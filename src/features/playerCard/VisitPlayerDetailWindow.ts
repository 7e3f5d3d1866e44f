/*
 * Fills the card of another player from one server record, and lets the viewer befriend, block or
 * talk to him. The first record with a `briefPlayer` fixes the player for as long as the
 * controller lives: `setData` keeps it with his id, then draws facts, hero, attributes, gear and
 * buttons. The buttons act on the kept id, and a `FriendChange` redraws nothing but them. Which
 * attributes are listed is settled by a helper outside the controller.
 */
import { putHero } from "../../battle/view/figure/putHero.ts";
import { BattlePropertyType as Property } from "../../config/enums.ts";
import { BattlePropertyTypeGroup as Group } from "../../config/openEnums.ts";
import type { BattlePower } from "../../config/records/properties.ts";
import { EquipmentItemController } from "../../game/common/EquipmentItem.ts";
import { SpecialEquipmentItemController } from "../../game/common/gear/SpecialEquipmentItem.ts";
import { AvatarFrameController } from "../../game/common/looks/AvatarFrame.ts";
import { UserPropertyItem, UserPropertyItemController } from "../../game/common/properties/UserPropertyItem.ts";
import {
  Button,
  byKey,
  DataCache,
  GameEvent,
  Label,
  models,
  Node,
  NumberHelper,
  ProxyTips,
  proxyOf,
  ResHelper,
  Sprite,
  say,
  TipsManager,
  texts,
  UIController,
  VirtualList,
  viewOf,
  whenTrue,
} from "../../game/kit.ts";
import type { BriefPlayerResult, SimplePlayerResult } from "../../net/messages/index.ts";
import { ProxyAttributeCompare } from "../character/AttributeCompareWindow.ts";
import { ProxyChat } from "../chat/ChatWindow.ts";
import { WAITING_FOR_AGREEMENT } from "../friends/FriendModel.ts";

const Text = {
  none: 900000001,
  block: 900001901,
  addFriend: 900001903,
  name: 900001905,
  level: 900001906,
  faction: 900001907,
  family: 900001908,
  gender: 900001909,
  unblock: 900001910,
  reallyBlock: 900001911,
  removeFriend: 900001918,
  reallyRemove: 900001919,
} as const;

/** What he fights with: `LAST_HP` is what the server has made of `HP` and all that adds to it. */
const finalOf = (id: number): number | undefined => Property[`LAST_${Property[id]}` as keyof typeof Property];

/** First the final values. A base value that one of them replaces would only be a second number under the same name. */
function listed(values: SimplePlayerResult["basicProperty"]): { property: BattlePower; value: bigint }[] {
  // Values without a table row, or whose row is not to be shown, drop out before finals are
  // sought. A hidden final value therefore replaces nothing, and its base value stays in the list.
  const shown = [...byKey(values)].flatMap(([id, value]) => {
    const property = DataCache.tables.TbBattlePower.get(id);
    return property?.show ? [{ property, value }] : [];
  });
  const isFinal = ({ property }: (typeof shown)[number]): boolean => property.groupType === Group.FINAL_TYPE;
  const finals = shown.filter(isFinal);
  // For an id without a `LAST_` twin `finalOf` gives undefined, which equals no row's id, so that
  // value is kept.
  const replaced = (id: number): boolean => finals.some(({ property }) => property.id === finalOf(id));
  // Given `HP`, a `LAST_HP` of the final group and a base value without a final, `LAST_HP` comes
  // first, `HP` is dropped and the third follows. Both filters keep the order that `byKey` gave.
  return [...finals, ...shown.filter((row) => !isFinal(row) && !replaced(row.property.id))];
}

/** Lower ids are the server's own stand-ins, whom nobody can befriend or talk to. */
const FIRST_PERSON = 100_000n;

/**
 * Has the fields of the common property row under a view name of its own, so the inherited
 * controller can fill it unchanged.
 */
export class VisitAttributeItem extends viewOf("VisitAttributeItem", UserPropertyItem.fields) {}

class VisitAttributeItemController extends UserPropertyItemController {
  static override readonly View = VisitAttributeItem;
}

export class VisitPlayerDetailView extends viewOf("VisitPlayerDetailView", {
  maskBg: Button,
  closeBtn: Button,
  avatarFrame: Node,
  genderSprite: Sprite,
  nameTxtLabel: Label,
  levelLabel: Label,
  factionLabel: Label,
  uidLabel: Label,
  familyLabel: Label,
  genderLabel: Label,
  spineNode: Node,
  powerLabel: Label,
  attrBtn: Button,
  listView: VirtualList,
  /** Its children are the cells of the ten parts, in their order. */
  equipmentLayout: Node,
  mountNode: Node,
  artifact: Node,
  halidom: Node,
  soul: Node,
  magicNet: Node,
  future: Node,
  btnNode: Node,
  blackBtn: Button,
  blackLabel: Label,
  addFriendBtn: Button,
  friendLabel: Label,
  talkBtn: Button,
}) {}

/** Another player: who he is, what he wears, and what can be done about him. */
export class VisitPlayerDetailController extends UIController<VisitPlayerDetailView> {
  private readonly friends = models.FriendModel;
  /**
   * Undefined until `setData` accepts a record, and not replaced after that.
   */
  private shown: SimplePlayerResult | undefined;
  /**
   * 0n stands for no known id. It lies below `FIRST_PERSON`, so the buttons stay hidden for it.
   */
  private uid = 0n;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("maskBg", "Close");
    this.tap("closeBtn", "Close");
    this.tap("addFriendBtn", () => this.onFriend());
    this.tap("blackBtn", () => this.onBlack());
    this.tap("talkBtn", () => this.onTalk());
    this.tap("attrBtn", () => ProxyAttributeCompare.Open((comparison) => comparison.setData(this.shown ?? {})));
    this.hear(GameEvent.FriendChange, this.showActions);
  }

  /** An open card stays with its player. */
  setData(record: SimplePlayerResult): void {
    const { briefPlayer } = record;
    // A later record is ignored, even one of the same player. One without `briefPlayer` is refused
    // too, but leaves the card free to take the next.
    if (this.shown || !briefPlayer) return;
    // Both fields must be set before the drawing starts: `showFacts` prints `uid`, and
    // `showActions` reads the two of them.
    this.shown = record;
    this.uid = briefPlayer.id ?? 0n;
    this.showFacts(record, briefPlayer);
    this.showStrength(record, briefPlayer);
    this.showGear(record);
    this.showActions();
  }

  private showFacts({ factionId = 0, familyName }: SimplePlayerResult, brief: BriefPlayerResult): void {
    const { view } = this;
    const { userName = "", playerLevel = 0, gender = 0 } = brief;
    const faction = DataCache.tables.TbFaction.get(factionId);
    const none = texts.get(Text.none);
    this.nested("avatarFrame", AvatarFrameController).onInitView("", brief.avatarFrameId);
    view.nameTxtLabel.string = texts.fill(Text.name, userName);
    view.levelLabel.string = texts.fill(Text.level, say("LV.%s", playerLevel));
    view.factionLabel.string = texts.fill(Text.faction, faction ? texts.get(faction.nameId) : none);
    // The id is written in hexadecimal: 100000 appears as 186a0.
    view.uidLabel.string = say("UID：%s", this.uid.toString(16));
    // `||` lets an empty family name, and not just a missing one, give way to the words for none.
    view.familyLabel.string = texts.fill(Text.family, familyName || none);
    // A known gender is told by the picture alone. For 0 the words for none are added here, and
    // the picture gets `false` in place of a path.
    view.genderLabel.string = texts.get(Text.gender) + (gender ? "" : none);
    this.setPicture("genderSprite", gender !== 0 && ResHelper.getCommon2Atlas(`icon_gender${gender}`));
  }

  private showStrength({ figureInfo, basicProperty }: SimplePlayerResult, brief: BriefPlayerResult): void {
    putHero(this, this.view.spineNode, figureInfo, { gender: brief.gender });
    this.view.powerLabel.string = NumberHelper.getNumFormat(brief.fightPower ?? 0n);
    this.fillList("listView", listed(basicProperty), VisitAttributeItemController, (row, { property, value }) =>
      row.setSoulData(property, value),
    );
  }

  private showGear(record: SimplePlayerResult): void {
    const { view } = this;
    // Given no id at all, a cell would show the viewer's own gear, and weapons as his class carries them.
    const { equipList = [], factionId = 0, figureInfo = {}, halidomId = 0 } = record;
    const { mountId = 0, artifactId = 0, soulId = 0, magicNetId = 0, backId = 0 } = figureInfo;
    for (const piece of equipList) {
      // Parts count from 1 and children from 0, so part 1 goes to child 0 and part 10 to child 9.
      // A missing part gives index -1, where there is no child, and the piece is skipped.
      const node = view.equipmentLayout.children[(piece.equipPart ?? 0) - 1];
      if (node) this.nested(node, EquipmentItemController).onEquipmentInfo(piece, true, false, factionId);
    }
    const special = (node: Node): SpecialEquipmentItemController => {
      const cell = this.nested(node, SpecialEquipmentItemController);
      cell.bTouchEnable = false;
      return cell;
    };
    special(view.mountNode).onMountRideChange(mountId);
    special(view.artifact).onArtifactChange(artifactId);
    special(view.halidom).onHalidom(halidomId);
    special(view.soul).onSoul(soulId);
    special(view.magicNet).onMagicNet(magicNetId);
    // The wing comes from `backId` and goes into the node called `future`.
    special(view.future).onWing(backId);
  }

  /**
   * Runs at the end of `setData` and again on `FriendChange`, which may come before a record has;
   * the defaults then hide the whole group.
   */
  private showActions(): void {
    const { view } = this;
    const { serverId } = this.shown?.briefPlayer ?? {};
    const { isBlack, isFriend } = this.friends.marksOf(this.uid);
    // Both conditions must hold: id 100000 on the viewer's own server shows the buttons, while id
    // 99999, or a player of another server, hides them together.
    view.btnNode.active = this.uid >= FIRST_PERSON && serverId === models.LoginModel.serverId;
    view.blackLabel.string = texts.get(isBlack ? Text.unblock : Text.block);
    view.friendLabel.string = texts.get(isFriend ? Text.removeFriend : Text.addFriend);
    // Someone blocked must be unblocked before he can be befriended from here.
    view.addFriendBtn.node.active = !isBlack;
  }

  /**
   * A friend is removed after a question, and anyone else gets an application at once. Friendship
   * is looked up at the tap and not taken from the label. Both ways end in the same `close`, which
   * the application calls after its toast.
   */
  private onFriend(): void {
    const { friends, uid } = this;
    const close = this.ifOpen(() => this.Close());
    if (friends.isFriendById(uid)) {
      ProxyTips.Ask(texts.get(Text.reallyRemove), () => friends.removeFriendReq(uid, close));
      return;
    }
    const applied = whenTrue(() => {
      TipsManager.toast(say(WAITING_FOR_AGREEMENT));
      close();
    });
    friends.onAddApplyReq(uid, applied);
  }

  /**
   * Blocking asks first and unblocking does not. Either request takes `close` as its callback, so
   * the window stays until that is called.
   */
  private onBlack(): void {
    const { friends, uid } = this;
    const close = this.ifOpen(() => this.Close());
    if (friends.isBlackById(uid)) friends.removeBlackReq(uid, close);
    else ProxyTips.Ask(texts.get(Text.reallyBlock), () => friends.addBlackReq(uid, close));
  }

  private onTalk(): void {
    // The chat is opened before this window closes, and the window closes even if there is no
    // record to open a chat with.
    if (this.shown?.briefPlayer) ProxyChat.OpenPrivate(this.shown.briefPlayer);
    this.Close();
  }
}

/**
 * Binds view, controller and prefab. The callback given to `Open` receives the controller, and
 * that is how the model hands over its record.
 */
export class ProxyVisitPlayerDetail extends proxyOf({
  view: VisitPlayerDetailView,
  controller: VisitPlayerDetailController,
  prefab: "uiprefab/VisitPlayerDetailView",
}) {}
