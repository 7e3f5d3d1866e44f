/*
 * Draws one farm land and answers the taps on it. Each redraw goes through updateView, which takes
 * the land's record from the model, derives a state from it and the clock, hides what depends on
 * the state and then shows the branch that fits. The timers and effects that a drawing starts end
 * in another updateView, so a crop goes from sprout to growth to ripeness without word from the
 * server. A counter of drawings keeps a delayed step of an older drawing from touching a newer
 * one. The land id has to be given through initData before events can find their land.
 */
import {
  Button,
  Color,
  DataCache,
  DateHelper,
  GameEvent,
  Label,
  models,
  Node,
  ProgressBar,
  ResHelper,
  Sprite,
  say,
  TipsManager,
  UIController,
  vemo,
  viewOf,
} from "../../../game/kit.ts";
import type { HomeFarmLandInfoDto as Land } from "../../../net/messages/index.ts";
import { buffBonus } from "../shared/buff.ts";
import { ProxyHomeFarmCropDetail } from "./HomeFarmCropDetailWindow.ts";
import { ProxyHomeFarmVegetealDetail } from "./HomeFarmVegetealDetailWindow.ts";
import {
  cropOf,
  growRemaining,
  growTime,
  hasThief,
  ripeAt,
  type Span,
  FarmLandState as State,
  theftSpan,
  wasStolen,
} from "./lands.ts";
import { ProxyHomeFarmUseSeed } from "./pickers.ts";
import { showSpan } from "./showSpan.ts";

/** From the planting: the seed falls if the land is drawn within the first, and the sprout stands until the second. */
const [SOWING_MS, SPROUT_MS] = [1000, 5000];
/**
 * The sprout's bar spans the last 3000 of its 5000 ms, so it counts from 2000 ms after the
 * planting.
 */
const SPROUT_BAR_MS = 3000;
/**
 * The pause before a delayed step, in seconds because scheduleOnce takes it, unlike the constants
 * above.
 */
const BEAT_SECONDS = 0.5;
const EFFECT = "effect/ui_eff_HomeFarm_";

const growing = { color: Color.hex("#acff0d"), fill: "bar_2" };
const work = {
  sprout: { ...growing, words: "发芽中" },
  grow: { ...growing, words: "生长中" },
  reap: { color: Color.hex("#fff936"), fill: "bar_3", words: "采摘中" },
};

export class HomeFarmLandItem extends viewOf("HomeFarmLandItem", {
  bgBtn: Button,
  cropsSprite: Sprite,
  lockNode: Node,
  matureEffNode: Node,
  sproutEffNode: Node,
  qipaoBg: Node,
  operateSprite: Sprite,
  qipaoReceiveBg: Node,
  receiveCountLabel: Label,
  progressBg: Node,
  clockEffBg: Node,
  progressBar: ProgressBar,
  barSprite: Sprite,
  progressLabel: Label,
  descLabel: Label,
  point1: Sprite,
  point2: Sprite,
  point3: Sprite,
  vegetealNode: Button,
  vegetealEffBg: Node,
  vegetealProgressBar: ProgressBar,
  vegetealTimeLabel: Label,
  reapEffBg: Node,
}) {}

