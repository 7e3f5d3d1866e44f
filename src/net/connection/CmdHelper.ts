/** The command of the heartbeat. Its main command is also the command code by which its answers are told. */
export const NetHeartCmd = 0;
export const NetHeartSubCmd = 0;

const LAST_MESSAGE_ID = 2_000_000_000;

/** A command travels as one number, the merged id: the main command above the 16 bits of the sub command. */
export class CmdHelper {
  /** Program-wide: neither a reconnect nor a logout starts it afresh. */
  static _netMsgId = 0;

  static getCmd(id: number): number {
    return id >> 16;
  }

  static getSubCmd(id: number): number {
    return id & 0xffff;
  }

  static getMergeCmd(main: number, sub: number): number {
    return (main << 16) + sub;
  }

  static getNetMsgId(): number {
    if (CmdHelper._netMsgId > LAST_MESSAGE_ID) CmdHelper._netMsgId = 0;
    return ++CmdHelper._netMsgId;
  }

  /** How log lines write a command. */
  static describe(id: number): string {
    return `[${id}][${CmdHelper.getCmd(id)}-${CmdHelper.getSubCmd(id)}]`;
  }
}
