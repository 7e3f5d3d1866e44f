/*
 * Talks to the publisher's union service over HTTP: it initialises, logs the player in, places
 * orders, confirms payments and sends reports, while a subclass supplies the login code, the
 * payment and the toast. init has to succeed first, since login, pay and the reports stop without
 * it; login then fills the uid, open id and session key that later requests carry. Apart from
 * payment confirmations and custom reports, the records built here pass through generateData,
 * which adds the device record, the time and a signature. send turns a failed request into a reply
 * with code -1. Cached orders are confirmed after a login and forgotten once the service accepts
 * them.
 */
import { clock } from "../../../engine/base/clock.ts";
import { output } from "../../../engine/base/console.ts";
import { EncryptUtil } from "../../../framework/storage/EncryptUtil.ts";
import { say } from "../../../framework/text/say.ts";
import { host } from "../../../platform/Host.ts";
import { SDK_SUCCESS, type SdkAnswer } from "../../sdk/SdkHost.ts";
import { sdkSettings } from "../../sdk/sdkSettings.ts";
import { cachedOrders, forgetOrder } from "./cachedOrders.ts";
import { PlvUtil, type UnionRecord } from "./PlvUtil.ts";
import {
  type ChargeAnswer,
  type CustomReport,
  emptyDevice,
  type LoginAnswer,
  type Reply,
  type UnionCharge,
  type UnionRoleReport,
} from "./records.ts";

const REPORT_INFO_URL = "behavlog/commonBehave";
/**
 * The keys are the kinds that reportRole accepts; a kind without an entry, such as 9, gets a toast
 * and no report.
 */
const REPORT_TYPES: Readonly<Record<number, string>> = {
  1: "role_create",
  2: "role_login",
  3: "role_logout",
  4: "level_up",
};
/** Milliseconds between two charges. */
const PAY_PAUSE = 3000;

/**
 * login and pay give this as their answer; reportRole and customReport, which answer nothing, log
 * its text.
 */
const NOT_INITIALISED: SdkAnswer = { code: -1, msg: "请先进行初始化" };

/** What the service tells of the app when the SDK is initialised. */
interface UnionApp {
  readonly app_id: string;
  readonly channel_id: string;
  readonly offer_id: string;
  readonly is_test: number;
  /** Units of the game's currency for a yuan. */
  readonly rate: number;
  readonly gz_appid: string;
  readonly mch_id: string;
  /**
   * Mixed into the md5 that customReport sends; the key itself stays out of the record.
   */
  readonly data_app_key: string;
}

/**
 * init lays the service's data over these values, so a field that the service leaves out keeps the
 * one given here.
 */
const NO_APP: UnionApp = {
  app_id: "",
  channel_id: "",
  offer_id: "",
  is_test: -1,
  rate: 1,
  gz_appid: "",
  mch_id: "",
  data_app_key: "",
};

/** An order that the service has accepted and the platform is to take the money for. */
export interface AcceptedOrder {
  /** The service's. */
  readonly id: string;
  readonly charge: UnionCharge;
}

/**
 * The publisher's union service: accounts, orders and reports, whatever platform they come from. An operation that isn't to be
 * answered gives nothing; none of them throws.
 */
export abstract class AbsBaseController {
  readonly SDK_VERSION = "1.0.5";
  isInited = false;
  gameChannelId = "";
  /** -1 pauses all payment, 1 allows it everywhere, 2 on iOS only, anything else elsewhere only. */
  payFlag = 1;
  /**
   * Set by login, or before a login by uidOfLastLogin from storage.
   */
  unionUid = "";
  wxopenid = "";
  /** The scene in which the platform started the game. */
  SENCE = "";
  /**
   * One object, altered in place by init, pay and reportRole. generateData copies it, so a record
   * keeps the state it was made with.
   */
  readonly unionBaseInfo = emptyDevice();
  protected app = NO_APP;
  protected unionSessionKey = "";
  /**
   * Minus infinity lets the first charge pass the pause whatever the clock reads.
   */
  private lastPayTime = Number.NEGATIVE_INFINITY;
  private userLoginTime = 0;

