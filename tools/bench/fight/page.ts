import "../../../sandbox/testkit/bareHero.ts";
import { BattleConvert } from "../../../src/battle/manager/BattleConvert.ts";
import { IsMonster } from "../../../src/battle/rules/unitKinds.ts";
import { BBattleHelper } from "../../../src/battle/world/BBattleHelper.ts";
import { BSoliderMgr } from "../../../src/battle/world/BSoliderMgr.ts";
import { openBrowser } from "../../../src/browser.ts";
import { DataCache } from "../../../src/config/DataCache.ts";
import { BattlePropertyType as Property } from "../../../src/config/enums.ts";
import { MonsterType } from "../../../src/config/openEnums.ts";
import { showScene } from "../../../src/debug/sample/index.ts";
import { assetManager } from "../../../src/engine/assets/AssetManager.ts";
import { director } from "../../../src/engine/core/Director.ts";
import { drawCounts } from "../../../src/engine/draw/drawCounts.ts";
import "../../../src/framework/components.ts";
import { Logger } from "../../../src/framework/log/Logger.ts";

declare function threadTime(): Promise<number>;

const MONSTERS = 200;
/** Different ones, as in a crowded wave. */
const KINDS = 12;
const FIRST_SET = 101;
const DEATHLESS = 10n ** 12n;
const FRAME = 1 / 60;
const [WARM_UP, FRAMES, PAINTED_FRAMES] = [600, 240, 40];

const pause = (): Promise<unknown> => new Promise((resolve) => setTimeout(resolve));

/** Nobody falls, so the load stays the same. All of them have their bars, and shoot at the hero. */
function addCrowd(): void {
  const kinds = DataCache.tables.TbMonster.getDataList().filter(
    ({ monsterType }) => monsterType !== MonsterType.BOSS_MONSTER,
  );
  for (let i = 0; i < MONSTERS; i++) {
    const record = BattleConvert.GetMonsterData(kinds[i % Math.min(KINDS, kinds.length)]!.id, FIRST_SET)!;
    record.propertyMap.set(Property.HP, DEATHLESS).set(Property.ATK_DISTANCE, 2000n);
    const inItPos = { x: -60 + (i % 20) * 20, y: -250 + Math.floor(i / 20) * 36 };
    BSoliderMgr.instance.CreateSolider(record, { spawnOptions: { inItPos, showHpBar: true } }, (monster) => {
      if (IsMonster(monster)) BBattleHelper.StartMonster(monster);
    });
  }
}

/** `frame` answers its time by the clock. */
async function measure(gl: WebGLRenderingContext, count: number, frame: () => number) {
  const times: number[] = [];
  const work: number[] = [];
  for (let i = 0; i < count; i++) {
    const before = await threadTime();
    times.push(frame());
    work.push((await threadTime()) - before);
    // Waits for the pixels, so that no frame pays for the one before.
    gl.readPixels(0, 0, 1, 1, gl.RGBA, gl.UNSIGNED_BYTE, new Uint8Array(4));
    await new Promise(requestAnimationFrame);
  }
  return { times, work };
}

async function run() {
  const gl = openBrowser().getContext("webgl");
  if (!gl) throw new Error("This browser has no WebGL");
  Logger.tags = 0;
  const units = BSoliderMgr.instance;
  const frame = (): number => {
    units.HeroSolider?.ResetHp();
    const start = performance.now();
    director.step(FRAME);
    return performance.now() - start;
  };

  // Every call is made, but for no triangle: an emulated chip paints with the cores and caches that the main thread needs.
  const drawElements = gl.drawElements.bind(gl);
  gl.drawElements = (mode, _count, type, offset) => drawElements(mode, 0, type, offset);
  showScene("battle");
  while (!units.HeroSolider?.isReadyGo) await pause().then(frame);
  addCrowd();
  for (let i = 0; i < WARM_UP || assetManager.loading; i++) await pause().then(frame);

  const unpainted = await measure(gl, FRAMES, frame);
  gl.drawElements = drawElements;
  const painted = await measure(gl, PAINTED_FRAMES, frame);
  const load = `${units.allSoliders.length} units with bars, numbers, shots and skills: ${drawCounts().commands} commands`;
  return { load, unpainted, painted };
}

Object.assign(globalThis, { measured: run() });
