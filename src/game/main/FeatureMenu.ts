import { DataCache } from "../../config/DataCache.ts";
import { FunctionOpenEnum as Feature } from "../../config/enums.ts";
import { Node } from "../../engine/core/Node.ts";
import { Label } from "../../engine/text/Label.ts";
import { Button } from "../../engine/widgets/Button.ts";
import { ModelManager } from "../../framework/models/ModelManager.ts";
import { UITweenType } from "../../framework/mvc/BaseController.ts";
import { UIController } from "../../framework/mvc/UIController.ts";
import { viewOf } from "../../framework/mvc/viewOf.ts";
import { RedDef } from "../../framework/redDots/RedDef.ts";
import { slot, slotTable } from "../../framework/slots/slots.ts";
import { GameManager } from "../../framework/start/GameManager.ts";
import { proxyOf } from "../../framework/window/proxyOf.ts";
import { NetConfig } from "../../net/login/NetConfig.ts";
import { AvatarFrameController } from "../common/looks/AvatarFrame.ts";
import { FunctionManager } from "../gate/FunctionManager.ts";
import { openFromMain } from "./openFromMain.ts";

export class FeatureView extends viewOf("FeatureView", {
  BlockBg: Node,
  FigureBtn: Button,
  MailBtn: Button,
  PowerSavingBtn: Button,
  RankBtn: Button,
  FriendBtn: Button,
  InviteBtn: Button,
  LuckyTurnBtn: Button,
  figureBtn_redDot: Node,
  mailBtn_redDot: Node,
  friendBtn_redDot: Node,
  luckyTurnBtn_redDot: Node,
  avatarFrame: Node,
  userNameLabel: Label,
  userIdLabel: Label,
  versionLabel: Label,
}) {}

interface Entry {
  /** Whose place in the table decides the button's; without one the button comes last. */
  readonly sort?: Feature;
  /** Decides whether the button shows. */
  readonly shown?: Feature;
  /** Asked again at a tap, with a toast when it is closed. */
  readonly gate?: Feature;
  /** The menu stays open beneath the window. */
  readonly stays?: boolean;
}

const entries = {
  FigureBtn: { sort: Feature.APPEARANCE, shown: Feature.APPEARANCE },
  MailBtn: { sort: Feature.MAIL_SYS, shown: Feature.MAIL_SYS, gate: Feature.MAIL_SYS, stays: true },
  PowerSavingBtn: { sort: Feature.POWER_SAVING_MODEL },
  RankBtn: { sort: Feature.RANKING_MAIN, shown: Feature.RANKING_LOCAL, gate: Feature.RANKING_LOCAL },
  FriendBtn: { sort: Feature.FRIEND, shown: Feature.FRIEND, gate: Feature.FRIEND },
  InviteBtn: { sort: Feature.INVITE_FRIEND, shown: Feature.INVITE_FRIEND, gate: Feature.INVITE_FRIEND },
  LuckyTurnBtn: { shown: Feature.LUCKY_TURNTABLE, gate: Feature.LUCKY_TURNTABLE },
} satisfies Partial<Record<keyof FeatureView, Entry>>;

type EntryName = keyof typeof entries;
const names = Object.keys(entries) as EntryName[];

/** What the buttons open. Each feature enters its own. */
export const menuOpeners = slotTable("menuOpeners", slot<() => void>(), names);

/** The entries that have no place of their own on the main screen. */
export class FeatureController extends UIController<FeatureView> {
  override OnInit(): void {
    super.OnInit();
    const orderOf = (name: EntryName): number => {
      const { sort }: Entry = entries[name];
      return (sort && DataCache.tables.TbFunctionOpen.get(sort)?.sort) ?? Number.POSITIVE_INFINITY;
    };
    [...names]
      .sort((a, b) => orderOf(a) - orderOf(b))
      .forEach((name, index) => {
        this.view[name].node.siblingIndex = index;
      });
  }

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("BlockBg", "onBlockBgHandler");
    for (const name of names) {
      this.tap(name, "onEntryHandler", name);
      const { shown }: Entry = entries[name];
      this.view[name].node.active =
        menuOpeners[name] !== undefined && (!shown || FunctionManager.instance.checkFunctionOpen(shown));
    }
    this.redMark("figureBtn_redDot", RedDef.Red_Figure_Setting);
    this.redMark("mailBtn_redDot", RedDef.Red_Mail);
    this.redMark("friendBtn_redDot", RedDef.Red_Friend);
    this.redMark("luckyTurnBtn_redDot", RedDef.Red_Lucky_Turn_Icon);
    this.nested("avatarFrame", AvatarFrameController).onSetCallBack(() => this.onEntryHandler(null, "FigureBtn"));
    this.view.userNameLabel.string = ModelManager.instance.LoginModel.userName;
    this.view.userIdLabel.string = `UID:${GameManager.playerUid.toString(16)}`;
    this.view.versionLabel.string = `v${NetConfig.instance.login_version}`;
  }

  onEntryHandler(_event: unknown, name: EntryName): void {
    if (this.isFreeze) return;
    const { gate, stays }: Entry = entries[name];
    if (gate && !FunctionManager.instance.checkFunctionOpen(gate, true)) return;
    openFromMain(() => menuOpeners[name]?.());
    if (!stays) ProxyFeature.Close();
  }

  onBlockBgHandler(): void {
    if (!this.isFreeze) ProxyFeature.Close();
  }
}

export class ProxyFeature extends proxyOf({
  view: FeatureView,
  controller: FeatureController,
  prefab: "uiprefab/feature/FeatureView",
  tween: UITweenType.animation,
}) {}
