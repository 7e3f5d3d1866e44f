import { BattleEvent, QZBattleEvent } from "../../../framework/events/BattleEvent.ts";
import { Belongings } from "../../../framework/mvc/Belongings.ts";
import { VTimer } from "../../../framework/timers/VTimer.ts";
import { vemo } from "../../../framework/vemo.ts";
import { UIModuleManager } from "../../../framework/window/UIModuleManager.ts";
import type { HangUpState } from "../../manager/battleKinds.ts";
import { ProxyBattleVs } from "../../view/panels/BattleVsWindow.ts";
import { HangUpEventState, MapEnum } from "../../world/mapKinds.ts";
import type { BlackScreen } from "../blackScreen.ts";
import type { HangUpMap } from "./HangUpMap.ts";
import type { HUData } from "./HUData.ts";
import type { Walk } from "./PartyWalks.ts";

const BANNER_SECONDS = 1.5;
const UNCOVERED: BlackScreen = { open: false, dur: 1, effect: false, tips: "" };

/**
 * A state of the idle battle; one object serves all its entries. What an entry starts through the helpers here ends when it
 * is left. A state can be left inside its own `OnEnter`: the walk and the banner that it starts after that are shown, but
 * their ends reach nobody.
 */
export abstract class HangUpEventBase<Data = unknown> {
  state = HangUpEventState.NoInited;
  data: Data | undefined;
  private readonly belongings = new Belongings();

  constructor(protected readonly map: HangUpMap) {}

  get isEntered(): boolean {
    return this.state >= HangUpEventState.Enter && this.state < HangUpEventState.Exit;
  }

  Init(data?: Data): void {
    this.data = data;
    this.state = HangUpEventState.Inited;
  }
  OnEnter(): void {
    this.state = HangUpEventState.Enter;
  }
  OnUpdate(_dt: number): void {
    this.state = HangUpEventState.Update;
  }
  /** A state that calls this itself is followed by its automatic successor, on the next frame. */
  OnExit(): void {
    this.state = HangUpEventState.Exit;
    this.belongings.undoAll();
  }
  ResetState(): void {
    this.state = HangUpEventState.NoInited;
  }
  Dispose(): void {
    this.ResetState();
    this.data = undefined;
  }

  protected get progress(): HUData {
    return this.map.HUData;
  }

  /** Its successor begins within this call. */
  protected goTo(state: HangUpState): void {
    this.map.HUFSM.ExcuteTransition(state);
  }

  /** Tells later whether this very entry still lasts. */
  protected thisEntry(): () => boolean {
    const { isEntered, belongings } = this;
    const { life } = belongings;
    return () => isEntered && belongings.life === life;
  }

  protected onExit(undo: () => void): void {
    if (this.isEntered) this.belongings.add(undo);
  }

  /** Real seconds. */
  protected after(name: string, seconds: number, then: () => void): void {
    if (!this.isEntered) return;
    VTimer.instance.SetCd(name, seconds, null, then);
    this.onExit(() => VTimer.instance.CancelCd(name));
  }

  protected walk(walk: Walk, onArrived: () => void): void {
    const lasts = this.thisEntry();
    const action = this.map.walks.start(walk, this.progress, () => lasts() && onArrived());
    if (lasts()) this.onExit(() => action.Dispose());
  }

  /** The walk under the VS banner; `then` waits for both. */
  protected meetBoss(walk: Walk, then: () => void): void {
    const lasts = this.thisEntry();
    const awaited = new Set(["banner", "walk"]);
    const ends = (part: string) => (): void => {
      if (lasts() && awaited.delete(part) && awaited.size === 0) then();
    };
    const bannerEnds = ends("banner");
    if (lasts()) vemo.message.on(QZBattleEvent.OnUIBattleVSShowFinish, bannerEnds, this);
    this.onExit(() => vemo.message.off(QZBattleEvent.OnUIBattleVSShowFinish, bannerEnds, this));
    // One that can't be loaded never reports.
    this.after("HU_BANNER_PATIENCE", 4 * BANNER_SECONDS, bannerEnds);

    const modelId = this.progress.GetBossMonsterId(this.progress.TollgateId);
    // Over a page that hides the fight it would announce a boss that nobody sees.
    if (UIModuleManager.isScreenCovered) bannerEnds();
    else ProxyBattleVs.Open((banner) => banner.SetData(MapEnum.HANGUP, { modelId }, BANNER_SECONDS));
    this.walk(walk, ends("walk"));
  }

  /** Covers the battle, and answers what uncovers it. Leaving the state does that too. */
  protected cover(dur: number, { effect }: { effect: boolean }): () => void {
    let covered = true;
    const uncover = (): void => {
      if (!covered) return;
      covered = false;
      vemo.message.dispatchEvent(BattleEvent.Long_BlackScreen, UNCOVERED);
    };
    this.onExit(uncover);
    vemo.message.dispatchEvent(BattleEvent.Long_BlackScreen, { open: true, dur, effect, tips: "" });
    return uncover;
  }
}
