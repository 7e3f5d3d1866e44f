import type { Player } from "../../sandbox/server/game/Player.ts";
import { GeneralItemId } from "../../src/config/enums.ts";
import type { Game } from "./Game.ts";

/** The main screen's own, and what only lies over it. */
const SCENERY = /^(Main|Navigation|TollgateInfo|Guide|Battle\w*)View$|^BattleCanves|Tips$/;
const ABOVE_THE_GUIDE = /RewardsView|CreateRoleGiftView|FunctionUnlockView/;
/** Moves after which he asks the mission bar again. */
const PATIENCE = 12;
const BESIDE_ALL_PANELS = { x: 360, y: 40 };

/** In each window the first of these that shows is what anybody would tap. */
const obvious: Record<string, readonly string[]> = {
  RewardsView: ["blockBg"],
  FunctionUnlockView: ["BtnMask"],
  CreateRoleGiftView: ["sureButton"],
  HookView: ["startBtn"],
  HookSpeedUpPopup: ["closeBtn"],
  ShopSummonRewardView: ["CloseBtn"],
  SummonView: ["closeBtn"],
  FeatureView: ["BlockBg"],
  ShopView: ["exitBtn"],
  UsePropView: ["sureButton"],
  StrengthenRewardsView: ["closeBtn"],
};

/**
 * Somebody who knows nothing of the game. He taps where the guide's hand points, does the obvious in each window, and else
 * asks the mission bar. While that only points at the stage, he feeds the box.
 */
export class Newcomer {
  /** The mission for which the bar was last asked, and the moves since. */
  private asked = { id: 0, moves: 0 };

  constructor(
    private readonly game: Game,
    private readonly player: Player,
  ) {}

  async move(): Promise<void> {
    const { game } = this;
    await game.wait(0.6);
    const window = (await game.windows()).findLast((name) => !SCENERY.test(name));
    if (window && ABOVE_THE_GUIDE.test(window)) return this.useWindow(window);
    if (await this.shows("GuideDialogue")) return this.tapAt("dialogueNode");
    if (await this.shows("guideContent")) return this.tapAt("guideContent").then(() => game.wait(0.4));
    // The hand is on its way.
    if (await this.shows("GuideView")) return;
    return window ? this.useWindow(window) : this.useMainScreen();
  }

  private async useMainScreen(): Promise<void> {
    const { id } = this.player.mainMission;
    if (await this.shows("missionClaim")) return this.tap("missionBtn");
    // The bar's first mission would only tell its story again.
    if (id > 1 && (this.asked.id !== id || ++this.asked.moves > PATIENCE)) {
      this.asked = { id, moves: 0 };
      return this.tap("missionBtn");
    }
    if (await this.shows("KillBossBtn")) return this.tap("KillBossBtn");
    if (id > 1 && this.has(GeneralItemId.RADISH)) return this.feedTheBox();
    await this.game.wait(2);
  }

  private async feedTheBox(): Promise<void> {
    if (!(await this.shows("openBoxBtn"))) return this.tap("menuBtnItemBox");
    await this.tap("openBoxBtn");
    await this.game.wait(0.6);
  }

  private async useWindow(window: string): Promise<void> {
    for (const name of await this.choicesIn(window)) {
      if (await this.shows(name)) return this.tap(name);
    }
  }

  private async choicesIn(window: string): Promise<readonly string[]> {
    const within = (...names: readonly string[]): string[] => names.map((name) => `${window}/${name}`);
    const isDone = await this.shows("missionClaim");
    switch (window) {
      case "EquipmentObtainView": {
        const change = "newEquipmentItem/fightingLabel";
        const isBetter = (await this.shows(change)) && (await this.game.text(change))?.startsWith("+");
        return isBetter ? within("equipBtn") : within("sellBtn", "equipBtn");
      }
      case "MagicLampUpgradeView": {
        const hurry = this.has(GeneralItemId.SPEED_UP_TICKET) ? ["quickBtn"] : [];
        return isDone ? within("closeBtn") : within("buyRedNode", "startBtn", ...hurry, "closeBtn");
      }
      case "FunctionPreviewView":
        return within(isDone ? "BtnClose" : "BtnPropItem");
      case "SkillView":
      case "PartnerView":
        return [...within("red_strength", "red_put"), "menuBtnItemBox"];
      case "RoleView":
        return [isDone ? "menuBtnItemBox" : "skillToggle"];
      default:
        return within(...(obvious[window] ?? ["closeBtn", "BtnClose", "blockBg"]));
    }
  }

  private has = (itemId: GeneralItemId): boolean => this.player.backpack.count(itemId) > 0n;
  private shows = (name: string): Promise<boolean> => this.game.ask("shows", name);

  /** At once, as a person does: what has come in the way meanwhile gets the tap. */
  private async tapAt(name: string): Promise<void> {
    await this.game.tapAt(await this.game.ask("place", name));
  }

  private tap(name: string): Promise<void> {
    return /block|Mask/i.test(name) ? this.game.tapAt(BESIDE_ALL_PANELS) : this.tapAt(name);
  }
}
