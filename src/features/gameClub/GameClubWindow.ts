import { SdkManager } from "../../boot/sdk/SdkManager.ts";
import type { GameIndustryReward } from "../../config/records/social.ts";
import { SpriteFrame, Texture } from "../../engine/assets/Asset.ts";
import { UIModuleEvent, UIModuleManager } from "../../framework/window/UIModuleManager.ts";
import { type Goal, GoalItemController } from "../../game/common/GoalItem.ts";
import {
  Button,
  GameEvent,
  LayerType,
  models,
  Node,
  proxyOf,
  Sprite,
  texts,
  UIController,
  VirtualList,
  VToggle,
  vemo,
  viewOf,
} from "../../game/kit.ts";
import { host } from "../../platform/Host.ts";

const CLAIM = 900010012;
const CLAIMED = 900010013;

function goalOf(mission: GameIndustryReward): Goal {
  const model = models.GameClubModel;
  const { count, isClaimed, canClaim } = model.progressOf(mission);
  return {
    desc: texts.get(mission.descId),
    reward: mission.rewards[0],
    count,
    needCount: mission.needCount,
    buttonText: texts.get(isClaimed ? CLAIMED : CLAIM),
    canClaim,
    isGrey: !canClaim,
    onTap: () => model.onGameClubRewardReq(mission),
  };
}

/** Where windows lie that take taps. The battle's banners behind and the toasts above don't. */
const TAPPED = new Set<LayerType | undefined>([LayerType.UI, LayerType.PopUp, LayerType.Dialog, LayerType.System]);

export class GameClubView extends viewOf("GameClubView", {
  closeBtn: Button,
  /** Only marks the place of the platform's own button. */
  clubButton: Node,
  gameClubToggle: VToggle,
  playerClubToggle: VToggle,
  wechatClubToggle: VToggle,
  missionPage: Node,
  playerClubPage: Node,
  wechatClubPage: Node,
  listView: VirtualList,
  playerQRCodeSprite: Sprite,
  wechatQRCodeSprite: Sprite,
}) {}

/** The club's missions, and the codes by which its two circles are joined. */
export class GameClubController extends UIController<GameClubView> {
  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    const { view } = this;
    const sdk = SdkManager.instance;
    this.tap("closeBtn", "Close");
    this.addTab("gameClubToggle", { node: "missionPage" });
    this.addTab("playerClubToggle", {
      node: "playerClubPage",
      onSelect: () => this.showCode(view.playerQRCodeSprite, sdk.getPlayerClubQRCode()),
    });
    this.addTab("wechatClubToggle", {
      node: "wechatClubPage",
      onSelect: () => this.showCode(view.wechatQRCodeSprite, sdk.getweChatClubQRCode()),
    });
    this.selectTab("gameClubToggle");
    this.hear(GameEvent.GameClubChange, this.showMissions);
    this.showMissions();
    sdk.getWxGameClubData();
    models.GameClubModel.updateRedFlag();
    // Only that platform has a club to visit.
    view.clubButton.active = host.weChat !== undefined;
    // The platform's own lies above all that the game draws, and would take the taps meant for a window above this one.
    let isPlaced = false;
    const placeClubButton = (): void => {
      const takesTaps = (id: string): boolean => TAPPED.has(vemo.gui.configs[id]?.layer);
      const isOnTop = UIModuleManager.OpenCtrlDic.keys.findLast(takesTaps) === GameClubView.NAME;
      if (isOnTop === isPlaced) return;
      isPlaced = isOnTop;
      if (isOnTop) sdk.createWxGameClubButton(view.clubButton);
      else sdk.destroyGameClubButton();
    };
    // A frame later the window has its place on the screen.
    for (const event of [UIModuleEvent.OpenUI, UIModuleEvent.CloseUI])
      this.hear(event, () => this.scheduleOnce(placeClubButton));
    this.onDispose(() => sdk.destroyGameClubButton());
  }

  private showMissions(): void {
    const { missions } = models.GameClubModel;
    this.fillList("listView", missions, GoalItemController, (row, mission) => row.onInitView(goalOf(mission)));
  }

  /** A picture that doesn't come leaves the one before. */
  private showCode(sprite: Sprite, address: string): void {
    if (!address) return;
    const show = this.ifOpen((texture: Texture) =>
      this.belongings.replace(`${sprite.node.uuid} code`, () => {
        const frame = new SpriteFrame(address, texture);
        sprite.spriteFrame = frame;
        return () => frame.destroy();
      }),
    );
    vemo.res.loadRemote(address, { ext: ".png" }, (_error, picture) => {
      if (!(picture instanceof Texture)) return;
      picture.addRef();
      show(picture);
      picture.decRef();
    });
  }
}

const Window = proxyOf({
  view: GameClubView,
  controller: GameClubController,
  prefab: "uiprefab/gameclub/GameClubView",
  close: "destroyRelease",
});

export class ProxyGameClub extends Window {
  /** Opens when the server has told the counters. */
  static override Open(...values: Parameters<typeof Window.Open>): void {
    models.GameClubModel.onGameClubInfoReq(() => super.Open(...values));
  }
}
