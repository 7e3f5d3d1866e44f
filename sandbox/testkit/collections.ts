// For the tests of skills and partners, most of which play both twins.
import { fragmentOf } from "../features/skills/server/Collection.ts";
import { Deed, grant, item, type Player, reached } from "../server/index.ts";
import { enterGame, sent, step } from "./windows.ts";
import "../../src/battle/maps/index.ts";
import { ProxyPartner } from "../../src/features/skills/screen/PartnerWindow.ts";
import { ProxySkill } from "../../src/features/skills/screen/SkillWindow.ts";
import { models } from "../../src/game/kit.ts";
import { partnerCommands, skillCommands } from "../../src/net/commands/skills.ts";

/** `ids` are rows of one quality or of rising ones, so that a screen lists them in this order. */
export const twins = [
  {
    part: "skills",
    model: () => models.SkillModel,
    proxy: ProxySkill,
    commands: skillCommands,
    main: 11,
    ids: [201, 202, 203, 204, 205, 206, 207],
  },
  {
    part: "partners",
    model: () => models.PartnerModel,
    proxy: ProxyPartner,
    commands: partnerCommands,
    main: 12,
    ids: [3, 4, 9, 10, 2, 6, 11],
  },
] as const;

interface Holdings {
  /** Of the first of the twin's `ids`; so many are owned. */
  readonly levels?: readonly number[];
  readonly fragments?: readonly number[];
  /** The first plan, as places among the `ids`. */
  readonly plan?: readonly number[];
  readonly openSlots?: 1 | 2 | 5;
}

export async function enterWith({ part, ids }: (typeof twins)[number], holdings: Holdings): Promise<Player> {
  const { levels = [], fragments = [], plan = [], openSlots = 2 } = holdings;
  const player = await enterGame({
    role: { level: 30 },
    idle: { tollgateId: 140 },
    [part]: {
      levels: new Map(levels.map((level, index) => [ids[index], level])),
      plans: new Map([[1, { name: "", slots: plan.map((place) => ids[place]) }]]),
    },
  });
  reached(player, Deed.TOLLGATE, { 1: 101, 2: 111, 5: 129 }[openSlots]);
  grant(
    player,
    fragments.map((count, index) => item(fragmentOf(player[part].row(ids[index]!)), count)),
  );
  await step(0.5);
  sent();
  return player;
}
