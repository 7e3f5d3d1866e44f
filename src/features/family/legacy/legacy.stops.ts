import { crowdInto, skipTo } from "../../../../sandbox/features/family/raidFixtures.ts";
import { familyOf, membersOf } from "../../../../sandbox/features/family/server/families.ts";
import { inMidFight, openLegacyFamilyBoss, openLegacyFamilyRaid } from "../../../../sandbox/tour/legacyCopies.ts";
import { pause, type Step, stop } from "../../../../sandbox/tour/stop.ts";
import { BattleManager } from "../../../battle/manager/BattleManager.ts";
import { CopyTagEnum as Tag } from "../../../config/openEnums.ts";
import { models } from "../../../game/kit.ts";

/** The number of helpers is logged in red, and so is each hit on a boss that has no level left. */
const allow = [/位助手/, /已无下一关|被禁止扣血死亡/];
const firstHit: Step = ({ until }) =>
  until(() => BattleManager.instance.soliderMgr?.monsters.elements[0]?.totalInjureDamage);
/** The login asks after the raid itself, and the gate refuses the same request right after it. */
const known: Step = async ({ until, wait }) => {
  await until(() => models.FamilyMultiBossModel.familyBossData.infoResult);
  await wait(0.3);
};
const withAssistant: Step = ({ player }) => {
  const free = membersOf(player.town, familyOf(player)).find((one) => one.isTownsman && one.hunt.assistsGiven === 0);
  openLegacyFamilyBoss(BigInt(free!.id));
};

stop("CopyBattleView family boss", { allow, battle: true, way: [withAssistant, firstHit, inMidFight] });
stop("CopyBattleView family lobby", {
  // People stand where they like.
  allow: [/nameLabel .* overlaps/],
  battle: true,
  player(player, server) {
    skipTo("READY", player, server);
    crowdInto(player, 6);
  },
  way: [known, () => openLegacyFamilyRaid(Tag.FAMILY_MUlTI_BOSS_READY), ({ until }) => until("jiantouNode"), pause(2)],
});
stop("CopyBattleView family raid", {
  allow,
  battle: true,
  player(player, server) {
    skipTo("OPEN", player, server);
    crowdInto(player, 3);
  },
  way: [known, () => openLegacyFamilyRaid(Tag.FAMILY_MUlTI_BOSS_BATTLE), firstHit, inMidFight],
});
