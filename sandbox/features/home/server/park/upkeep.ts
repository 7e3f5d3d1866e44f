// The own car park's name, fee and adorns, and what its shop sets going.
import { Equip_EquipBoxInfoResult_SubCMD } from "../../../../../src/net/commands/equipment.ts";
import { Home_Institute_SpeedUpAd_SubCMD, parkCommands } from "../../../../../src/net/commands/home.ts";
import {
  byRows,
  ErrorCode,
  globalParam,
  item,
  MINUTE,
  onItem,
  type Player,
  propertySource,
  push,
  Reason,
  refuse,
  rowOf,
  serve,
  take,
} from "../../../../server/index.ts";
import { RUSH, RUSH_MINUTES } from "../../rows/park.ts";
import { hurryBuilding } from "../buildings.ts";
import { defaultAdorn } from "./Park.ts";
import { accrue } from "./parking.ts";

const LONGEST_NAME = 6;
const LAST_COND = 3;

// The name is trimmed before it is measured and stored, so blanks at the ends neither count nor
// remain, and a name of blanks alone is refused.
serve(parkCommands[6], ({ park }, { value }) => {
  const name = value.trim();
  if (name === "" || name.length > LONGEST_NAME) refuse(ErrorCode.nameRefused);
  park.name = name;
  return { value: true };
});

serve(parkCommands[9], ({ park }, { open, cond, percent }) => {
  // Both ends of the interval are allowed, and cond runs from 0 to LAST_COND inclusive.
  const { low, high } = globalParam().homeParkManagementInterval;
  if (percent < low || percent > high || cond < 0 || cond > LAST_COND) refuse(ErrorCode.failed);
  park.management = { open, cond, percent };
  return { value: true };
});

/** What has been earned there so far was earned at the old bonuses. */
function beforeAdorning(player: Player): void {
  // Goes over all mounts on the player's own park, whoever parked them. It has to run before stars
  // or inUse change; afterwards accrue would count the past time at the new bonuses.
  for (const spot of player.town.parked.on(player.id)) accrue(player, spot);
}

serve(parkCommands[7], (player, { value: adornId }) => {
  const { itemId } = rowOf("HomeParkAdorn", adornId);
  // An adorn not yet owned counts as star 0, so buying and upgrading are one step: at star 2 the
  // price is in row 2 and the adorn becomes star 3. A row without a count marks the top.
  const star = player.park.stars.get(adornId) ?? 0;
  const { count } = rowOf("HomeParkAdornUpgrade", star);
  if (!itemId || !count) refuse(ErrorCode.levelMax);
  take(player, [item(itemId, count)], Reason.HOME_PARK_ADORN);
  beforeAdorning(player);
  player.park.stars.set(adornId, star + 1);
  return { star: star + 1 };
});

serve(parkCommands[8], (player, { adornId, use }) => {
  const { stars, inUse } = player.park;
  const { type } = rowOf("HomeParkAdorn", adornId);
  if (!stars.has(adornId)) refuse(ErrorCode.notOwned);
  // Only the adorn now in use can be taken off, and the default of its kind takes its place, so
  // the kind is not left empty.
  if (!use && inUse.get(type) !== adornId) refuse(ErrorCode.failed);
  beforeAdorning(player);
  const id = use ? adornId : defaultAdorn(type);
  inUse.set(type, id);
  return { id };
});

// Counts the adorns owned with their stars, whether in use or not.
propertySource(({ park }) => byRows([...park.stars].map(([id, star]) => [rowOf("HomeParkAdorn", id), star])));

onItem(RUSH, (player, { count }) => {
  const { box, institute, farm } = player;
  // The time is not shared out: each of the three that is running gets all of it. With none
  // running the item is refused, not wasted.
  const saved = count * RUSH_MINUTES * MINUTE;
  if (!box.upTime && !institute.isRunning && !farm.upgrade) refuse(ErrorCode.notOpen);
  if (box.upTime) {
    box.speedUp(saved);
    push(player, Equip_EquipBoxInfoResult_SubCMD, box.tell());
  }
  if (institute.isRunning) push(player, Home_Institute_SpeedUpAd_SubCMD, institute.speedUp(saved));
  if (farm.upgrade) hurryBuilding(player, saved);
  return { spent: count };
});
