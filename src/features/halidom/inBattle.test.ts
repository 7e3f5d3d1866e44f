import { expect, test } from "vitest";
import { wholeGame } from "../../../sandbox/testkit/wholeGame.ts";
import { BSoliderMgr } from "../../battle/world/BSoliderMgr.ts";
import { BattlePropertyType as Property } from "../../config/enums.ts";
import { models } from "../../game/kit.ts";

/** What lies on top of the critical damage that the server has told; nothing while the hero is off the field. */
function lentCritDamage(): number | undefined {
  const hero = BSoliderMgr.instance.HeroSolider;
  const own = Number(models.LoginModel.basicPropertyMap.get(Property.LAST_ATK_CRIT_DAMAGE) ?? 0);
  return hero?.isReadyGo ? hero.currentProperty(Property.LAST_ATK_CRIT_DAMAGE) - own : undefined;
}

test("a relic's passive works in the fight, and goes with its plan", async () => {
  const { tap, wait, until } = await wholeGame({ battle: true, way: ["menuBtnItemBox", "halidom", "planBtn"] });
  await until(lentCritDamage);
  const withRelic = lentCritDamage()!;
  await tap("optionBtn[1]");
  await wait(0.5);
  await tap("usePlanButton");
  await until(() => (lentCritDamage() ?? withRelic) !== withRelic, 60);
  await wait(1);
  // The veteran's moonlit bell, at level 5.
  expect(withRelic - lentCritDamage()!).toBe(900 + 30 * 5);
});
