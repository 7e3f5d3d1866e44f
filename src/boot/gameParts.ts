import type { ComponentClass } from "../engine/core/classes.ts";
import type { LayerType } from "../framework/layers/ViewParams.ts";
import type { BaseController } from "../framework/mvc/BaseController.ts";

interface ItemAmount {
  readonly itemId: number;
  readonly itemCount: bigint;
}

interface Single<T> {
  readonly instance: T;
}

interface Window<C = unknown> {
  OpenAsync(onOpened?: ((controller: C) => void) | null, onClosed?: (() => void) | null, layer?: LayerType): Promise<C>;
  Close(...flags: boolean[]): void;
}

/** The login window: the account is typed on its first face, the server chosen on the second. */
export interface LoginScreen {
  LoginCallback?: (account: string) => void;
  selectServerCallBack?: (serverId: number) => void;
  onShowSelectServer(): void;
}

/** What the way into the game drives of the windows and rooms beside it, each by its own name. */
export interface GameParts {
  ProxyHotUpdate: Window<{ startHotUpdate(onDone: () => void): void }>;
  ProxyLogin: Window<LoginScreen>;
  ProxySelectServer: {
    Close(release?: boolean): void;
    OpenAsyncUnavailPrompt(
      onOpened: null,
      onClosed: null,
      layer: LayerType,
    ): Promise<{ UpdatePrompt(text: string): void }>;
  };
  ProxyMainPacketAgeProtocol: { Close(): void };
  MainPacketAgeProtocolController: ComponentClass<BaseController & { onInitView(type: string): void }>;
  ProxyNoticeUnavail: { Open(onOpened: null, onClosed: null, layer: LayerType): void };

  FunctionManager: Single<{ Setup(): void; Dispose(): void }>;
  ActivityManager: Single<{ Setup(): void; Dispose(): void }>;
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
  RedDotManager: Single<unknown>;
  SkillMaskMgr: Single<{ SetUp(): Promise<void> }>;
  ProxyBattleCanves: Window;
  ProxyMain: Window<{ _refNavigationController?: unknown }>;
  ProxyNavigation: Window;
  /** Shows what the player has gained. */
  ProxyRewards: { Open(onOpened: (rewards: { onRewards(gains: readonly ItemAmount[]): void }) => void): void };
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
