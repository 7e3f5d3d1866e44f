import { battleType } from "../../battle/manager/battleKinds.ts";
import { CopyMap } from "../../battle/maps/copies/CopyMap.ts";
import { showBattleOn } from "../../battle/view/panels/battleCanvas.ts";
import { BattleSkillBoxController } from "../../battle/view/skillBar/BattleSkillBox.ts";
import { BMapMgr } from "../../battle/world/BMapMgr.ts";
import { BSoliderMgr } from "../../battle/world/BSoliderMgr.ts";
import { FamilyMultiBossState, MapEnum } from "../../battle/world/mapKinds.ts";
import { DataCache } from "../../config/DataCache.ts";
import { BattleEvent } from "../../framework/events/BattleEvent.ts";
import { EventMessage } from "../../framework/events/GameEvent.ts";
import { UIController } from "../../framework/mvc/UIController.ts";
import { texts } from "../../framework/text/LocalizationManager.ts";
import { proxyOf } from "../../framework/window/proxyOf.ts";
import { type CopyPlan, CopyStandIn } from "./CopyStandIn.ts";
import { CopyTrialView } from "./CopyTrialView.ts";

/** The units stand for so long before the fight starts. */
const INTRO_SECONDS = 1;

/** Shows a fight of a copy or a boss in a running game, without a window that leads there and without the server. */
class CopyTrialController extends UIController<CopyTrialView> {
  private standIn: CopyStandIn | undefined;
  /**
   * The latest value of each figure, by the name it's shown under.
   */
  private readonly figures = new Map<string, string | number>();

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("giveUpBtn", () => this.standIn?.giveUp());
    this.tap("pickBtn", () => this.pick());
    this.hear(EventMessage.GAME_RESIZE, () => this.hostPicture());
    // Rounded up, so 2.1 seconds left read as 3, and 0 appears only when the time is up.
    this.hear(BattleEvent.COPY_BattleTimeLimitUpdate, (_event, [left]) => this.tell("time", Math.ceil(left)));
    // This event counts waves from 0, so index 0 is shown as wave 1; the next event's `cur` is
    // shown as it comes.
    this.hear(BattleEvent.COPY_WaveIndexStart, (_event, [index]) => this.tell("wave", index + 1));
    this.hear(BattleEvent.QZ_DB_WaveUpdate, (_event, { cur }) => this.tell("wave", cur));
    this.hear(BattleEvent.Family_StartLevelEvent, (_event, level) => this.tell("level", level));
    this.hear(BattleEvent.Family_Boss_HpChanged, (_event, { hp, max }) => {
      // Rounded up, so a boss with 1 of 300 left still shows 1% and not 0%.
      this.tell("boss", `${Math.ceil((100 * hp) / max)}%`);
    });
    for (const event of [BattleEvent.QZ_GuardTeam_WaveUpdate, BattleEvent.QZ_GuardTeam_ScoreUpdate])
      this.hear(event, () => this.tellGuard());
    this.hear(BattleEvent.COPY_WaveIndexEnd, () => {
      // A passive can be picked only between the waves of this one kind; elsewhere the button
      // stays hidden.
      this.view.pickBtn.node.active = BMapMgr.instance.IsMap(MapEnum.DriedBone);
    });
    this.hear(BattleEvent.COPY_BattleTimeOut, () => this.leaveLobby());
  }

  play(plan: CopyPlan): void {
    const standIn = new CopyStandIn(plan, () => this.Close());
    this.standIn = standIn;
    // Registered before `enter` lends anything, so that what was lent goes back when the window is
    // disposed of.
    this.onDispose(() => standIn.Dispose());
    standIn.enter();
    this.hostPicture();
    // Read after `enter`, which has changed the map to the plan's kind.
    const map = BMapMgr.instance.currentMap;
    if (map instanceof CopyMap) this.view.titleLabel.string = texts.get(map.data.GetMapInfo()?.nameId ?? 0);
    this.view.pickBtn.node.active = false;
    this.tellGuard();
    this.putChild("skillHost", BattleSkillBoxController, (bar) => bar.SetData(battleType.COPY1, true));
    this.SetCd("CopyTrialIntro", INTRO_SECONDS, undefined, () => standIn.start());
  }

  private hostPicture(): void {
    showBattleOn({ mapSp: this.view.mapSp, soliderSp: this.view.soliderSp });
  }

  /** The first passive that the hero lacks. */
  private pick(): void {
    const owned = BSoliderMgr.instance.HeroSolider?.baseProp.passiveSkills ?? [];
    // Without a hero nothing counts as owned and the first row is taken. If the hero owns them
    // all, 0 is sent below.
    const passive = DataCache.tables.TbPassiveSkill.getDataList().find(({ id }) => !owned.some((has) => has.id === id));
    this.view.pickBtn.node.active = false;
    this.standIn?.pick(passive?.id ?? 0);
  }

  private leaveLobby(): void {
    const data = BMapMgr.instance.GetMap(MapEnum.FamilyMultiBoss)?.FamilyMBData;
    // A timeout matters here only while the family's multi-boss waits in its lobby; in any other
    // fight, or once the battle phase is set, it's ignored.
    if (data?.GetFMBState() !== FamilyMultiBossState.Ready) return;
    this.standIn?.setPhase(FamilyMultiBossState.Battle);
    this.standIn?.start();
  }

  private tellGuard(): void {
    const maps = BMapMgr.instance;
    const data = maps.IsMap(MapEnum.GuardTeam) && maps.GetMap(MapEnum.GuardTeam)?.GuardTeamData;
    // Covers both another kind of map and a guard map without data, since `play` calls this for
    // every plan.
    if (!data) return;
    this.tell("wave", data.CurWave);
    this.tell("score", data.CurScore);
  }

  private tell(name: string, value: string | number): void {
    this.figures.set(name, value);
    // A `Map` keeps a name's first place when its value changes: "time 12, wave 2" becomes "time
    // 11, wave 2".
    this.view.stateLabel.string = [...this.figures].map((figure) => figure.join(" ")).join(", ");
  }
}

export class ProxyCopyTrial extends proxyOf({
  view: CopyTrialView,
  controller: CopyTrialController,
  prefab: "uiprefab/CopyTrialView",
  close: "destroyRelease",
}) {}
