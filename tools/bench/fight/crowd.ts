import { BattleConvert } from "../../../src/battle/manager/BattleConvert.ts";
import { IsMonster } from "../../../src/battle/rules/unitKinds.ts";
import { BBattleHelper } from "../../../src/battle/world/BBattleHelper.ts";
import { BSoliderMgr } from "../../../src/battle/world/BSoliderMgr.ts";
import { DataCache } from "../../../src/config/DataCache.ts";
import { BattlePropertyType as Property } from "../../../src/config/enums.ts";
import { MonsterType } from "../../../src/config/openEnums.ts";

/** Different ones, as in a crowded wave. */
const KINDS = 12;
const FIRST_SET = 101;
const DEATHLESS = 10n ** 12n;

/** Nobody falls, so the load stays the same. All of them have their bars, and shoot at the hero. */
export function addCrowd(count: number): void {
  const kinds = DataCache.tables.TbMonster.getDataList().filter(
    ({ monsterType }) => monsterType !== MonsterType.BOSS_MONSTER,
  );
  for (let i = 0; i < count; i++) {
    const record = BattleConvert.GetMonsterData(kinds[i % Math.min(KINDS, kinds.length)]!.id, FIRST_SET)!;
    record.propertyMap.set(Property.HP, DEATHLESS).set(Property.ATK_DISTANCE, 2000n);
    const inItPos = { x: -60 + (i % 20) * 20, y: -250 + Math.floor(i / 20) * 36 };
    BSoliderMgr.instance.CreateSolider(record, { spawnOptions: { inItPos, showHpBar: true } }, (monster) => {
      if (IsMonster(monster)) BBattleHelper.StartMonster(monster);
    });
  }
}
