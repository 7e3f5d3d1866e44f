/*
 * Keeps at most one node for each channel and forwards connects and closes to it; without a node a
 * connect gives false and a close does nothing.
 */
import type { NetNode } from "./NetNode.ts";
import type { ConnectOptions } from "./NetWebSock.ts";

export enum NetChannelType {
  Game,
}

/** The nodes by channel. The game uses one. */
export class NetManager<Node extends NetNode = NetNode> {
  protected readonly _channels = new Map<NetChannelType, Node>();

  setNetNode(node: Node, channelId = NetChannelType.Game): void {
    this._channels.set(channelId, node);
  }

  removeNetNode(channelId: NetChannelType): void {
    // Only the entry goes: a live socket stays open, so the channel has to be closed first if that
    // should end.
    this._channels.delete(channelId);
  }

  connectTo(options: ConnectOptions, channelId = NetChannelType.Game): boolean {
    return this._channels.get(channelId)?.connect(options) ?? false;
  }

  close(banReconnect: boolean, code?: number, reason?: string, channelId = NetChannelType.Game): void {
    this._channels.get(channelId)?.closeSocket(banReconnect, code, reason);
  }
}
