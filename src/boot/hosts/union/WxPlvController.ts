/*
 * Carries out on WeChat what the base controller leaves open: it fetches the login code, takes the
 * money and shows toasts, and it adds rewarded ads, sharing and a few questions to the service.
 * The constructor fills the device record from the platform. pay in the base class reaches
 * takePayment, which checks the session and then chooses the customer service conversation on iOS
 * or Midas elsewhere, as payFlag permits. For ads, one pending request is shared by adReward and
 * the platform's listeners; whichever signal comes first ends it through endAd. Callback calls are
 * turned into promises by ask.
 */
import { clock } from "../../../engine/base/clock.ts";
import { output } from "../../../engine/base/console.ts";
import { say } from "../../../framework/text/say.ts";
import { host } from "../../../platform/Host.ts";
import type { Answer, Failure, ShareCard, VideoAd, WeChat } from "../../../platform/minigame/WeChat.ts";
import { SDK_SUCCESS, type SdkAnswer } from "../../sdk/SdkHost.ts";
import { sdkSettings } from "../../sdk/sdkSettings.ts";
import { AbsBaseController, type AcceptedOrder, signed } from "./AbsBaseController.ts";
import { cacheOrder } from "./cachedOrders.ts";
import { PlvUtil, type UnionRecord } from "./PlvUtil.ts";
import type { AdAnswer, AdRequest, ChargeAnswer, Reply } from "./records.ts";

/** After this the service is told of a payment whose screen is still open; it may have been paid already. */
const PAY_LIMIT = 60_000;
/** After this, a new request no longer counts on the ad that an earlier one has asked for. */
const AD_PATIENCE = 10_000;

interface PendingAd {
  readonly report: UnionRecord;
  readonly answer: (answer: AdAnswer) => void;
}

/** The union SDK on the mini-game platform, which knows the player, takes the money and shows the ads. */
export class WxPlvController extends AbsBaseController {
  private ad?: PendingAd;
  /**
   * A time on clock.now(); 0 means that no ad is being waited for.
   */
  private adComesUntil = 0;
  /**
   * Holds the ads weakly, so remembering them doesn't keep them alive.
   */
  private readonly heardAds = new WeakSet<VideoAd>();

  constructor(private readonly weChat: WeChat) {
    super();
    const { query, scene } = weChat.getLaunchOptionsSync();
    const { system, model, platform } = weChat.getSystemInfoSync();
    this.SENCE = String(scene ?? "");
    Object.assign(this.unionBaseInfo, {
      fromTag: JSON.stringify(query),
      os_version: system,
      device_model: model,
      device_name: model,
      os: platform,
      scene: scene ?? "",
      lib_version: this.SDK_VERSION,
      lib: "wx_mini",
      device_id: deviceId(),
    });
    // The answer comes through a callback, so a record made before it carries the earlier
    // net_type.
    weChat.getNetworkType({ success: ({ networkType }) => void (this.unionBaseInfo.net_type = networkType) });
  }

  /** Answers when the ad is closed, or can't be shown. A new request takes the place of one that is still open. */
  adReward({ adUnitId, adScene, rewardProductId, rewardProductName }: AdRequest): Promise<AdAnswer> {
    return new Promise((answer) => {
      const report = {
        adUnitId,
        adSence: adScene,
        uid: this.unionUid,
        openid: this.wxopenid,
        rewardProductid: rewardProductId,
        type: "ad_report",
        rewardProductname: rewardProductName,
      };
      this.ad = { report, answer };
      const ad = this.weChat.createRewardedVideoAd({ adUnitId });
      // The platform hands back the same object for a unit, and keeps what listens to it.
      if (!this.heardAds.has(ad)) {
        this.heardAds.add(ad);
        ad.onClose((result) => this.adClosed(result?.isEnded ?? true));
        ad.onError((error) => this.adFailed(error));
      }
      // The platform refuses to show a second one, and that would count as the end of the first.
      if (clock.now() < this.adComesUntil) return;
      this.adComesUntil = clock.now() + AD_PATIENCE;
      // If the first attempt fails, the ad is loaded and shown once more; a second failure answers
      // with -200.
      ad.show()
        .catch(() => ad.load().then(() => ad.show()))
        .catch((error: Failure) => this.adFailed(error));
    });
  }

