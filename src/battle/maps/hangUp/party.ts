// What the idle battle does to the player's side: it stands, is made ready, and gets its strength back.
import { vec3 } from "../../../engine/base/math.ts";
import { BattlePosType } from "../../manager/battleKinds.ts";
import { BMapMgr } from "../../world/BMapMgr.ts";
import { BSoliderMgr } from "../../world/BSoliderMgr.ts";
import type { HUData } from "./HUData.ts";
import type { HeroField } from "./heroChanges.ts";

/** Of a bar or a shadow: the party walks. */
const ALWAYS_FOLLOWS = true;

const partners = () => BSoliderMgr.instance.ATeamSoliderPartnerDic.elements;

export const idleField = (progress: HUData): HeroField => ({
  hero: () => BSoliderMgr.instance.HeroSolider,
  partners,
  replacePartners: (records, hero) =>
    BSoliderMgr.instance.AddPartners(records, hero, true, () => preparePartners(progress, { fighting: true })),
});

/** Puts hero and partners at their places of the present wave. */
export function placeParty(progress: HUData): void {
  BSoliderMgr.instance.HeroSolider?.setPosition(progress.heroPlace);
  placePartners(progress);
}

function placePartners(progress: HUData): void {
  for (const partner of partners()) {
    const { baseProp, belong2Solider } = partner;
    const slot = BMapMgr.instance.GetBattlePos(
      progress.GetMapId(),
      baseProp.fieldIndex,
      BattlePosType.Apartner,
      belong2Solider,
    );
    partner.setPosition(vec3(slot.x + progress.targetPos, slot.y, slot.z));
  }
}

/** Before every wave. */
export function prepareHero(progress: HUData): void {
  for (const hero of BSoliderMgr.instance.ATeamSoliderHeroDic.elements) {
    hero.CantDieInHangup = true;
    // Skills that have risen a level since the last wave hit harder from now on.
    hero.RefreshSkillMap(false);
    hero.refreshPassiveSkill();
    if (!hero.isReadyGo) {
      hero.setHpbar(ALWAYS_FOLLOWS);
      hero.setUnderCircle();
      hero.setShadow(ALWAYS_FOLLOWS);
    }
    hero.startAnimatorFsm();
    hero.setPosition(progress.heroPlace);
    hero.lookRight();
    hero.Letsgo();
    hero.AutoSkill = hero.allowSkill = hero.isAutoAttack = false;
  }
}

/** Those that join a running battle fight at once. */
export function preparePartners(progress: HUData, { fighting }: { fighting: boolean }): void {
  placePartners(progress);
  for (const partner of partners()) {
    partner.setUnderCircle();
    partner.setShadow(ALWAYS_FOLLOWS);
    partner.startAnimatorFsm();
    partner.lookRight();
    partner.isAutoAttack = fighting;
  }
}

/** At the beginning of a tollgate and of its boss, each skill waits as long as the player has set for his plan. */
export function holdBackSkills(): void {
  const hero = BSoliderMgr.instance.HeroSolider;
  hero?.holdBackSkills(hero.baseProp.activeSkillDelays);
}

/** In mid-fight he keeps his maximum of HP whatever he puts on; here it follows. */
export function refillHero(): void {
  const hero = BSoliderMgr.instance.HeroSolider;
  hero?.refreshBattleProp(hero.baseProp.propertyMap);
}

/** A boss is met with full HP and all skills ready. */
export function restHero(): void {
  BSoliderMgr.instance.HeroSolider?.stopCds();
  refillHero();
}
