/*
 * Checks that the result of a fight reaches the server and the screen although the connection
 * fails just as it is reported. Each entry of `fights` is run with each of three faults: the fight
 * begins on the sandbox server, the fault is laid on the command that reports its end, and the
 * client's own code then ends it. After a wait, the server's record and what the player sees are
 * compared together.
 */
import { expect, test } from "vitest";
import { skipTo } from "../../sandbox/features/family/raidFixtures.ts";
import { raidOf } from "../../sandbox/features/family/server/multiBoss.ts";
import { type Player, perform } from "../../sandbox/server/index.ts";
import { shows, text, wholeGame } from "../../sandbox/testkit/wholeGame.ts";
import type { StopOptions } from "../../sandbox/tour/stop.ts";
import { CopyTagEnum, CopyTypeEnum } from "../config/openEnums.ts";
import { globalParam, models } from "../game/kit.ts";
import { Arena_Challenge_CMD, Arena_Complete_CMD } from "../net/commands/arena.ts";
import type { Command } from "../net/commands/command.ts";
import { copyCommands } from "../net/commands/copies.ts";
import { familyCommands } from "../net/commands/family.ts";
import { Soul_Challenge_SubCMD, Soul_ChallengeFinish_SubCMD } from "../net/commands/souls.ts";
import { openChallengeEnd } from "./arena/results/ChallengeResultWindow.ts";
import { BossWatch } from "./copy/boss/BossWatch.ts";
import { finishWorldBoss } from "./copy/worldBoss/CopyMultiHandler.ts";
import { SingleBossScore } from "./family/singleBoss/SingleBossScore.ts";

/**
 * For a new entry, `recorded` has to be false after `begin` and may turn true only through `end`;
 * otherwise the test proves nothing about the report.
 */
interface Fight {
  readonly report: Command;
  /**
   * Prepares the server's player before the game starts, where the usual state won't do.
   */
  readonly before?: StopOptions["player"];
  /** The server lets the player in. */
  begin(player: Player): void;
  /** The client's battle is over. */
  end(player: Player): void;
  /** What the server has recorded. */
  recorded(player: Player): unknown;
  /** What the player sees of it. */
  seen(): unknown;
}

const rivalOf = ({ town }: Player) => BigInt(town.folk[0]!.role.id);
const boss = { id: 1, name: 1, type: CopyTypeEnum.CHASE_THIEF, level: 1, modelId: 1, tag: CopyTagEnum.COPY, des: 1 };

const fights: Record<string, Fight> = {
  "the world boss": {
    report: copyCommands[24],
    // With the best at 0, the 5000 found later can only come from this fight.
    before: ({ worldBoss }) => void Object.assign(worldBoss, { tries: 0, best: 0, total: 0 }),
    begin: () => models.CopyMultiBossModel.C2SCopyMultiBossBattleBegin(),
    end: () => finishWorldBoss(5000),
    recorded: ({ worldBoss }) => worldBoss.best === 5000,
    seen: () => text("CopyMultiBossResultView/curValueLabel") === "5000",
  },
  "the soul tower": {
    report: Soul_ChallengeFinish_SubCMD,
    // The server takes the next floor only: from floor 6, 7 is asked for.
    begin: (player) => perform(player, Soul_Challenge_SubCMD, { value: player.souls.floor + 1 }),
    // The client reports the very floor that the server holds as being fought, which is 0 again
    // once it is settled.
    end: ({ souls }) => models.SoulModel.onSoulChallengeFinishReq(souls.fighting),
    recorded: ({ souls }) => souls.fighting === 0,
    // A floor and not a boolean, so the last expectation treats this fight apart.
    seen: () => models.SoulModel.soulInfo!.towerId,
  },
  "a family's single boss": {
    report: familyCommands[33],
    begin: (player) => perform(player, familyCommands[32], { values: [] }),
    end: () => new SingleBossScore(new BossWatch(boss, 1), undefined).finish(4),
    // The tries go down when the fight is reported, not when it begins, so the count is not yet 2
    // after `begin`.
    recorded: ({ hunt }) => hunt.tries === 2,
    seen: () =>
      shows("CopyFamilySingleBossRewardView") && models.FamilySingleBossModel.familyBossData.own!.singleBossCount === 2,
  },
  "a family's multi boss": {
    report: familyCommands[42],
    // A raid can be entered only in its open phase, so the server is moved on to it first.
    before: (player, server) => skipTo("OPEN", player, server),
    begin(player) {
      perform(player, familyCommands[37]);
      perform(player, familyCommands[38]);
    },
    // `seen` reads the raid's info, so that is asked for again once the finish has been answered.
    end: () =>
      models.FamilyMultiBossModel.C2SFamilyMultiBossBattleFinish(700, () =>
        models.FamilyMultiBossModel.C2SFamilyMultiBossInfo(),
      ),
    // Damage is kept as a bigint, so a plain 700 would never be equal to it.
    recorded: (player) => raidOf(player).damage.get(player.id) === 700n,
    seen: () => models.FamilyMultiBossModel.familyBossData.infoResult?.ifBattle,
  },
  "the arena": {
    report: Arena_Complete_CMD,
    begin: (player) => perform(player, Arena_Challenge_CMD, { value: rivalOf(player) }),
    end(player) {
      // The server has settled who wins at the challenge, and the client reports that same
      // outcome. It is read before the request, which clears `unsettled`.
      const { win } = player.arena.unsettled!;
      const show = (result: object) => openChallengeEnd(result, globalParam().arenaBattleReward);
      models.ArenaModel.completeReq(rivalOf(player), win, 0n, show);
    },
    recorded: ({ arena }) => arena.unsettled === undefined,
    seen: () => shows("ChallengeSuccessView") || shows("ChallengeFailView"),
  },
};

// Every fight with every fault, each pair a test of its own: five fights and three faults make
// fifteen.
test.each(
  Object.keys(fights).flatMap((name) => (["drop", "cut", "silent"] as const).map((fault) => [name, fault] as const)),
)("%s: the end of a fight gets through, and is shown (%s)", async (name, fault) => {
  const { report, before, begin, end, recorded, seen } = fights[name]!;
  const { player, stage, wait } = await wholeGame(before && { player: before });
  player.town.change(() => begin(player));
  await wait(1);
  // Proves that the record is still open, so the later true is due to the report.
  expect(recorded(player)).toBe(false);
  // Faults are keyed by main and sub command, as in "27-1", and this one meets the next such
  // request.
  stage.server.faults.next(`${report.main}-${report.sub}`, { [fault]: true });
  end(player);
  // A silent server gives no sign that anything is wrong, so the client needs longer to try again
  // than after a broken connection.
  await wait(fault === "silent" ? 14 : 6);
  // The floor is read here, after the fight, so the client's tower must agree with what the server
  // holds by now.
  expect([recorded(player), seen()]).toEqual([true, name === "the soul tower" ? player.souls.floor : true]);
});