  shareMessage(card: ShareCard): SdkAnswer {
    this.weChat.shareAppMessage(card);
    return { code: SDK_SUCCESS, msg: "ok" };
  }

  getBalance(): Promise<Reply> {
    return this.question("get/balance", () => ({
      session_key: this.unionSessionKey,
      game_channel_id: this.gameChannelId,
      open_id: this.wxopenid,
    }));
  }

  getAccessToken(refresh: boolean): Promise<Reply> {
    return this.question("system/getWxToken", () => ({ refresh, game_channel_id: this.gameChannelId }));
  }

  /**
   * Takes the scene first, while PlvSdk.msgCheck takes the content first and swaps them.
   */
  msgCheck(scene: number, content: string): Promise<Reply> {
    return this.question("system/wxCheckMsg", () => ({
      game_channel_id: this.gameChannelId,
      version: 2,
      openid: this.wxopenid,
      scene,
      content,
    }));
  }

  protected async loginCode(): Promise<string | undefined> {
    try {
      return (await ask<{ code: string }>((answer) => this.weChat.login(answer))).code;
    } catch {
      // The base login turns undefined into its own refusal, so the platform's error goes no
      // further.
      return undefined;
    }
  }

  /**
   * The service has already accepted the order here, but it isn't cached before payWithMidas, so
   * an expired session or a refusal leaves nothing to confirm at the next login.
   */
  protected async takePayment(order: AcceptedOrder): Promise<ChargeAnswer | undefined> {
    try {
      await ask((answer) => this.weChat.checkSession(answer));
    } catch {
      this.offerRestart();
      return undefined;
    }
    if (this.unionBaseInfo.os.toLowerCase() === "ios") {
      // With payFlag 3, for example, iOS is refused here while other systems go on to Midas; -1
      // has already been stopped in pay.
      return this.payFlag === 1 || this.payFlag === 2 ? this.payInCustomerService(order) : this.refuse(order);
    }
    if (this.payFlag !== 2) return this.payWithMidas(order);
    output.log("禁安卓支付");
    return this.refuse(order);
  }

  protected showToast(title: string): void {
    this.weChat.showToast({ title, icon: "none" });
  }

  private offerRestart(): void {
    this.weChat.showModal({
      title: say("提示"),
      content: say("登录状态过期,重启游戏再支付?"),
      showCancel: true,
      success: ({ confirm }) => confirm && host.restart(),
    });
  }

  private refuse(order: AcceptedOrder): ChargeAnswer {
    this.showToast(say("不支持支付"));
    return answerTo(order, -1, "该平台不支持支付");
  }

  /** The player opens a card in the conversation and pays there; the service follows it up. */
  private async payInCustomerService(order: AcceptedOrder): Promise<ChargeAnswer> {
    const { charge, id } = order;
    const record = signed({
      app_id: this.app.app_id,
      channel: this.app.channel_id,
      game_channel_id: this.gameChannelId,
      time: String(clock.date()),
      gz_appid: this.app.gz_appid,
      mch_id: this.app.mch_id,
      body: encodeURIComponent(charge.productName),
      out_trade_no: id,
      total_fee: charge.totalFee,
      product_id: charge.productId,
      openid: this.wxopenid,
    });
    // The values go by position, so an empty one still keeps its place between the bars.
    const params = `state=${STATE_FIELDS.map((field) => record[field]).join("||")}`;
    try {
      await ask((answer) =>
        this.weChat.openCustomerServiceConversation({
          sessionFrom: JSON.stringify({ params }),
          showMessageCard: true,
          sendMessageTitle: "充值",
          sendMessageImg: sdkSettings.payCardPicture,
          ...answer,
        }),
      );
      // Tells that the conversation call succeeded, not that money was taken; nothing is cached or
      // confirmed on this path.
      return answerTo(order, SDK_SUCCESS, "客服消息回调成功");
    } catch {
      return answerTo(order, -1, "客服消息回调失败");
    }
  }

