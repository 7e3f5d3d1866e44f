import { GenderType } from "../../../src/config/openEnums.ts";
import { HOME_SERVER, NEIGHBOUR_SERVERS } from "../game/servers.ts";
import { diceFor } from "./Dice.ts";
import { townShares, townsmanShares } from "./shares.ts";
import type { Town } from "./Town.ts";
import { DAY, MINUTE } from "./time.ts";

const COUNT = 80;
const TOP_LEVEL = 100;
/** Far from the ids of people, so that an id tells which of the two is meant. */
const FIRST_TOWNSMAN = 20_000_000_001;

export const isTownsmanId = (id: number): boolean => id >= FIRST_TOWNSMAN && id < FIRST_TOWNSMAN + COUNT;

const traits = "迷路的 打盹的 爱笑的 勇敢的 慢吞吞 圆滚滚 戴帽子的 早起的 害羞的 贪吃的 雨后的 会唱歌的".split(" ");
const beings = "橡果 蘑菇 蜗牛 松鼠 萤火虫 刺猬 蒲公英 青蛙 栗子 瓢虫 胡萝卜 猫头鹰".split(" ");

const populated = new WeakSet<Town>();

/** Makes the townsfolk, unless they are there, and gives them what they lack. */
export function populate(town: Town): void {
  if (populated.has(town)) return;
  town.change(() => {
    populated.add(town);
    town.journal.made({}, () => populated.delete(town));
    if (!town.players.all.some((player) => player.isTownsman)) moveIn(town);
    for (const townsman of town.folk) if (townsmanShares.give(townsman)) town.settle(townsman);
    townShares.give(town);
  });
}

function moveIn(town: Town): void {
  const dice = diceFor(town.seed, -1);
  const names = traits.flatMap((trait) => beings.map((being) => trait + being));
  const now = town.clock.date();
  for (const [index, name] of dice.some(names, COUNT).entries()) {
    // More of them are young, where a new hero looks for equals.
    const level = 1 + Math.round((TOP_LEVEL - 1) * (index / (COUNT - 1)) ** 1.4);
    const logoutTime = dice.chance(0.55) ? undefined : now - dice.int(5, 3 * 24 * 60) * MINUTE;
    town.players.add({
      id: FIRST_TOWNSMAN + index,
      accountId: "",
      serverId: index % 4 === 2 ? dice.pick(NEIGHBOUR_SERVERS) : HOME_SERVER,
      createTime: town.founded - (4 + Math.floor(level / 4)) * DAY,
      loginTime: (logoutTime ?? now) - dice.int(1, 120) * MINUTE,
      logoutTime,
      name,
      level,
      gender: dice.pick([GenderType.MAN, GenderType.WOMAN]),
    });
  }
}