  /** What the platform vouches for the player with; none when it refuses. */
  protected abstract loginCode(): Promise<string | undefined>;
  /**
   * Called once the service has accepted the order; undefined leaves the charge without an answer.
   */
  protected abstract takePayment(order: AcceptedOrder): Promise<ChargeAnswer | undefined>;
  protected abstract showToast(text: string): void;

  async init(gameChannelId: string, channel: string, appVersion: string): Promise<SdkAnswer | undefined> {
    if (this.isInited) {
      output.log("重复初始化，不做处理");
      return undefined;
    }
    this.gameChannelId = gameChannelId;
    // Filled in before anything is sent, because both requests below copy this record.
    Object.assign(this.unionBaseInfo, { gameChannelId, app_version: appVersion, channel: channel || "wxmin_plv" });
    void this.reportDevice();
    const reply = await this.send<UnionApp>("system/init", this.generateData({ game_channel_id: gameChannelId }));
    // Stays false after a refusal, so a failed initialisation can be tried again.
    this.isInited = reply.code === SDK_SUCCESS;
    if (!this.isInited) return reply;
    this.app = { ...NO_APP, ...reply.data };
    return { code: SDK_SUCCESS, msg: "初始化完成" };
  }

  /**
   * Exchanges the platform's code for an account. The fields change after the service has agreed,
   * so a refused login leaves an earlier uid and session in place.
   */
  async login(): Promise<LoginAnswer> {
    if (!this.isInited) return NOT_INITIALISED;
    const wx_code = await this.loginCode();
    if (wx_code === undefined) return { code: -1, msg: "小游戏登录失败" };
    const { code, msg, data } = await this.send<LoginData>(
      "login/wxcx",
      this.generateData({
        app_id: this.app.app_id,
        channel: this.app.channel_id,
        game_channel_id: this.gameChannelId,
        ext: { wx_code },
      }),
    );
    if (code !== SDK_SUCCESS) return { code, msg };
    const uid = data?.uid ?? "";
    this.unionUid = uid;
    // Cuts off the part before the first underscore and keeps later ones: wx_a_b gives a_b. A uid
    // without an underscore gives an empty open id.
    this.wxopenid = uid.split("_").slice(1).join("_");
    this.unionSessionKey = data?.ext ?? "";
    this.userLoginTime = clock.date();
    host.storage.setItem("plv_uid", `${uid || "uid error"}|${this.userLoginTime}`);
    // Has to follow the session key, which the confirmations carry. It isn't awaited, so the login
    // answers without waiting for them.
    void this.confirmCachedOrders();
    const [authorize_code, unionid] = [data?.authorize_code ?? "", data?.origin?.unionid ?? ""];
    return { code, uid, authorize_code, unionid, wx_openid: this.wxopenid, msg: "登录成功" };
  }

  async pay(charge: UnionCharge): Promise<ChargeAnswer | undefined> {
    if (this.payFlag === -1) {
      output.log("禁止支付");
      return { code: -1, msg: "支付功能暂停，请联系游戏运营" };
    }
    if (!this.isInited) return NOT_INITIALISED;
    // Counted from the last charge that was let through: 2900 ms later is refused, 3000 ms later
    // passes.
    if (clock.now() - this.lastPayTime < PAY_PAUSE) {
      this.showToast(say("3秒后可下单"));
      return undefined;
    }
    // Set before the order is sent, so a second tap during the request is stopped; a refused order
    // starts the pause as well.
    this.lastPayTime = clock.now();
    Object.assign(this.unionBaseInfo, {
      role_career: encodeURIComponent(charge.careerId),
      role_level: charge.level,
      Mission_stop: encodeURIComponent(charge.mainMission),
      fighting_capacity: charge.power,
      leichong: charge.paidSum,
    });
    const { code, msg, data } = await this.send<{ order_id: string }>("order/third", this.orderOf(charge));
    if (code === SDK_SUCCESS && data) return this.takePayment({ id: data.order_id, charge });
    return { code, msg, sdkorderid: "create-order-fail", cp_order: charge.orderId };
  }