  /** The order is kept until the service has confirmed the payment, whatever becomes of the screen or the connection. */
  private async payWithMidas(order: AcceptedOrder): Promise<ChargeAnswer> {
    const { id, charge } = order;
    const notify = (): void => void this.callServerPay(id, charge.totalFee);
    // Stored before the screen opens, so a game that is closed during the payment still finds the
    // order at its next login.
    cacheOrder(id, charge.totalFee);
    const limit = clock.after(PAY_LIMIT, notify);
    const payment = {
      currencyType: "CNY",
      env: this.app.is_test,
      mode: "game",
      zoneId: "1",
      outTradeNo: id,
      offerId: this.app.offer_id,
      buyQuantity: (charge.totalFee / 100) * this.app.rate,
    } as const;
    output.log("midas 下单参数:", JSON.stringify(payment));
    // Success and failure both become a pair, so the steps below run either way.
    const [code, msg] = await ask<{ errMsg: string }>((answer) =>
      this.weChat.requestMidasPayment({ ...payment, ...answer }),
    ).then(
      ({ errMsg }) => [SDK_SUCCESS, errMsg] as const,
      ({ errMsg }: Failure) => [-1, errMsg] as const,
    );
    limit.cancel();
    // Sent after a failure too, and again if the limit has already sent it.
    notify();
    output.log("midas pay complete:", msg);
    return answerTo(order, code, msg);
  }

  private adClosed(watched: boolean): void {
    const answer = watched ? { code: SDK_SUCCESS, msg: "发放奖励" } : { code: -100, msg: "中途关闭广告" };
    this.endAd({ ...answer, wxmsg: {} }, watched ? 1 : 2);
  }

  private adFailed(wxmsg: Failure): void {
    this.endAd({ code: -200, msg: "error", wxmsg }, 3);
  }

  private endAd(answer: AdAnswer, adResult: number): void {
    const { ad } = this;
    // An error event and a rejected show may report the same failure; the second finds no pending
    // ad and does nothing.
    if (!ad) return;
    this.ad = undefined;
    // Lets the next request show an ad at once instead of waiting out the patience.
    this.adComesUntil = 0;
    ad.answer(answer);
    this.report({ ...ad.report, adResult });
  }

  /**
   * The record is built after both checks, so it reads the open id of a finished login. Unlike
   * generateData, this adds no device record.
   */
  private question(path: string, record: () => UnionRecord): Promise<Reply> {
    if (!this.isInited) return Promise.resolve({ code: -1, msg: "请先初始化" });
    if (!this.wxopenid) return Promise.resolve({ code: -1, msg: "请先登录" });
    return this.send(path, signed({ ...record(), time: clock.date() }));
  }
}

/**
 * The order of the values in the conversation's state; sign is among them because signed has added
 * it by then.
 */
const STATE_FIELDS = [
  "app_id",
  "channel",
  "game_channel_id",
  "time",
  "sign",
  "gz_appid",
  "mch_id",
  "body",
  "out_trade_no",
  "total_fee",
  "product_id",
  "openid",
];

/** Waits for the platform's answer: `await ask((answer) => weChat.login(answer))`. A failure is thrown. */
function ask<Result>(call: (answer: Required<Answer<Result>>) => void): Promise<Result> {
  return new Promise((success, fail: (error: Failure) => void) => call({ success, fail }));
}

/**
 * Used once an order exists, so even a failure carries the service's id.
 */
const answerTo = ({ id, charge }: AcceptedOrder, code: number, msg: string): ChargeAnswer => ({
  code,
  msg,
  sdkorderid: id,
  cp_order: charge.orderId,
});

/**
 * Made once and kept in storage, so later starts report the same device.
 */
function deviceId(): string {
  const known = host.storage.getItem("plv_device");
  if (known) return known;
  const id = PlvUtil.uuid();
  host.storage.setItem("plv_device", id);
  return id;
}
