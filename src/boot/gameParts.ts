import type { Vec2 } from "../engine/base/math.ts";
import type { Node } from "../engine/core/Node.ts";
import { slot, slots } from "../framework/slots/slots.ts";
import type { NavigationController } from "../game/main/navigation/NavigationWindow.ts";

interface Single<T> {
  readonly instance: T;
}

/** A window, by its proxy. */
export interface Openable<C = unknown> {
  readonly PATH: string;
  Open(onOpened: (controller: C) => void, onClosed: () => void): void;
}

/**
 * What the way into the game and the common cells drive of other rooms, each by its own name. A module plugs itself in when
 * it is loaded: `gameParts.GuideManager = GuideManager`.
 */
export const gameParts = slots("gameParts", {
  EquipHelper: slot<{ addPropTipPool(): void }>(),
  CameraManager: slot<Single<{ SetupAsync(): Promise<void> }>>(),
  BattleManager:
    slot<
      Single<{
        SetupAsync(onProgress: (progress: number) => void): Promise<void>;
        /** Both end at once when there is no plot to play. */
        PlayPlotNewAsync(tollgateId: number, onEnd: () => void): Promise<void>;
        ContinueTollgate_LONG(): void;
        Dispose(): void;
      }>
    >(),
  BBattleMgr: slot<Single<{ Init(): void; Dispose(): void }>>(),
  BattleConst: slot<{ readonly NEWBIE_PLOTBATTLE_ENABLE: boolean }>(),
  SkillMaskMgr: slot<Single<{ SetUp(): Promise<void>; Dispose(): void }>>(),
  ProxyBattleCanves: slot<Openable>(),
  ProxyNavigation: slot<Openable<NavigationController>>(),
  GuideManager:
    slot<
      Single<{
        Setup(): void;
        onShowGuide(guideId: number, onShown?: null, onDone?: null, keepOtherUi?: boolean): void;
        /** Whether the pointer or a dialogue is on the screen. */
        checkGuideShow(countsHints?: boolean): boolean;
        /** Opens what a row of the view configuration names. */
        onJumpTo(viewConfigId: number): void;
        /** Opens the window that tells where the item is to be had. */
        onMaterialJump(itemId: number): void;
        /** Opens the feature that a row of the obtain sources points to. */
        onGoto(sourceId: number): void;
      }>
    >(),
  BattleHudManager: slot<Single<{ AbsorbUnderCoin(from: Vec2, withSound: boolean): void }>>(),
  BSoliderMgr: slot<Single<{ readonly HeroSolider?: { readonly node: Node; readonly isAlive: boolean } | null }>>(),
  /** Of the place where that tollgate lies; without one, of the place where the next hero is likely to be. */
  picturesOfPlace: slot<(tollgateId?: number) => readonly string[]>(),
  /** Of the player's hero and his partners, as the models know them. */
  picturesOfParty: slot<() => readonly string[]>(),
  /** Of those who are likely to enter next. */
  picturesOfLastParty: slot<() => readonly string[]>(),
  BMapMgr:
    slot<
      Single<{
        readonly MoveMapHelper: { readonly firstPlace: Promise<void> };
        GetHangUpMap():
          | { readonly HUData: { readonly targetPos: number }; readonly firstParty?: Promise<void> }
          | null
          | undefined;
      }>
    >(),
});

/** Prefabs that the player needs soon: they load one by one from the game start on. Whoever makes such a window enters it here. */
export const preloaded: string[] = ["uiprefab/MainView"];

/** Prefabs without which no player's battle runs. They are fetched during the login already (`loadAhead`). */
export const firstScreen: string[] = ["uiprefab/MainView"];
