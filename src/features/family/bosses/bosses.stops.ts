/*
 * Registers the stops of a tour through the windows and fights of both family bosses. Each stop
 * has a name and a way, a list of taps, pauses and waits that leads there; an optional player
 * function first puts the player or the server's round into the state wanted. Ways are built from
 * shared beginnings, so a renamed button needs changing in one place.
 */
import { crowdInto, skipTo } from "../../../../sandbox/features/family/raidFixtures.ts";
import { GRACE } from "../../../../sandbox/features/family/server/multiBoss.ts";
import { pause, type Step, stop } from "../../../../sandbox/tour/stop.ts";

const LONGEST_FIGHT = 90;
/**
 * The name is fixed when the stop is declared, while the visit is handed in when its way is
 * walked.
 */
const until =
  (name: string): Step =>
  (visit) =>
    visit.until(name);
const toHunt = ["menuBtnItemFamily", "Funtion6"];
const toRaid = ["menuBtnItemFamily", "Funtion5"];
const withAssistant = [...toHunt, "addBtn", "contentNode"];

stop("FamilySingleBossView", { way: toHunt });
stop("FamilySingleBossView with an assistant", {
  // One of the three tries is spent, so the recovery needs a moment from which it counts.
  player: ({ hunt, clock }) => Object.assign(hunt, { tries: 2, startRecover: clock.date() }),
  way: withAssistant,
});
stop("FamilySingleBossAssistView", { way: [...toHunt, "addBtn"] });
stop("FamilySingleBossBoxView", {
  player: ({ hunt }) => hunt.boxesTaken.set(2, 4),
  way: [...toHunt, "FamilySingleBossView/boxBtn"],
});
stop("FamilySingleBossRankView", { way: [...toHunt, "rankBtn"] });
// With an assistant chosen the fight starts at once; alone, sureButton would have to be tapped as
// well.
stop("CopyMainView family boss", { battle: true, way: [...withAssistant, "challengeButton", pause(3.5)] });
stop("CopyFamilySingleBossRewardView", {
  battle: true,
  way: [
    ...withAssistant,
    "challengeButton",
    (visit) => visit.until("CopyFamilySingleBossRewardView", LONGEST_FIGHT),
    pause(0.6),
  ],
});

stop("FamilyMultiBossView", { way: toRaid });
stop("FamilyMultiBossView gathering", { player: (player, server) => skipTo("READY", player, server), way: toRaid });
stop("FamilyMultiBossRewardView", { way: [...toRaid, "FamilyMultiBossView/boxBtn"] });
stop("FamilyMultiBossRankView", { way: [...toRaid, "rankBtn"] });
stop("FamilyMultiBossRankView empty", { player: ({ town }) => town.raids.last.clear(), way: [...toRaid, "rankBtn"] });
stop("CopyMainView family lobby", {
  battle: true,
  // People stand where they like.
  allow: [/nameLabel .* overlaps/],
  player(player, server) {
    skipTo("READY", player, server);
    crowdInto(player, 10);
  },
  way: [...toRaid, "enterButton", pause(7), until("jiantouNode"), pause(1.5)],
});
stop("CopyMainView family raid", {
  battle: true,
  player: (player, server) => skipTo("OPEN", player, server),
  way: [...toRaid, "enterButton", pause(8)],
});
stop("FamilyMultiBossResultView", {
  battle: true,
  player: (player, server) => skipTo("OPEN", player, server),
  way: [
    ...toRaid,
    "enterButton",
    pause(8),
    ({ player, server }) => {
      // The round ends only after the eight seconds, when the player is already fighting;
      // otherwise there would be no fight to report.
      skipTo("END", player, server);
    },
    // The fight ends with the round, and is reported before anybody is paid.
    pause(2),
    ({ server }) => server.skip(GRACE),
    pause(0.6),
  ],
});
