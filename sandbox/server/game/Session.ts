/*
 * Turns the bytes of one connection into served commands and sends back answers and pushes. A
 * heartbeat is answered at once with the time; any other message first meets the fault that a test
 * may have set for it, and is then served. A connection has to verify itself before its commands
 * are carried out, since only that binds a player to it. Pushes go through the town's journal,
 * which places them around the answer, and everything that leaves passes through `send`.
 */
import { output } from "../../../src/engine/base/console.ts";
import type { AnyMessage } from "../../../src/net/commands/command.ts";
import { Login_Logout_SubCMD, Login_Verify_SubCMD } from "../../../src/net/commands/login.ts";
import { CmdHelper, NetHeartCmd } from "../../../src/net/connection/CmdHelper.ts";
import { LoginVerify, LongValue, MyExternalMessage, UserInfo } from "../../../src/net/messages/index.ts";
import type { When } from "../town/Journal.ts";
import { ErrorCode } from "./errorCodes.ts";
import type { Fault } from "./Faults.ts";
import { withoutZeros } from "./filled.ts";
import type { GameServer } from "./GameServer.ts";
import { type Client, introduce, type Player } from "./Player.ts";
import { Refusal } from "./Refusal.ts";
import { served } from "./serve.ts";

/** The server's end of a connection. */
export interface Link {
  send(bytes: Uint8Array): void;
  close(): void;
}

type Received = ReturnType<typeof MyExternalMessage.decode>;

/**
 * The code of pushes and dismissals; answers repeat the code of their request instead.
 */
const BUSINESS = 1;

