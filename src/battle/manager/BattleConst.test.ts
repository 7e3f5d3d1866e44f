/*
 * Checks how the battle's shared constants take values from the global parameters, and how the
 * speed and the auto-skill switch announce their changes. All tests work on the one `BattleConst`
 * object, so the role's state is forgotten before each; copied tunables stay as they are.
 */
import { beforeEach, expect, onTestFinished, test } from "vitest";
import { startFramework } from "../../../sandbox/testkit/framework.ts";
import { fromPlain } from "../../config/plain.ts";
import { GlobalParam } from "../../config/records/global.ts";
import { BattleEvent } from "../../framework/events/BattleEvent.ts";
import { MessageEventData } from "../../framework/events/EventDispatcher.ts";
import { forgetRole } from "../../framework/models/atLogout.ts";
import { vemo } from "../../framework/vemo.ts";
import { BattleConst, copyTunables } from "./BattleConst.ts";

beforeEach(() => {
  startFramework();
  forgetRole();
});

/**
 * `note` runs while the event is being dispatched, so it can catch state that changes right
 * afterwards.
 */
function hear(event: string, note: (data: unknown) => unknown = (data) => data): unknown[] {
  const heard: unknown[] = [];
  const events = new MessageEventData();
  events.on(event, (_event, data) => heard.push(note(data)));
  onTestFinished(() => events.clear());
  return heard;
}

test("the global parameters overwrite the tunables, also those of odd names", () => {
  const row = { HITFLYDISTANCE: 7, HANDATKHURTFACTOR: 3, COPY4NPCID: 9, BATTLESHOUTRANDOMINV: { x: 3, y: 8 } };
  copyTunables(fromPlain(GlobalParam, { ...row, NEWBIEPLOTBATTLEENABLE: true }, "row"));
  // `BULLET_FLYSPEED` drops from 1000 to 0 because the row leaves its field out;
  // `WALL_STOPDIS_OFFSET` is no tunable and keeps its 30.
  expect(BattleConst).toMatchObject({
    HIT_FLY_DISDACE: 7,
    Hand_ATK_HURTFACTOR: 3,
    COPY4_NPCID: 9,
    BATTLE_SHOUT_RANDOM_INV_Min: 3,
    BATTLE_SHOUT_RANDOM_INV_Max: 8,
    NEWBIE_PLOTBATTLE_ENABLE: true,
    BULLET_FLYSPEED: 0,
    WALL_STOPDIS_OFFSET: 30,
  });
});

test("a change of speed is told before it is stored, and an equal speed isn't told", () => {
  const heard = hear(BattleEvent.Battle_Speed_Changed, (speed) => [speed, BattleConst.BATTLE_SPEED]);
  // The speed starts at 1, so of 1, 2, 2 only the first 2 is a change.
  for (const speed of [1, 2, 2]) BattleConst.BATTLE_SPEED = speed;
  expect([heard, BattleConst.BATTLE_SPEED]).toEqual([[[2, 1]], 2]);
});

test("each role has its own auto-skill switch, which is on at first", () => {
  const heard = hear(BattleEvent.SoliderAutoSkillEvent);
  const logIn = (role: string): boolean => {
    forgetRole();
    vemo.storage.setUser(role);
    return BattleConst.LONGBATTLE_AUTOSKILL;
  };
  // This first read stores the default and announces it, which is the `true` heard below; setting
  // `true` again is silent.
  expect(logIn("one")).toBe(true);
  BattleConst.LONGBATTLE_AUTOSKILL = true;
  BattleConst.LONGBATTLE_AUTOSKILL = false;
  expect(heard).toEqual([true, false]);
  expect([logIn("other"), logIn("one")]).toEqual([true, false]);
});
