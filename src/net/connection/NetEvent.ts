/** What the rest of the client hears of the connection, on the event bus. */
export const NetEvent = {
  /** The connection works; after a reconnect `GameServerReconnected` comes first. */
  GameServerConnected: "GameServerConnected",
  /** The connection closed, whether or not a reconnect follows. */
  GameServerDisconnect: "GameServerDisconnect",
  GameServerError: "GameServerError",
  GameServerReconnecting: "GameServerReconnecting",
  GameServerReconnected: "GameServerReconnected",
  /** The connection closed, and no reconnect follows. */
  GameServerClosed: "GameServerClosed",
  /** The server asks for a fresh connection. */
  DisconnectAndReConnet: "DisconnectAndReConnet",
  /** The server has shut the player out, and a dialog shows the only way on. */
  ShutOut: "ShutOut",
} as const;

declare module "../../framework/events/MessageManager.ts" {
  interface EventData {
    GameServerConnected: null;
    GameServerDisconnect: null;
    GameServerError: string;
    GameServerReconnecting: null;
    GameServerReconnected: null;
    GameServerClosed: null;
    DisconnectAndReConnet: null;
    ShutOut: null;
  }
}