  reportRole({ kind, roleId, roleName, careerId, ...role }: UnionRoleReport): void {
    if (!this.isInited) return output.log(NOT_INITIALISED.msg);
    const role_career = encodeURIComponent(careerId);
    Object.assign(this.unionBaseInfo, { role_level: role.level, role_career });
    const type = REPORT_TYPES[kind];
    if (!type) return this.showToast(say("未知上报事件"));
    // The mark is stored under the role id before the report is sent, so a creation isn't repeated
    // even if the request fails.
    if (kind === 1) {
      if (host.storage.getItem(roleId) === String(SDK_SUCCESS)) return this.showToast(say("重复创角，请检查"));
      host.storage.setItem(roleId, String(SDK_SUCCESS));
    }
    // Without a login, the spread at the end replaces the empty uid with the stored one and adds
    // tempKey.
    this.report({
      channel: this.app.channel_id,
      scene: this.SENCE,
      role_id: roleId,
      role_name: encodeURIComponent(roleName),
      role_level: role.level,
      role_career,
      create_time: role.createTime,
      server_id: role.serverId,
      uid: this.unionUid,
      online_duration: role.onlineSeconds,
      type,
      ...(this.unionUid ? {} : this.uidOfLastLogin()),
    });
  }

  /** How long the account has been played, apart for each day. */
  unionUserLogoutReport(): void {
    if (!this.isInited) return output.log("未初始化");
    if (!this.unionUid) return output.log("未登录");
    const now = clock.date();
    const [loginDay, today] = [midnight(this.userLoginTime), midnight(now)];
    let total = now - this.userLoginTime + Number(host.storage.getItem("plv_user_online_time") ?? 0);
    if (loginDay >= today) this.reportOnlineTime(total, loginDay);
    else {
      // The first day is counted up to 23:59:59.000. A login at 23:59:59.500 would give -500,
      // which max turns into 0; the rest of the total goes to today.
      const lastSecond = new Date(loginDay).setHours(23, 59, 59);
      const first = Math.max(0, lastSecond - this.userLoginTime);
      total -= first;
      this.reportOnlineTime(first, loginDay);
      this.reportOnlineTime(total, today);
    }
    host.storage.setItem("plv_user_online_time", String(total));
  }

  /**
   * Carries its own md5 over seconds, event and app key instead of the signature from
   * generateData. Later entries win: extra can replace a fixed field, and the value under the
   * event's name can replace either.
   */
  customReport({ event, value, clientIp, role, testMark = "regular", extra }: CustomReport): void {
    if (!this.isInited) return output.log(NOT_INITIALISED.msg);
    const server_ts = Math.floor(clock.date() / 1000);
    void this.send("behavlog/customAction/yanfa", {
      event,
      server_ts,
      client_ip: clientIp,
      is_test: testMark,
      app_id: this.app.app_id,
      sign: EncryptUtil.md5(`${server_ts}${event}${this.app.data_app_key}`),
      game_channel_id: this.gameChannelId,
      user_id: this.unionUid,
      device: this.unionBaseInfo,
      role,
      ...extra,
      [event]: value,
    });
  }

  /** Nobody waits for a report. */
  protected report(record: UnionRecord): void {
    void this.send(REPORT_INFO_URL, this.generateData(record));
  }

  /** Tells the service that the platform has taken the money. What it confirms isn't told again at the next login. */
  protected async callServerPay(orderId: string, money: number): Promise<void> {
    // Goes out without a signature. The session key is read at the time of the call, so an order
    // repeated after a new login carries the new session.
    const { code } = await this.send("notify/wxcx", {
      session_key: this.unionSessionKey,
      order_id: orderId,
      money,
      open_id: this.wxopenid,
    });
    if (code === SDK_SUCCESS) forgetOrder(orderId);
  }

