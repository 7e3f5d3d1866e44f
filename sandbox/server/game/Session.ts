import { output } from "../../../src/engine/base/console.ts";
import type { AnyMessage } from "../../../src/net/commands/command.ts";
import { Login_Logout_SubCMD, Login_Verify_SubCMD } from "../../../src/net/commands/login.ts";
import { CmdHelper, NetHeartCmd } from "../../../src/net/connection/CmdHelper.ts";
import { LoginVerify, LongValue, MyExternalMessage, UserInfo } from "../../../src/net/messages/index.ts";
import { ErrorCode } from "./errorCodes.ts";
import type { Fault } from "./Faults.ts";
import { withoutZeros } from "./filled.ts";
import type { GameServer } from "./GameServer.ts";
import { type Client, introduce, type Player } from "./Player.ts";
import { Refusal, served } from "./serve.ts";

/** The server's end of a connection. */
export interface Link {
  send(bytes: Uint8Array): void;
  close(): void;
}

type Received = ReturnType<typeof MyExternalMessage.decode>;

const BUSINESS = 1;

/** One connected client: nobody at first, a player after the verification. */
export class Session implements Client {
  private player?: Player;

  constructor(
    private readonly link: Link,
    private readonly server: GameServer,
  ) {}

  receive(bytes: Uint8Array): void {
    try {
      this.take(MyExternalMessage.decode(bytes));
    } catch (error) {
      output.error("What a client sent can't be read:", error);
      this.close();
    }
  }

  private take({ cmdCode, cmdMerge, msgId, dataContent = new Uint8Array() }: Received): void {
    if (cmdCode === NetHeartCmd) {
      const time = { value: BigInt(this.server.clock.date()) };
      this.send({ cmdCode, cmdMerge, dataContent: this.encode(LongValue, time) });
      return;
    }
    const fault = this.server.faults.take(`${CmdHelper.getCmd(cmdMerge)}-${CmdHelper.getSubCmd(cmdMerge)}`);
    const reply = (): void => this.reply({ cmdCode, cmdMerge, msgId }, dataContent, fault);
    if (fault.delay) this.server.clock.after(fault.delay, reply);
    else reply();
  }

  push({ id, answer }: { readonly id: number; readonly answer: AnyMessage }, message: object): void {
    this.send({ cmdCode: BUSINESS, cmdMerge: id, dataContent: this.encode(answer, message) });
  }

  dismiss(responseStatus: number): void {
    this.send({ cmdCode: BUSINESS, responseStatus });
  }

  close(): void {
    this.link.close();
  }

  /** The connection has ended, by whichever side. */
  closed(): void {
    if (this.player?.client === this) this.player.leave();
  }

  private reply(request: MyExternalMessage, body: Uint8Array, fault: Fault): void {
    if (fault.drop) this.close();
    else if (fault.status) this.send({ ...request, responseStatus: fault.status });
    else if (fault.broken) this.send({ ...request, dataContent: Uint8Array.of(0xff) });
    else if (!fault.silent) this.send({ ...request, ...this.serve(request.cmdMerge!, body) });
  }

  private serve(command: number, body: Uint8Array): MyExternalMessage {
    try {
      if (command === Login_Verify_SubCMD.id) return { dataContent: this.encode(UserInfo, this.verify(body)) };
      if (!this.player) return { responseStatus: ErrorCode.loginExpired };
      if (command === Login_Logout_SubCMD.id) return {};
      const serving = served.get(command);
      if (serving) return { dataContent: this.encode(serving.message, serving.answer(this.player, body)) };
      output.error(`Nothing serves ${CmdHelper.describe(command)}: it gets an empty success`);
      return {};
    } catch (error) {
      if (error instanceof Refusal) return { responseStatus: error.status };
      output.error(`${CmdHelper.describe(command)}:`, error);
      return { responseStatus: ErrorCode.failed };
    }
  }

  private verify(body: Uint8Array): UserInfo {
    const { token = "", userId = 0n, serverId } = LoginVerify.decode(body);
    const player = this.server.players.get(Number(userId));
    const account = this.server.players.accountOf(token);
    if (!player || player.role.accountId !== account || player.role.serverId !== serverId)
      throw new Refusal(ErrorCode.loginExpired);

    if (player.client !== this) player.client?.dismiss(ErrorCode.replaced);
    player.client = this;
    this.player = player;
    const { role } = player;
    role.loginTime = this.server.clock.date();
    return {
      ...introduce(role),
      serverOpenTime: BigInt(this.server.servers.find(({ id }) => id === serverId)?.openTime ?? 0),
    };
  }

  private encode(message: AnyMessage, record: object): Uint8Array {
    return message.encode(this.server.faults.withoutZeros ? (withoutZeros(record) as object) : record);
  }

  private send(envelope: MyExternalMessage): void {
    if (this.server.faults.silent) return;
    const { cmdCode = 0, cmdMerge = 0, msgId = 0, responseStatus = 0, dataContent = new Uint8Array() } = envelope;
    const whole = { cmdCode, protocolSwitch: 0, cmdMerge, responseStatus, validMsg: "", dataContent, msgId };
    this.link.send(this.encode(MyExternalMessage, whole));
  }
}
