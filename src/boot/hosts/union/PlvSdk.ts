import { host } from "../../../platform/Host.ts";
import type { ShareCard } from "../../../platform/minigame/WeChat.ts";
import type { SdkAnswer } from "../../sdk/SdkHost.ts";
import type {
  AdAnswer,
  AdRequest,
  ChargeAnswer,
  CustomReport,
  LoginAnswer,
  Reply,
  UnionCharge,
  UnionRoleReport,
} from "./records.ts";
import { WxPlvController } from "./WxPlvController.ts";

type DeviceTexts = Record<string, string>;

/** The union SDK as the client calls it. An operation that stays without an answer gives nothing. */
export class PlvSdk {
  private static controller?: WxPlvController;
  private readonly controller: WxPlvController;

  /** The login and a pending ad outlive this object: the controller is one for the whole run. */
  constructor() {
    PlvSdk.controller ??= new WxPlvController(host.weChat!);
    this.controller = PlvSdk.controller;
  }

  /** For a test that starts the client again. */
  static reset(): void {
    PlvSdk.controller = undefined;
  }

  init(gameChannelId: string, channel: string, appVersion: string): Promise<SdkAnswer | undefined> {
    return this.controller.init(gameChannelId, channel, appVersion);
  }
  login(): Promise<LoginAnswer> {
    return this.controller.login();
  }
  charge(charge: UnionCharge): Promise<ChargeAnswer | undefined> {
    return this.controller.pay(charge);
  }
  adReward(request: AdRequest): Promise<AdAnswer> {
    return this.controller.adReward(request);
  }
  reportRole(report: UnionRoleReport): void {
    this.controller.reportRole(report);
  }
  customReport(report: CustomReport): void {
    this.controller.customReport(report);
  }
  shareMessage(card: ShareCard): SdkAnswer {
    return this.controller.shareMessage(card);
  }
  getBalance(): Promise<Reply> {
    return this.controller.getBalance();
  }
  getAccessToken(refresh: boolean): Promise<Reply> {
    return this.controller.getAccessToken(refresh);
  }
  msgCheck(content: string, scene: number): Promise<Reply> {
    return this.controller.msgCheck(scene, content);
  }

  /** All as text, as the game server wants it. */
  getDeviceInfo(): DeviceTexts {
    return Object.fromEntries(
      Object.entries(this.controller.unionBaseInfo).map(([key, value]) => [key, String(value)]),
    );
  }
}
