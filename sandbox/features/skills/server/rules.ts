// The skill cards and the partners: two collections of one kind, their commands, and what they add to the hero.
import { UseLogicType } from "../../../../src/config/enums.ts";
import * as cmd from "../../../../src/net/commands/skills.ts";
import {
  byRows,
  Deed,
  inform,
  onDeed,
  onUseLogic,
  type Player,
  playerPart,
  propertySource,
  Reason,
  rowOf,
  serve,
  shows,
} from "../../../server/index.ts";
import { Collection, type Kind } from "./Collection.ts";

/**
 * This gives the two parts their types alone. The objects come from playerPart in the loop below,
 * under the same names.
 */
declare module "../../../server/game/Player.ts" {
  interface Player {
    readonly skills: Collection;
    readonly partners: Collection;
  }
}

const skillKind: Kind = {
  table: "GenralSkill",
  commands: cmd.skillCommands,
  strengthened: Deed.STRENGTHEN_SKILL,
  putOn: Deed.SKILL_ON,
  reason: Reason.SKILL,
  series: 1n,
};

/**
 * A different series from the skills' keeps the ids apart: for role 7 and row 12 both add 70,012,
 * but to 2^60 there and to 2^61 here. Row ids have to stay below 10,000, or they would run into
 * the next role's.
 */
const partnerKind: Kind = {
  table: "Partner",
  commands: cmd.partnerCommands,
  strengthened: Deed.STRENGTHEN_PARTNER,
  putOn: Deed.PARTNER_ON,
  reason: Reason.PARTNER,
  series: 2n,
};

/**
 * One object for all bare confirmations, so nothing may write to it.
 */
const DONE = { value: true };

// `part` is the name of the player's part and also the key of the answer to command 6.
for (const [part, kind, logic, compose, composeAll] of [
  ["skills", skillKind, UseLogicType.PLAYER_SKILL, cmd.Skill_Compose_SubCMD, cmd.Skill_ComposeOneKey_SubCMD],
  ["partners", partnerKind, UseLogicType.PARTNER, cmd.Partner_Compose_SubCMD, cmd.Partner_ComposeOneKey_SubCMD],
] as const) {
  playerPart(
    part,
    class extends Collection {
      get kind(): Kind {
        return kind;
      }
    },
  );

  // The first of a kind is the card itself, all further ones are its fragments.
  onUseLogic(logic, (player, { param }) => ({ spent: player[part].obtain(Number(param)) ? 1 : 0 }));
  // indexMax depends on the role's level and the tollgates passed, so it is looked at again after
  // these deeds. One push goes out for each slot opened since the last told: from 1 to 3, the
  // client hears of 2 and 3. Without a new slot, nothing is sent.
  onDeed((player, { deed }) => {
    if (deed === Deed.GRADE || deed === Deed.TOLLGATE) player[part].tellNewSlots();
  });

  const { commands } = kind;
  serve(commands[2], (player, { planId, name }) => {
    player[part].rename(planId, name);
    return { planId, name };
  });
  serve(commands[3], (player, { value: planId }) => {
    player[part].switchTo(planId);
    return DONE;
  });
  // The two messages name the id differently. find refuses one that the player doesn't own, before
  // put checks the slot.
  serve(commands[4], (player, asked) => {
    player[part].put(asked.index, player[part].find("skillId" in asked ? asked.skillId : asked.partnerId));
    return DONE;
  });
  serve(commands[5], (player, { value: slot }) => {
    player[part].put(slot);
    return DONE;
  });
  serve(commands[6], (player) => ({ [part]: player[part].putOnBest() }));
  serve(commands[7], (player, { value: id }) => {
    player[part].strengthen(player[part].find(id));
    return { value: id };
  });
  serve(commands[8], (player) => ({ items: player[part].strengthenAll() }));
  serve(compose, (player, { value: id }) => ({ itemMap: player[part].compose(player[part].find(id)) }));
  // Rolls as often as the fragments allow: 25 of them at a price of 10 give two rolls and leave 5.
  serve(composeAll, (player) => ({ itemMap: player[part].composeAll() }));

  // Everything owned counts here, whether or not it is in a plan.
  propertySource(({ [part]: collection }) => byRows(collection.owned.map((row) => [row, collection.levelOf(row)])));
}

/**
 * tell also notes the last open slot as told, so later pushes go on from there.
 */
const skillInfo = ({ skills }: Player) => ({
  ...skills.tell((planSkills) => ({ planSkills })),
  hasSkills: skills.owned.map((row) => skills.describe(row)),
});
const partnerInfo = ({ partners }: Player) => ({
  ...partners.tell((planPartners) => ({ planPartners })),
  hasPartners: partners.owned.map((row) => partners.describe(row)),
});

inform((player) => ({ skillInfo: skillInfo(player), partnerInfoResult: partnerInfo(player) }));
serve(cmd.Skill_SkillInfo_SubCMD, skillInfo);
serve(cmd.Partner_PartnerInfo_SubCMD, partnerInfo);

// What the current plans bring to a fight against this player.

const levelsOf = (collection: Collection) =>
  collection.fielded.map((row) => [row.id, collection.levelOf(row)] as const);

// A skill brings its effect at its own level and that effect's passives at level 1. A partner
// brings just its first passive, at the partner's level: at level 7, [a, b] gives [a, 7]. One
// without passives adds nothing.
propertySource(({ skills, partners }) => {
  const activeSkills = levelsOf(skills).map(([id, level]) => [rowOf("GenralSkill", id).skillEffectId, level] as const);
  const ofSkills = activeSkills.flatMap(([id]) =>
    rowOf("ActiveSkill", id).passiveSkills.map((own) => [own, 1] as const),
  );
  const ofPartners = levelsOf(partners).flatMap(([id, level]) =>
    rowOf("Partner", id)
      .passiveSkills.slice(0, 1)
      .map((own) => [own, level] as const),
  );
  return { activeSkills, passiveSkills: [...ofPartners, ...ofSkills] };
});

// Keyed by the row's id. Empty slots are left out, so an empty plan gives an empty map.
shows({ battle: ({ partners }) => ({ partnerMap: new Map(levelsOf(partners)) }) });
