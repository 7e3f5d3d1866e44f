/*
 * Keeps the missions that belong to a type of copy: it tells how far their counters are, pays
 * those that are due and pushes news when a deed moves a counter. The list, the claim and the push
 * share the same counters. What was claimed is kept as the last mission id per counter.
 */
import type { CopyTypeEnum as Copy } from "../../../../src/config/openEnums.ts";
import { copyCommands } from "../../../../src/net/commands/copies.ts";
import { Deed, grant, onDeed, type Player, push, Reason, refuse, rowsOf, serve } from "../../../server/index.ts";
import { MissionError } from "../../missions/progress.ts";

const missionsOf = (type: Copy) => rowsOf("CopyMission").filter((mission) => mission.type === type);

/**
 * A mission finds its counter by logicId; one that names neither of these two counts as 0.
 */
const countersOf = ({ copies, deeds }: Player, type: Copy) =>
  new Map([
    [Deed.COPY, copies.levelIn(type)],
    [Deed.COPY_TIMES_TOTAL, deeds.total(Deed.COPY_TIMES, type)],
  ]);

const stateOf = (player: Player, type: Copy) => ({
  type,
  logicNum: countersOf(player, type),
  receiveMIdMap: player.copies.claimedMissions.get(type),
});

serve(copyCommands[25], (player, { values }) => ({ resultList: values.map((type) => stateOf(player, type)) }));

serve(copyCommands[26], (player, { value: type }) => {
  const counters = countersOf(player, type);
  const claimed = new Map(player.copies.claimedMissions.get(type));
  // One claim pays all that is due. With id 3 claimed and the counter at 10, missions 4 (limit 5)
  // and 5 (limit 10) are paid, while 6 (limit 15) waits.
  const due = missionsOf(type).filter(
    ({ id, logicId, logicParamLimit }) =>
      id > (claimed.get(logicId) ?? 0) && (counters.get(logicId) ?? 0) >= logicParamLimit,
  );
  if (due.length === 0) refuse(MissionError.missionNotDone);
  // The last id written for a counter stays, so the table has to list a counter's missions by
  // rising id.
  for (const { id, logicId } of due) claimed.set(logicId, id);
  player.copies.claimedMissions.set(type, claimed);
  grant(
    player,
    due.flatMap(({ rewardDatas }) => rewardDatas),
    Reason.COPY_MISSION_GET,
  );
  return stateOf(player, type);
});

// The client learns the type from a mission that the push names.
onDeed((player, { deed, of: type }) => {
  if (!type || (deed !== Deed.COPY && deed !== Deed.COPY_TIMES)) return;
  const [first] = missionsOf(type);
  if (!first) return;
  const itemMap = new Map([[first.id, { missionId: first.id }]]);
  push(player, copyCommands[52], { logicNum: countersOf(player, type), itemMapDto: { itemMap } });
});