/** One land of the shown farm. Its state follows from its record and the clock. */
export class HomeFarmLandItemController extends UIController<HomeFarmLandItem> {
  static override readonly View = HomeFarmLandItem;
  private readonly model = models.HomeFarmModel;
  private landId = 0;
  private land: Land = {};
  private state = State.lock;
  /** If the next drawing finds the crop ripe, it has only just become so. */
  private wantsMatureEffect = false;
  /**
   * True while the ripening effect stands in for the crop. A tap on the ripe land then does
   * nothing, and the next drawing clears it.
   */
  private isRipening = false;
  /**
   * Goes up by one with each updateView. Delayed steps remember its value to know which drawing
   * they belong to.
   */
  private drawings = 0;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("bgBtn", "onBgBtnHandler");
    // The record is read when the window opens, so it is the one of the latest drawing and not the
    // one known at registration.
    this.tap("vegetealNode", () => ProxyHomeFarmVegetealDetail.Open((detail) => detail.initData(this.land)));
    for (const event of [
      GameEvent.HomeFarmUpdateLandInfo,
      GameEvent.HomeFarmReceiveSuccess,
      GameEvent.HomeFarmReapComplete,
    ]) {
      // These events carry a land id, and a land redraws itself only for its own.
      this.hear(event, (_event, landId) => landId === this.landId && this.updateView());
    }
    // The flag goes up before the new record is there. The next drawing plays the ripening if the
    // crop turns out ripe, and lowers the flag in either case. Until then taps on the land are
    // ignored.
    this.hear(GameEvent.HomeFarmFertilizeBack, (_event, landId) => {
      if (landId !== this.landId || this.model.visited) return;
      this.wantsMatureEffect = true;
      this.putEffect(this.node, `${EFFECT}05`, { loop: false });
    });
    // A changed buff alters the number in the harvest bubble, so that alone is drawn again, and
    // only where a harvest waits.
    this.hear(GameEvent.HomeFarmAddBuffUpdate, () => this.state === State.canReceive && this.showHarvest());
  }

  initData(landId: number): void {
    this.landId = landId;
    this.updateView();
  }

  /**
   * The order of the cases matters. Growing and reaping lands open the details on any farm, and on
   * a visited one a ripe crop that has not been stolen from does so too, while the rest stay
   * silent. On the own farm the last three cases all deal with a ripe land: it must have finished
   * its ripening effect and be free of a thief before it can be reaped.
   */
  onBgBtnHandler(): void {
    // The fertilizer is still being strewn.
    if (this.wantsMatureEffect) return;
    const { model, landId, land, state } = this;
    const showDetail = (): void => ProxyHomeFarmCropDetail.Open((detail) => detail.initData(landId, state));
    const sound = (name: string) => (): void => void vemo.audio.playOneShoot(`audio/sound/sound_${name}`);
    if (state === State.grow || state === State.reap) showDetail();
    else if (model.visited) {
      if (state === State.mature && !wasStolen(land)) showDetail();
    } else if (state === State.lock)
      TipsManager.toast(say("农场达到%s级解锁", DataCache.tables.TbHomeFarmLand.get(landId)?.unlockLevel ?? 0));
    else if (state === State.empty) ProxyHomeFarmUseSeed.Open((picker) => picker.initData(landId));
    else if (state === State.sprout) TipsManager.toast(say("还未发芽"));
    else if (state === State.canReceive) model.homeFarmReceiveReq(landId, sound("compound"));
    else if (this.isRipening) return;
    else if (hasThief(land)) TipsManager.toast(say("目标正在被偷取,不可收割"));
    else model.homeFarmReapReq(landId, sound("Picking"));
  }

  /**
   * The branches only switch on what they need, so everything is hidden first. showThief follows
   * them because it takes away the bubble that a branch may have shown. The flag for the ripening
   * is lowered last, since showMature still reads it.
   */
  private updateView(): void {
    const { view } = this;
    const record = this.model.shownLand(this.landId);
    // From here on, steps that wait from earlier drawings are void.
    this.drawings++;
    this.isRipening = false;
    // Stored before stateOf is called, because the age is read from this field and not from the
    // argument. A land without a record counts as locked.
    this.land = record ?? {};
    this.state = record ? this.stateOf(record) : State.lock;
    view.lockNode.active = !record;
    view.qipaoBg.active = view.qipaoReceiveBg.active = view.progressBg.active = view.cropsSprite.node.active = false;
    this.showCountdown("progressLabel", null);
    this.putEffect("reapEffBg", this.state === State.reap && `${EFFECT}07`);
    if (this.state === State.empty) this.showBubble("operate2");
    else if (this.state === State.sprout) this.showSprout();
    else if (this.state === State.grow) this.showGrowth();
    else if (this.state === State.mature) this.showMature();
    else if (this.state === State.canReceive) this.showHarvest();
    else if (this.state === State.reap) this.showReaping();
    this.showThief();
    this.wantsMatureEffect = false;
  }

  /**
   * The first match wins, so a reaped crop is not asked about its growth. Sprouting and reaping
   * exist on the own farm alone: a crop planted 3000 ms ago, with growing time left, is a sprout
   * to its owner and a growing crop to a visitor. A visitor also sees a reaped land as ready to
   * collect at once, because reapEnds holds the player's own lands.
   */
  private stateOf(land: Land): State {
    const isOwn = !this.model.visited;
    if (!land.cropId) return State.empty;
    if (land.reaped) return isOwn && this.model.reapEnds.has(this.landId) ? State.reap : State.canReceive;
    if (growRemaining(land) <= 0) return State.mature;
    return isOwn && this.age < SPROUT_MS ? State.sprout : State.grow;
  }

  /**
   * In milliseconds. A missing planting time counts as 0, which makes the age huge and so skips
   * the sprout.
   */
  private get age(): number {
    return DateHelper.getTime() - Number(this.land.plantBeginTime ?? 0n);
  }

  private showSprout(): void {
    const { view, land } = this;
    this.showCrop(1);
    // The bar is full 5000 ms after the planting. Unfolding begins half a second later, at 5500
    // ms, and gives way to the growing crop half a second after that.
    this.showWork("sprout", { end: Number(land.plantBeginTime ?? 0n) + SPROUT_MS, length: SPROUT_BAR_MS }, () =>
      this.afterBeat(() => this.unfold()),
    );
    // A land drawn later than this, say 2000 ms after the planting, shows the standing sprout
    // without the falling seed.
    if (this.age >= SOWING_MS) return;
    const showGrowing = (shown: boolean): void => {
      view.cropsSprite.node.active = view.progressBg.active = shown;
      this.showBubble(!shown && "operate2");
    };
    showGrowing(false);
    // Crop and bar return when the seed effect ends, unless a newer drawing has decided about
    // these nodes in the meantime.
    this.putEffect("sproutEffNode", `${EFFECT}01`, { loop: false, onEnd: this.unlessRedrawn(() => showGrowing(true)) });
  }

  /** The sprout shows what it is going to be. */
  private unfold(): void {
    const { cropId = 0 } = this.land;
    this.view.progressBg.active = false;
    // The redraw at the end of this finds an age above 5000 ms and therefore a growing or ripe
    // land, which is what ends the sprout.
    this.transform("sproutEffNode", `02_${cropId}`);
    vemo.message.dispatchEvent(GameEvent.HomeFarmPlaySproutDescEff, cropId);
  }

  private showGrowth(): void {
    this.showCrop(2);
    // At the end of the span the flag is raised before the redraw, so the own land plays its
    // ripening. On a visited farm showMature does not look at the flag, and the farm is asked for
    // again.
    this.showWork("grow", { end: ripeAt(this.land), length: growTime(this.land) }, () => {
      if (this.model.visited) this.model.reloadShownFarm();
      this.wantsMatureEffect = true;
      this.updateView();
    });
  }

  /**
   * The ripening plays once. Its effect ends in a new drawing, which finds the flag lowered and
   * shows the reaping bubble instead; with the flag still up it would start over and over.
   */
  private showMature(): void {
    this.showCrop(4);
    if (this.model.visited) this.showBubble(!wasStolen(this.land) && "operate1");
    else if (!this.wantsMatureEffect) this.showBubble("operate3");
    else {
      this.isRipening = true;
      this.transform("matureEffNode", `06_${this.land.cropId}`);
    }
  }

  private showReaping(): void {
    this.showCrop(4);
    // No step is given for the end, because the model announces HomeFarmReapComplete after it has
    // dropped the land from reapEnds, and that event brings the redraw.
    this.showWork("reap", { end: this.model.reapEnds.get(this.landId) ?? 0, length: this.model.reapTime * 1000 });
  }

  /**
   * The bonus is applied before rounding down. With 7 reaped, a transform of 3 and a bonus of 0.1
   * the result is 21 × 1.1 = 23.1, shown as x23.
   */
  private showHarvest(): void {
    const vegetables = (this.land.reapYield ?? 0) * (cropOf(this.land)?.yieldTransform ?? 0);
    this.view.qipaoReceiveBg.active = true;
    this.view.receiveCountLabel.string = `x${Math.floor(vegetables * (1 + buffBonus(this.model.homeFarmInfo?.addStatus)))}`;
  }

  private showThief(): void {
    const { view, land, model } = this;
    const isRobbed = hasThief(land);
    view.vegetealNode.node.active = isRobbed;
    if (isRobbed) view.qipaoBg.active = false;
    this.putEffect("vegetealEffBg", isRobbed && `${EFFECT}08`);
    showSpan(
      this,
      view.vegetealTimeLabel,
      view.vegetealProgressBar,
      isRobbed ? theftSpan(land, land.vegetealInfo?.beginTime) : undefined,
      () => {
        vemo.audio.playOneShoot("audio/sound/sound_dade");
        // On a visited farm the theft may be the player's own, and those are listed in the own
        // extra info, so that is asked for as well as the shown farm.
        if (model.visited) model.homeFarmExtraInfo();
        model.reloadShownFarm();
      },
    );
  }

  /**
   * Stage 1 is the sprout, 2 the growing crop, and 4 the ripe one, which also stays while it is
   * being reaped. The number ends the picture's name, as in "name_2".
   */
  private showCrop(stage: 1 | 2 | 4): void {
    const crop = cropOf(this.land);
    this.view.cropsSprite.node.active = true;
    this.setPicture("cropsSprite", crop && ResHelper.getHomeFarmImagePath(`${crop.resource}_${stage}`));
  }

  private showBubble(icon: string | false): void {
    this.view.qipaoBg.active = !!icon;
    if (icon) this.setPicture("operateSprite", ResHelper.getHomeFarmAtlasPath(icon));
  }

  private showWork(kind: keyof typeof work, span: Span, onEnd?: () => void): void {
    const { view } = this;
    const { color, fill, words } = work[kind];
    view.progressBg.active = true;
    view.descLabel.string = say(words);
    view.descLabel.color = color;
    this.setPicture("barSprite", `uiatlas/atlas_common/${fill}`);
    this.putEffect("clockEffBg", `${EFFECT}04`);
    for (const [index, dot] of [view.point1, view.point2, view.point3].entries()) {
      dot.color = color;
      // A round lasts wait + 0.6 + (0.9 − wait) = 1.5 seconds for all three dots, so they keep
      // their distance of 0.3 seconds however often it repeats. The second dot waits 0.3, shrinks
      // until 0.9 and rests until 1.5.
      const wait = index * 0.3;
      this.animate(dot.node)
        .delay(wait)
        .to(0, { scale: { x: 1, y: 1, z: 1 } })
        .to(0.6, { scale: { x: 0, y: 0, z: 1 } })
        .delay(0.9 - wait)
        .union()
        .repeatForever()
        .start();
    }
    showSpan(this, view.progressLabel, view.progressBar, span, onEnd);
  }

  /** An effect stands in for the crop, which comes back in its next shape. */
  private transform(host: "sproutEffNode" | "matureEffNode", effect: string): void {
    this.view.cropsSprite.node.active = false;
    this.putEffect(host, EFFECT + effect, { loop: false });
    this.afterBeat(() => this.updateView());
  }

  private afterBeat(step: () => void): void {
    this.scheduleOnce(this.unlessRedrawn(step), BEAT_SECONDS);
  }

  /** A push or a visit may draw the land anew while one of its steps waits. */
  private unlessRedrawn(step: () => void): () => void {
    // Taken now and compared when the step is due: a step made during drawing 7 does nothing once
    // drawing 8 has begun.
    const { drawings } = this;
    return () => drawings === this.drawings && step();
  }
}
