/** The platform answers through the options of each call, and later than the call. */
export interface Answer<Result = unknown> {
  success?: (result: Result) => void;
  fail?: (error: Failure) => void;
}

export interface Failure {
  errMsg: string;
}

/**
 * Puts the callbacks into the same object as the arguments. The call itself returns nothing, so a
 * result can be had only through `success`. Where Options is unknown, the intersection comes down
 * to Answer alone: `login` takes just the two callbacks, and hands `{ code }` to the first.
 */
type Call<Options = unknown, Result = unknown> = (options: Options & Answer<Result>) => void;

/** The platform's global object, as far as the client uses it. */
export interface WeChat {
  readonly env: { readonly USER_DATA_PATH: string };
  getLaunchOptionsSync(): LaunchOptions;
  getSystemInfoSync(): SystemInfo;
  getNetworkType: Call<unknown, { networkType: string }>;

  login: Call<unknown, { code: string }>;
  checkSession: Call;
  /**
   * A name that isn't in the record gives undefined, which is not the same as false.
   */
  getSetting: Call<{ withSubscriptions: boolean }, { authSetting: Readonly<Record<string, boolean>> }>;
  getUserInfo: Call;
  requirePrivacyAuthorize: Call;
  onNeedPrivacyAuthorization(ask: (resolve: unknown, event: unknown) => void): void;

  requestMidasPayment: Call<MidasPayment, { errMsg: string }>;
  openCustomerServiceConversation: Call<{
    sessionFrom: string;
    showMessageCard: boolean;
    sendMessageTitle: string;
    sendMessageImg: string;
  }>;
  createRewardedVideoAd(options: { adUnitId: string }): VideoAd;

  showShareMenu: Call<{ withShareTicket: boolean; menus: readonly string[] }>;
  /**
   * Takes a function, so the card is made when it is called for, whereas `shareAppMessage` takes
   * one that is ready.
   */
  onShareAppMessage(card: () => ShareCard): void;
  shareAppMessage(card: ShareCard): void;
  requestSubscribeSystemMessage: Call<{ msgTypeList: readonly string[] }>;
  requestSubscribeMessage: Call<{ tmplIds: readonly string[] }>;
  getGameClubData: Call<{ dataTypeList: readonly { type: number }[] }, EncryptedData>;
  /**
   * Values are texts: a number has to be turned into one first.
   */
  setUserCloudStorage: Call<{ KVDataList: readonly { key: string; value: string }[] }>;
  getOpenDataContext(): { postMessage(message: object): void };

  createUserInfoButton(options: ButtonOptions): PlatformButton;
  createGameClubButton(options: ButtonOptions): PlatformButton;
  showToast: Call<{ title: string; icon: "none" }>;
  /**
   * `success` also follows when the player cancels, so it doesn't mean agreement; the caller has
   * to look at `confirm`.
   */
  showModal: Call<Modal, { confirm: boolean; cancel: boolean }>;
  showLoading: Call<{ title: string }>;
  hideLoading(): void;

  getBatteryInfo: Call<unknown, { level: number }>;
  vibrateShort: Call<{ type: VibrationType }>;
  vibrateLong: Call;
  setKeepScreenOn: Call<{ keepScreenOn: boolean }>;
  setScreenBrightness: Call<{ value: number }>;
  setClipboardData: Call<{ data: string }>;
  onMemoryWarning(listener: (warning: { level: number }) => void): void;
  triggerGC(): void;
  onShow(listener: (options: unknown) => void): void;
  onHide(listener: () => void): void;
  onTouchEnd(listener: (event: unknown) => void): void;

  getUpdateManager(): UpdateManager;
  /** Older versions of the platform lack it. */
  restartMiniProgram?: Call;
  exitMiniProgram: Call;
  getFileSystemManager(): FileSystem;
  /**
   * Not a Call, because it returns a task that reports progress while the file is under way. The
   * path in the answer is a temporary one; `FileSystem.saveFile` moves the file to a lasting
   * place.
   */
  downloadFile(options: { url: string } & Answer<{ tempFilePath: string }>): {
    onProgressUpdate(listener: (progress: { progress: number }) => void): void;
  };
}

export type VibrationType = "light" | "medium" | "heavy";

export interface LaunchOptions {
  readonly query: Readonly<Record<string, string>>;
  readonly scene?: number;
}

export interface SystemInfo {
  readonly system: string;
  readonly model: string;
  readonly platform: string;
}

export interface MidasPayment {
  currencyType: "CNY";
  env: number;
  mode: "game";
  zoneId: string;
  outTradeNo: string;
  offerId: string;
  buyQuantity: number;
}

/**
 * Unlike the calls above, `load` and `show` answer with promises, so their failure is a rejection
 * that has to be caught, besides what `onError` hears.
 */
export interface VideoAd {
  load(): Promise<unknown>;
  show(): Promise<unknown>;
  /** Old versions of the platform give no result. */
  onClose(listener: (result?: { isEnded: boolean }) => void): void;
  onError(listener: (error: Failure) => void): void;
}

export interface ShareCard {
  title: string;
  imageUrl: string;
  query: string;
  imageUrlId: string;
  path: string;
}

export interface EncryptedData {
  signature: string;
  encryptedData: string;
  iv: string;
}

export interface ButtonOptions {
  type: "text";
  text: string;
  style: Readonly<Record<string, string | number>>;
}

export interface PlatformButton {
  /**
   * Serves both kinds of button. `userInfo` is optional, so a tap alone doesn't prove that the
   * player has shared anything.
   */
  onTap(listener: (result: { userInfo?: unknown }) => void): void;
  destroy(): void;
}

export interface Modal {
  title: string;
  content: string;
  showCancel?: boolean;
  confirmText?: string;
}

export interface UpdateManager {
  /**
   * `applyUpdate` belongs after this event: it restarts the game with the version that has been
   * downloaded.
   */
  onUpdateReady(listener: () => void): void;
  onUpdateFailed(listener: () => void): void;
  applyUpdate(): void;
}

/** Without an encoding a file is read as bytes. */
export interface FileSystem {
  /**
   * The type doesn't tie the result to `encoding`; the caller has to narrow `data` to text or
   * bytes by what it asked for.
   */
  readFile: Call<{ filePath: string; encoding?: string }, { data: string | ArrayBuffer }>;
  writeFile: Call<{ filePath: string; data: string | ArrayBuffer; encoding?: string }>;
  saveFile: Call<{ tempFilePath: string; filePath: string }>;
  mkdir: Call<{ dirPath: string; recursive: boolean }>;
  rmdir: Call<{ dirPath: string; recursive: boolean }>;
  /**
   * Absence is told through `fail`, where `accessSync` throws.
   */
  access: Call<{ path: string }>;
  /** Throws when nothing is there. */
  accessSync(path: string): void;
  unzip: Call<{ zipFilePath: string; targetPath: string }>;
  removeSavedFile: Call<{ filePath: string }>;
}
