interface Single<T> {
  readonly instance: T;
}

/** A window, by its proxy. */
export interface Openable<C = unknown> {
  readonly PATH: string;
  Open(onOpened: (controller: C) => void, onClosed: () => void): void;
}

/** What the way into the game drives of the rooms that aren't part of every client, each by its own name. */
export interface GameParts {
  EquipHelper: { addPropTipPool(): void };
  CameraManager: Single<{ SetupAsync(): Promise<void> }>;
  BattleManager: Single<{
    SetupAsync(onProgress: (progress: number) => void): Promise<void>;
    /** Both end at once when there is no plot to play. */
    PlayPlotNewAsync(tollgateId: number, onEnd: () => void): Promise<void>;
    ContinueTollgate_LONG(): void;
    Dispose(): void;
  }>;
  BBattleMgr: Single<{ Init(): void; Dispose(): void }>;
  BattleConst: { readonly NEWBIE_PLOTBATTLE_ENABLE: boolean };
  SkillMaskMgr: Single<{ SetUp(): Promise<void> }>;
  ProxyBattleCanves: Openable;
  ProxyNavigation: Openable;
  GuideManager: Single<{
    Setup(): void;
    /** Opens the window that tells where the item is to be had. */
    onMaterialJump(itemId: number): void;
  }>;
}

/**
 * Each module enters itself when it is loaded: `gameParts.GuideManager = GuideManager`. What isn't part of the client is
 * left out on the way.
 */
export const gameParts: Partial<GameParts> = {};

/** Prefabs that the player needs soon: they load while the battle is set up. Whoever makes such a window enters it here. */
export const preloaded: string[] = ["uiprefab/MainView"];
