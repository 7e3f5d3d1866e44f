/*
 * Packs commands into envelopes and hands them to a single node, which it also registers as the
 * Game channel, so that the inherited connect and close reach the same node as the requests.
 * tryCreate has to come first: until then a connect or request gives false, sendData gives -1, and
 * a close or reconnect does nothing. Answers don't return through here; the node tells its
 * listeners.
 */
import { NetConfig } from "../login/NetConfig.ts";
import { MyExternalMessage } from "../messages/envelope.ts";
import { CmdHelper, NetHeartCmd, NetHeartSubCmd } from "./CmdHelper.ts";
import { GameNetNode } from "./GameNetNode.ts";
import { GameNetTips } from "./GameNetTips.ts";
import { NetChannelType, NetManager } from "./NetManager.ts";
import { NetNode } from "./NetNode.ts";
import { NetWebSock } from "./NetWebSock.ts";
import { RequestCallbacks } from "./RequestCallbacks.ts";

/** The command code of all that isn't a heartbeat. */
const BUSINESS = 1;

interface Envelope {
  readonly cmdCode: number;
  readonly cmdMerge: number;
  readonly dataContent: Uint8Array;
  readonly protocolSwitch?: number;
  readonly msgId?: number;
}

const wrap = (envelope: Envelope): Uint8Array =>
  MyExternalMessage.encode({ protocolSwitch: 0, responseStatus: 0, validMsg: "", ...envelope });

const protocolHelper = {
  getHearbeat: () =>
    wrap({
      cmdCode: NetHeartCmd,
      cmdMerge: CmdHelper.getMergeCmd(NetHeartCmd, NetHeartSubCmd),
      dataContent: new Uint8Array(),
    }),
};

/** The connection to the game server. */
export class GameNetManager extends NetManager<GameNetNode> {
  private static _instance?: GameNetManager;
  private _gameNet?: GameNetNode;

  static get instance(): GameNetManager {
    GameNetManager._instance ??= new GameNetManager();
    return GameNetManager._instance;
  }

  /** For tests: the next use begins with a new connection. */
  static reset(): void {
    GameNetManager._instance = undefined;
    // Both are shared by the whole program and would outlive the dropped instance.
    NetNode.IS_LOGIN = false;
    RequestCallbacks.clearListen();
  }

  get gameNet(): GameNetNode | undefined {
    return this._gameNet;
  }

  /** Makes the node when it isn't there yet. */
  tryCreate(): GameNetNode {
    if (!this._gameNet) {
      this._gameNet = new GameNetNode();
      this._gameNet.init(new NetWebSock(), protocolHelper, new GameNetTips(this));
      this.setNetNode(this._gameNet);
    }
    return this._gameNet;
  }

  connect(ip: string, port: number | string): boolean {
    return this.connect2(`${ip}:${port}`);
  }

  connect2(url: string): boolean {
    // The options are a new object at each call, by which the node tells a fresh connect from its
    // own retry: it lifts the ban on reconnecting and grants the full number of tries.
    return this.connectTo({ url, autoReconnect: NetConfig.instance.maxReconnectTimes });
  }

  disconnect(banReconnect = true): void {
    this.close(banReconnect);
  }

  reconnect(channelId = NetChannelType.Game): void {
    this._channels.get(channelId)?.reConnect();
  }

  resetWebSocket(channelId = NetChannelType.Game): void {
    this.reconnect(channelId);
  }

  req(cmd: number, msgId: number, body: Uint8Array, showTips = true, force = false): boolean {
    const bytes = wrap({ cmdCode: BUSINESS, cmdMerge: cmd, dataContent: body, msgId });
    // The same msgId is in the envelope and in the node's list of waiting requests, which is how
    // an answer finds its request.
    return this._gameNet?.request(cmd, bytes, showTips, force, msgId) ?? false;
  }

  reqUnique(cmd: number, msgId: number, body: Uint8Array, showTips = true, force = false): boolean {
    const bytes = wrap({ cmdCode: BUSINESS, cmdMerge: cmd, dataContent: body, msgId });
    return this._gameNet?.requestUnique(cmd, bytes, showTips, force, msgId) ?? false;
  }

  /** Sends without waiting for an answer; the result is that of the node's `send`. */
  sendData(main: number, sub: number, body: Uint8Array, cmdCode = BUSINESS, protocolSwitch = 0, force = false): number {
    // The sub command is added, not masked, so it must stay within 0 to 65535: main 1 and sub 2
    // give 65538, while sub 65536 would turn into main 2.
    const cmdMerge = CmdHelper.getMergeCmd(main, sub);
    const bytes = wrap({ cmdCode, protocolSwitch, cmdMerge, dataContent: body, msgId: 0 });
    return this._gameNet?.send(bytes, String(cmdMerge), force) ?? -1;
  }
}
