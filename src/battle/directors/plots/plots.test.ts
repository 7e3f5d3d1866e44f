/*
 * Runs scripted plot nodes through the real battle code and judges them by game time, events,
 * expected complaints and the units left over. The first test plays one whole record that must
 * contain every track kind, with the new-guide gate open and then closed. The second starts a
 * battle and feeds its plot manager small nodes built from plain objects, to see when a node
 * counts as complete. Those nodes share one battle, so the hero made halfway is still needed by
 * the last check.
 */
import { afterEach, expect, test, vi } from "vitest";
import { Skill } from "../../../../sandbox/tables/world/battle/ids.ts";
import { Cast, PROLOGUE } from "../../../../sandbox/tables/world/battle/plots.ts";
import { held } from "../../../../sandbox/testkit/framework.ts";
import { expectComplaint, idleGame } from "../../../../sandbox/testkit/idleGame.ts";
import { nodeNamed } from "../../../../sandbox/tour/screen.ts";
import { DataCache } from "../../../config/DataCache.ts";
import { FunctionOpenEnum } from "../../../config/enums.ts";
import { fromPlain } from "../../../config/plain.ts";
import { BaseTrack, BattlePlot } from "../../../config/records/plots.ts";
import { watch } from "../../../debug/director/DirectorTrial.ts";
import { appointTrial, playTrial } from "../../../debug/director/TrialDirector.ts";
import { BattleEvent } from "../../../framework/events/BattleEvent.ts";
import { FunctionManager } from "../../../game/gate/FunctionManager.ts";
import { GuideManager } from "../../../game/guide/GuideManager.ts";
import { BattleConvert } from "../../manager/BattleConvert.ts";
import { BattleManager } from "../../manager/BattleManager.ts";
import { battleType, VideoResult } from "../../manager/battleKinds.ts";
import { battleRecord } from "../../manager/records.ts";
import { BattleSkillItemController } from "../../view/skillBar/BattleSkillItem.ts";
import { BSoliderMgr } from "../../world/BSoliderMgr.ts";

const { Plot } = battleType;
const pickups = () => held().filter((line) => /pooled.*(Jindan|Yumao|Shandian)/.test(line));

afterEach(() => vi.restoreAllMocks());

test.each([true, false])(
  "a plot of all kinds of track plays to its end (guides open: %s)",
  async (guidesOpen) => {
    const game = await idleGame({ account: "veteran" });
    const gates = FunctionManager.instance;
    // Bound before the spy goes in: the mock calls it for the other ids, and looking up
    // gates.IsOpen there would call the mock itself again.
    const isOpen = gates.IsOpen.bind(gates);
    vi.spyOn(gates, "IsOpen").mockImplementation((id, toast) =>
      id === FunctionOpenEnum.NEW_GUIDE ? guidesOpen : isOpen(id, toast),
    );
    const shown = vi.spyOn(GuideManager.instance, "onShowDialogue");
    const given = vi.spyOn(BattleSkillItemController.prototype, "setdata");
    const groups = game.heard(BattleEvent.Plot_GoupPercEvent);
    const record = BattleConvert.ConvertPlotVideo(PROLOGUE)!;
    const tracks = record.plotTollgate!.plots.flatMap((id) => DataCache.tables.TbBattlePlot.get(id)!.tracks);
    // A track kind that the record doesn't use fails here, so a new subtype needs a place in the
    // script.
    expect(new Set(tracks.map((track) => track.constructor))).toEqual(new Set(Object.values(BaseTrack.subtypes)));

    const director = appointTrial(Plot);
    watch(() => BattleManager.instance.play(Plot, record));
    expectComplaint(/已无可用剧情节点/);
    let mostPickups = 0;
    // At most 200 rounds of 0.4 s, about 80 s of waiting; a script that hangs then fails below
    // with the result still None.
    for (let round = 0; director.result === VideoResult.None && round < 200; round++) {
      await game.visitor.wait(0.4);
      mostPickups = Math.max(mostPickups, pickups().length);
      // A dialogue holds its node until it reports back, so without the tap the script would stand
      // still.
      if (nodeNamed("GuideDialogue")) await game.visitor.tap("GuideDialogue");
    }
    expect([director.result, mostPickups, pickups()]).toEqual([VideoResult.Ateam, 3, []]);
    expect(shown).toHaveBeenCalledTimes(guidesOpen ? 2 : 1);
    expect(groups).toEqual([
      [1, 2],
      [2, 2],
      [1, 1],
    ]);
    expect(director.units.allSoliders.map(({ flag }) => flag)).toEqual([Cast.HERO, Cast.COMPANION]);
    expect(given.mock.lastCall?.slice(0, 2)).toMatchObject([0, { skillId: Skill.PEPPER_FIRE }]);
  },
  60_000,
);

test("the node's clock, and tracks that can do nothing", async () => {
  const game = await idleGame();
  const director = playTrial(Plot, battleRecord(Plot), { opening: () => new Promise(() => {}) });
  const plot = director.battlePlotManager!;
  const play = (...tracks: object[]): void => {
    const node = fromPlain<BattlePlot>(BattlePlot, { id: 1, tracks }, "plot");
    node.resolve(DataCache.tables);
    plot.play(node);
  };
  const lasts = async (): Promise<number> => {
    const from = game.seconds;
    await game.until(() => plot.isComplete, 10);
    return game.seconds - from;
  };
  const hero = { $type: "TrackCreateSoliderHeroSelf", flag: 1, initActive: true };

  play();
  expect(plot.isComplete).toBe(true);

  play({ $type: "TrackWaitting", time: 3 });
  await game.wait(2.1);
  // The same flag is set twice and removed once, so the clock must stay stopped through the 5 s
  // wait. Of the 3 s, 2.1 have passed and 0.9 remain, which rounds to 1; had one removal been
  // enough, nothing would be left.
  for (const _ of [1, 2]) plot.addloadingFlag("DEFAULT");
  plot.removeLoadingFlag("DEFAULT");
  await game.wait(5);
  plot.removeLoadingFlag("DEFAULT");
  expect(await lasts()).toBeCloseTo(1, 0);

  for (const complaint of [/flag:9/, /分表错误 11/, /引导不存在/, /未处理的创建地面道具4/]) expectComplaint(complaint);
  const wave = (wave: object) => ({ $type: "TrackCreateWaveMonster", startTime: 0.2, followFlag: 1, wave });
  const lost = [
    { $type: "TrackLookAt", flag: 9 },
    { $type: "TrackGuide", guideId: 1e6 },
    { $type: "TrackCreateItem", type: 4 },
  ];
  // The hero comes first because both waves follow flag 1. The other tracks complain and still
  // count as done, so the node ends within a second.
  play(hero, wave({ spliceNum: 11 }), wave({ group: [] }), ...lost);
  expect(await lasts()).toBeLessThan(1);

  // A track of the node before neither starts nor reports.
  play({ $type: "TrackDeleteSolider", flag: 1, startTime: 0.5 });
  // This node lasts 1 s, longer than the 0.5 s after which the replaced deletion would have
  // started, so a leftover track would show as a missing hero.
  play({ $type: "TrackWaitting", time: 1 });
  expect(await lasts()).toBeGreaterThan(1);
  expect(BSoliderMgr.instance.allSoliders).toEqual([director.units.getFlag(1)]);
});