  protected generateData(record: UnionRecord): UnionRecord {
    // The signature covers the copied device record and the time, so the result mustn't be changed
    // before it is sent.
    return signed({ ...record, device_info: { ...this.unionBaseInfo }, time: clock.date() });
  }

  protected send<Data>(path: string, record: UnionRecord): Promise<Reply<Data>> {
    // The values open accounts and orders, so the log tells the names only.
    output.log(`request: ${path} ${Object.keys(record).join(",")}`);
    return new Promise((resolve) => {
      const fail = (msg: string): void => resolve({ code: -1, msg });
      host.request(
        {
          method: "POST",
          address: sdkSettings.unionServer + path,
          headers: { "content-type": "application/json" },
          body: JSON.stringify(record),
        },
        {
          onLoad: (status, body) => {
            // A body that isn't JSON makes parse give undefined, so the caller gets code -1 with
            // HTTP 200 as the text.
            const reply = status === 200 && parse(body as string);
            if (reply) resolve(reply as Reply<Data>);
            else fail(`HTTP ${status}`);
          },
          onError: () => fail("网络连接失败"),
          onTimeout: () => fail("网络连接超时"),
        },
      );
    });
  }

  private async reportDevice(): Promise<void> {
    // The key is misspelt on the players' devices.
    const reported = "plv_actvie_reported";
    if (host.storage.getItem(reported) === String(SDK_SUCCESS)) return;
    const { channel } = this.unionBaseInfo;
    const record = this.generateData({ type: "device_start", channel, scene: this.SENCE });
    const { code } = await this.send(REPORT_INFO_URL, record);
    // Marked after success, so a failed device report is tried again at a later init.
    if (code === SDK_SUCCESS) host.storage.setItem(reported, String(code));
  }

  private async confirmCachedOrders(): Promise<void> {
    // Sent one after another from a list taken before the loop, so forgetting an order on the way
    // doesn't disturb it. What fails stays cached.
    for (const [orderId, money] of Object.entries(cachedOrders())) await this.callServerPay(orderId, money);
  }

  /**
   * Names are percent-encoded before signing, so the signature covers the encoded form. A missing
   * extension or notifyUrl is sent as empty text, which getSign leaves out.
   */
  private orderOf(charge: UnionCharge): UnionRecord {
    return this.generateData({
      app_id: this.app.app_id,
      cp_order: charge.orderId,
      server_id: charge.serverId,
      user_id: this.unionUid,
      role_id: charge.roleId,
      role_name: encodeURIComponent(charge.roleName),
      channel: this.app.channel_id,
      game_channel_id: this.gameChannelId,
      productname: encodeURIComponent(charge.productName),
      product_id: charge.productId,
      total_fee: charge.totalFee,
      extend: encodeURIComponent(charge.extension ?? ""),
      notify_url: encodeURIComponent(charge.notifyUrl ?? ""),
    });
  }

  private uidOfLastLogin(): UnionRecord {
    const stored = host.storage.getItem("plv_uid");
    if (!stored) return { uid: "", tempKey: "get cache uid fail" };
    const [uid = "", time = ""] = stored.split("|");
    // Kept for later reports, which then carry this uid without a tempKey.
    this.unionUid = uid;
    return { uid, tempKey: `the uid is fromcache${time}` };
  }

  private reportOnlineTime(online_duration: number, date_time: number): void {
    this.report({ uid: this.unionUid, online_duration, date_time, type: "account_logout" });
  }
}

interface LoginData {
  readonly uid?: string;
  readonly ext?: string;
  readonly authorize_code?: string;
  readonly origin?: { readonly unionid?: string };
}

/**
 * The hash is taken before sign is added, so whoever checks it has to leave sign out.
 */
export const signed = (record: UnionRecord): UnionRecord => ({ ...record, sign: PlvUtil.getSign(record) });

/**
 * Local midnight of that day; setHours returns the new timestamp.
 */
const midnight = (time: number): number => new Date(time).setHours(0, 0, 0, 0);

function parse(body: string): unknown {
  try {
    return JSON.parse(body);
  } catch {
    return undefined;
  }
}
