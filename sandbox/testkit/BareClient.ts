import { ManualClock } from "../../src/engine/base/clock.ts";
import type { Command, Place, Request } from "../../src/net/commands/command.ts";
import { gmCommands, Login_Verify_SubCMD } from "../../src/net/commands/login.ts";
import { Player_PlayerInfo_SubCMD } from "../../src/net/commands/player.ts";
import { CmdHelper } from "../../src/net/connection/CmdHelper.ts";
import { MyExternalMessage } from "../../src/net/messages/envelope.ts";
import type { TypeOf } from "../../src/net/schema/message.ts";
import { GameServer } from "../server/game/GameServer.ts";
import type { Player } from "../server/game/Player.ts";
import type { Session } from "../server/game/Session.ts";
import { AT_THE_TILL } from "../server/rules/payments.ts";
import { START } from "../server/town/time.ts";

/** A new world, whose clock stands at `START`. */
export const newServer = (): GameServer => new GameServer(new ManualClock(START));

/** A logged-in connection without a game behind it: for tests of the server's rules, and as a second person. */
export class BareClient {
  readonly player: Player;
  private readonly session: Session;
  private readonly received: MyExternalMessage[] = [];

  constructor(
    private readonly server: GameServer,
    account = "tester",
  ) {
    this.player = server.prepare(account);
    this.session = server.accept({
      send: (bytes) => this.received.push(MyExternalMessage.decode(bytes)),
      close: () => this.leave(),
    });
    const { id, serverId } = this.player.role;
    this.ask(Login_Verify_SubCMD, { token: server.players.logIn(account), userId: BigInt(id), serverId });
    this.ask(Player_PlayerInfo_SubCMD);
    this.heard();
  }

  /** The answer, or the status of the refusal. */
  ask<R extends Request & Place>(command: R, message?: TypeOf<NonNullable<R["body"]>>): TypeOf<R["answer"]> | number {
    const dataContent = command.body?.encode(message ?? {});
    this.session.receive(MyExternalMessage.encode({ cmdCode: 1, cmdMerge: command.id, dataContent }));
    const answer = this.received.findLast(({ cmdMerge }) => cmdMerge === command.id);
    return answer?.responseStatus || bodyOf(command, answer);
  }

  /** Pays as the test login does, and waits for the delivery. The answer is that to the order. */
  pay(goodsId: number) {
    const answer = this.ask(gmCommands[1], { gmCommandId: 14, param: `${goodsId} 1` });
    this.server.skip(AT_THE_TILL);
    return answer;
  }

  /** What has come since the last look: all commands in their order, as "6-50", or the bodies of one of them. */
  heard(): string[];
  heard<C extends Command>(command: C): TypeOf<C["answer"]>[];
  heard(command?: Command): unknown[] {
    const fresh = this.received.splice(0);
    if (command) return fresh.filter(({ cmdMerge }) => cmdMerge === command.id).map((one) => bodyOf(command, one));
    return fresh.map(({ cmdMerge = 0 }) => `${CmdHelper.getCmd(cmdMerge)}-${CmdHelper.getSubCmd(cmdMerge)}`);
  }

  leave(): void {
    this.server.closed(this.session);
  }
}

const bodyOf = <C extends Request | Command>({ answer }: C, envelope?: MyExternalMessage) =>
  answer.decode(envelope?.dataContent ?? new Uint8Array()) as TypeOf<C["answer"]>;
