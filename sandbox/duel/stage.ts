// What the duel's world has in the place of a game: tables, a few prefabs, a clock, and nothing to be seen or heard.
import "../../src/engine/index.ts";
import "../../src/battle/rules/shots/index.ts";
import "../../src/battle/units/index.ts";
import "../features/battle/prefabs/shots.ts";
import "../features/battle/prefabs/units.ts";
import { copyTunables } from "../../src/battle/manager/BattleConst.ts";
import { BattleManager } from "../../src/battle/manager/BattleManager.ts";
import { BattleTimer } from "../../src/battle/manager/BattleTimer.ts";
import { battleParts } from "../../src/battle/manager/battleParts.ts";
import { cCollider } from "../../src/battle/rules/collision/cCollider.ts";
import { forgetRecordDamage } from "../../src/battle/rules/damageLog.ts";
import { DataCache } from "../../src/config/DataCache.ts";
import { fromPlain } from "../../src/config/plain.ts";
import type { Row } from "../../src/config/schema.ts";
import type { Table } from "../../src/config/Table.ts";
import { Tables, tableOf } from "../../src/config/Tables.ts";
import { type TableName, tableRecords } from "../../src/config/tableRecords.ts";
import { addGameLayer } from "../../src/debug/battle/addGameLayer.ts";
import { assetManager } from "../../src/engine/assets/AssetManager.ts";
import type { AssetSource } from "../../src/engine/assets/AssetSource.ts";
import { ManualClock, useClock } from "../../src/engine/base/clock.ts";
import { director } from "../../src/engine/core/Director.ts";
import { AudioManager } from "../../src/framework/audio/AudioManager.ts";
import { Logger } from "../../src/framework/log/Logger.ts";
import { persistNode } from "../../src/framework/persist.ts";
import { VPoolManager } from "../../src/framework/pools/VPoolManager.ts";
import { GameManager } from "../../src/framework/start/GameManager.ts";
import { vemo } from "../../src/framework/vemo.ts";
import { useHost } from "../../src/platform/Host.ts";
import { RecordingHost } from "../../src/platform/RecordingHost.ts";
import { prefabs } from "../prefabs/vocabulary/index.ts";
import "../testkit/bareHero.ts";

/** Shots and hit areas come out the same at any rate of frames. */
export const FRAME = 1 / 30;

export type WrittenRows = (name: TableName) => readonly unknown[];

/** Reads a table when it is first asked for: a fight needs few of them, and can't wait for a promise. */
class TablesOnDemand extends Tables {
  private readonly made = new Map<TableName, Table>();

  constructor(private readonly written: WrittenRows) {
    super(async () => []);
  }

  override table(name: TableName): Table {
    let table = this.made.get(name);
    if (table) return table;
    const rows = this.written(name).map((row, index) => fromPlain<Row>(tableRecords[name], row, `${name}[${index}]`));
    table = tableOf(name, rows);
    this.made.set(name, table);
    table.resolve(this);
    return table;
  }
}

export function useRows(written: WrittenRows): void {
  DataCache.tables = new TablesOnDemand(written);
}

/** The only pictures that the prefab of a unit waits for. */
const OUTLINES = "battle/debug_";

/** Figures, pictures and sounds never arrive. No rule waits for them. */
const source: AssetSource = {
  open: (_bundle, _version, done) => done(undefined),
  list: (_bundle, _folder, done) => done(undefined, []),
  load(_bundle, path, done) {
    const prefab = prefabs.get(path);
    if (prefab) done(undefined, { kind: "prefab", json: prefab.data });
    else if (path.startsWith(OUTLINES)) done(undefined, { kind: "picture", picture: { width: 1, height: 1 } });
  },
};

/** An empty field on which nothing is left of the last fight. Answers with what moves it on by a frame. */
export function freshStage(): () => void {
  const clock = new ManualClock(0);
  const step = (): void => {
    clock.advance(FRAME * 1000);
    director.step(FRAME);
  };
  Logger.tags = 0;
  useClock(clock);
  useHost(new RecordingHost());
  director.reset();
  assetManager.reset();
  assetManager.source = source;
  VPoolManager.reset();
  cCollider.inst.clear();
  forgetRecordDamage();
  assetManager.loadBundle("resources", undefined, () => {});
  step();
  vemo.audio = persistNode("Sounds").addComponent(AudioManager);
  vemo.audio.load();
  addGameLayer();
  GameManager.instance.setup();
  copyTunables(DataCache.tables.TbGlobalParam.get(0)!);
  BattleTimer.instance.Setup();
  battleParts.shots?.Setup(BattleManager.instance);
  return step;
}