/** One connected client: nobody at first, a player after the verification. */
export class Session implements Client {
  private player?: Player;
  /** The last heartbeat, and when it came by the steady clock. */
  private heartbeat?: { readonly request: MyExternalMessage; readonly came: number };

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
    // Heartbeats return before the faults are consulted, so they never use one up.
    if (cmdCode === NetHeartCmd) {
      this.heartbeat = { request: { cmdCode, cmdMerge }, came: this.server.clock.now() };
      // A machine that has slept wakes with another date, but without its timers having run.
      this.server.town.calendar.catchUp();
      this.correctTime();
      return;
    }
    // Taken on arrival and not after the delay, so requests of the same kind get their faults in
    // the order in which they came.
    const fault = this.server.faults.take(`${CmdHelper.getCmd(cmdMerge)}-${CmdHelper.getSubCmd(cmdMerge)}`);
    const reply = (): void => this.reply({ cmdCode, cmdMerge, msgId }, dataContent, fault);
    if (fault.delay) this.server.clock.after(fault.delay, reply);
    else reply();
  }

  /** Answers the last heartbeat by the clock as it is set now. The client counts from when it sent that. */
  correctTime(): void {
    if (!this.heartbeat) return;
    const { clock } = this.server;
    // The time since the heartbeat came is taken off, because the client adds it again. If it came
    // at 1000 and the steady clock shows 1400 with a date of 50000, 49600 is sent.
    const value = BigInt(Math.round(clock.date() - (clock.now() - this.heartbeat.came)));
    this.send({ ...this.heartbeat.request, dataContent: this.encode(LongValue, { value }) });
  }

  push(command: { readonly id: number; readonly answer: AnyMessage }, message: object, when: When = "before"): void {
    if (!this.player) return;
    // Encoded now: the message may hold state that the rule goes on changing.
    const envelope = { cmdCode: BUSINESS, cmdMerge: command.id, dataContent: this.encode(command.answer, message) };
    this.server.town.journal.send(when, () => this.send(envelope));
  }

  dismiss(responseStatus: number): void {
    this.send({ cmdCode: BUSINESS, responseStatus });
  }

  close(): void {
    this.link.close();
  }

  /** The connection has ended, by whichever side. */
  closed(): void {
    // After a replacement the player belongs to another session; leaving here would then log out
    // the successor.
    if (this.player?.client === this) this.player.leave();
    this.player = undefined;
  }

  /**
   * Closing first makes `drop` and `lost` lose all that is sent from then on, while `cut` closes
   * only in place of the answer, so earlier pushes still arrive. With `status`, `broken` or
   * `silent` the command isn't carried out at all. If several are set, the first branch that fits
   * wins.
   */
  private reply(request: MyExternalMessage, body: Uint8Array, fault: Fault): void {
    // What is sent on a closing connection doesn't arrive.
    if (fault.drop || fault.lost) this.close();
    if (fault.drop) return;
    if (fault.cut) this.serve(request.cmdMerge!, body, () => this.close());
    else if (fault.status) this.send({ ...request, responseStatus: fault.status });
    else if (fault.broken) this.send({ ...request, dataContent: Uint8Array.of(0xff) });
    else if (!fault.silent)
      this.serve(request.cmdMerge!, body, (answer) => {
        if (fault.lost) return;
        this.send({ ...request, ...answer });
        if (fault.twice) this.send({ ...request, ...answer });
        if (fault.curt) this.close();
      });
  }

  private serve(command: number, body: Uint8Array, answer: (envelope: MyExternalMessage) => void): void {
    const { town } = this.server;
    try {
      town.calendar.catchUp();
      if (command === Login_Verify_SubCMD.id) answer({ dataContent: this.encode(UserInfo, this.verify(body)) });
      else town.change(() => this.carryOut(command, body), answer);
    } catch (error) {
      // A refusal is an expected outcome: its status goes to the client and nothing is logged. Any
      // other error is logged and answered as a failure.
      if (!(error instanceof Refusal)) output.error(`${CmdHelper.describe(command)}:`, error);
      answer({ responseStatus: error instanceof Refusal ? error.status : ErrorCode.failed });
    }
  }

  private carryOut(command: number, body: Uint8Array): MyExternalMessage {
    const { player } = this;
    // True before the verification, when there is no player, and also after another connection has
    // taken the player over.
    if (player?.client !== this) return { responseStatus: ErrorCode.loginExpired };
    // The player leaves only when the connection closes; until then this is just an empty success.
    if (command === Login_Logout_SubCMD.id) return {};
    const serving = served.get(command);
    if (serving) return { dataContent: this.encode(serving.message, serving.answer(player, body)) };
    output.error(`Nothing serves ${CmdHelper.describe(command)}: it gets an empty success`);
    return {};
  }

  private verify(body: Uint8Array): UserInfo {
    const { token = "", userId = 0n, serverId } = LoginVerify.decode(body);
    const player = this.server.players.get(Number(userId));
    const account = this.server.players.accountOf(token);
    // An unknown token gives no account, which equals no role's `accountId`, so it is refused like
    // a wrong role or server.
    if (!player || player.role.accountId !== account || player.role.serverId !== serverId)
      throw new Refusal(ErrorCode.loginExpired);

    // A second verification on this connection first lets its own player leave. If another
    // connection holds the wanted player, that one is told and the player leaves before arriving
    // here, so the logout hooks run and the old timers are cancelled before the login hooks start.
    this.closed();
    if (player.client) {
      player.client.dismiss(ErrorCode.replaced);
      player.leave();
    }
    // The hooks run while `this.player` is still unset, and `push` drops everything without a
    // player. Setting it earlier would send their pushes to the client ahead of its answer.
    player.arrive(this);
    this.player = player;
    return {
      ...introduce(player.role),
      serverOpenTime: BigInt(this.server.servers.find(({ id }) => id === serverId)?.openTime ?? 0),
    };
  }

  private encode(message: AnyMessage, record: object): Uint8Array {
    return message.encode(this.server.faults.withoutZeros ? withoutZeros(message.fields, record) : record);
  }

  private send(envelope: MyExternalMessage): void {
    if (this.server.faults.silent) return;
    const { cmdCode = 0, cmdMerge = 0, msgId = 0, responseStatus = 0, dataContent = new Uint8Array() } = envelope;
    const whole = { cmdCode, protocolSwitch: 0, cmdMerge, responseStatus, validMsg: "", dataContent, msgId };
    this.link.send(this.encode(MyExternalMessage, whole));
  }
}
