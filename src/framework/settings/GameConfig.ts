import { host } from "../../platform/Host.ts";
import { Logger } from "../log/Logger.ts";

/** Where config tables are refreshed from, and in which form they come. */
export interface HotConfig {
  readonly enable: boolean;
  readonly server: string;
  readonly usezip: boolean;
  readonly usebin: boolean;
}

/** The asset "config": the settings of the deployment. */
export interface ConfigDocument {
  readonly config: {
    readonly version: string;
    readonly package: string;
    readonly frameRate: number;
    /** With another one, players lose what their devices remember. */
    readonly localDataKey: string;
    /** An even number of hexadecimal digits. */
    readonly localDataIv: string;
    /** The login service, where the build names none; without either it lies beside the page. */
    readonly httpServer?: string;
    /** Milliseconds. */
    readonly httpTimeout: number;
    /** "cn", "tc" or "en". */
    readonly defaultLanguage: string;
    readonly profilerCodeWord?: string;
  };
  readonly bundle: {
    readonly enable: boolean;
    /** The same word as the name. */
    readonly server: string;
    readonly name: string;
    readonly version: string;
  };
  readonly hotconfig: HotConfig;
  /** The same for two login types. */
  readonly plvHotConfig: HotConfig;
  readonly rkHotConfig: HotConfig;
}

/** Whether a file that was read as the settings has what this client needs to start. */
export function isComplete(file: unknown): file is ConfigDocument {
  const { config, bundle, hotconfig, plvHotConfig, rkHotConfig } = (file ?? {}) as Partial<ConfigDocument>;
  const tables = hotconfig && (!host.flags.wechat || (plvHotConfig && rkHotConfig));
  const hasIv = typeof config?.localDataIv === "string" && /^([\da-f]{2})+$/i.test(config.localDataIv);
  return Boolean(config?.frameRate && config.localDataKey && hasIv && bundle?.name && tables);
}

/** A view of the config document that nobody can change. */
export class GameConfig {
  readonly data: ConfigDocument;

  constructor(document: ConfigDocument) {
    this.data = freeze(document);
    const masked = { ...document.config, localDataKey: "***", localDataIv: "***", profilerCodeWord: "***" };
    Logger.logConfig2({ ...document, config: masked }, "游戏配置");
  }

  get version(): string {
    return this.data.config.version;
  }
  get package(): string {
    return this.data.config.package;
  }
  get frameRate(): number {
    return this.data.config.frameRate;
  }
  get localDataKey(): string {
    return this.data.config.localDataKey;
  }
  get localDataIv(): string {
    return this.data.config.localDataIv;
  }
  /** Paths are added to it, so a slash that was left out is put there. */
  get httpServer(): string {
    const { httpServer = "" } = this.data.config;
    return httpServer.replace(/[^/]$/, "$&/");
  }
  get httpTimeout(): number {
    return this.data.config.httpTimeout;
  }
  get defaultLanguage(): string {
    return this.data.config.defaultLanguage;
  }
  /** Typed as a gift code, it shows the performance figures. It gives no right. */
  get profilerCodeWord(): string {
    return this.data.config.profilerCodeWord ?? "QUIVAR";
  }

  get bundleEnable(): boolean {
    return this.data.bundle.enable;
  }
  get bundleServer(): string {
    return this.data.bundle.server;
  }
  get bundleName(): string {
    return this.data.bundle.name;
  }
  get bundleVersion(): string {
    return this.data.bundle.version;
  }

  get hotUpdateConfig(): boolean {
    return this.data.hotconfig.enable;
  }
  get hotUpdateConfigServer(): string {
    return this.data.hotconfig.server;
  }
  get useZip(): boolean {
    return this.data.hotconfig.usezip;
  }
  get usebin(): boolean {
    return this.data.hotconfig.usebin;
  }

  get plvHotUpdateConfig(): boolean {
    return this.data.plvHotConfig.enable;
  }
  get plvHotUpdateConfigServer(): string {
    return this.data.plvHotConfig.server;
  }
  get plvUseZip(): boolean {
    return this.data.plvHotConfig.usezip;
  }
  get plvUsebin(): boolean {
    return this.data.plvHotConfig.usebin;
  }

  get rkHotUpdateConfig(): boolean {
    return this.data.rkHotConfig.enable;
  }
  get rkHotUpdateConfigServer(): string {
    return this.data.rkHotConfig.server;
  }
  get rkUseZip(): boolean {
    return this.data.rkHotConfig.usezip;
  }
  get rkUsebin(): boolean {
    return this.data.rkHotConfig.usebin;
  }
}

function freeze<T>(value: T): T {
  if (typeof value === "object" && value !== null) for (const part of Object.values(value)) freeze(part);
  return Object.freeze(value);
}
