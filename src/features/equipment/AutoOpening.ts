import { PrivilegeEnum } from "../../config/enums.ts";
import { VTimer } from "../../framework/timers/VTimer.ts";
import { spaced } from "../../game/common/goodsTexts.ts";
import { ItemTraceEnum } from "../../game/common/itemTrace.ts";
import { privilege } from "../../game/common/privileges.ts";
import { AutoOpenBoxState } from "../../game/guide/guideModels.ts";
import {
  DataCache,
  FunctionManager,
  FunctionOpenEnum,
  GameEvent,
  GeneralItemId,
  type ItemAmount,
  models,
  NumberHelper,
  PlayerHelper,
  ProxyRewards,
  TipsManager,
  texts,
  vemo,
} from "../../game/kit.ts";
import type { Gain } from "../../game/player/Backpack.ts";
import { countStillOpen } from "./autoOpenChoices.ts";
import { OwnedPieces } from "./OwnedPieces.ts";
import { type AutoOpenCondition, meetsCondition } from "./pieces.ts";

const { Opening, Pause, Stop } = AutoOpenBoxState;

const OUT_OF_CARROTS = 900000404;
const CHALLENGES_FULL = 900000518;
const ALSO_DROPPED = 900000527;

const OPEN_TIMER = "autoOpenBoxTimer";
const SELL_TIMER = "autoSellTimer";

/** Whether the arena is open, and the player can't hold any more of its challenges. */
export const hasAllChallenges = (): boolean =>
  FunctionManager.instance.IsOpen(FunctionOpenEnum.ARENA) && models.ArenaModel.isChallengePropertyCountMax();

export const maySpeedUp = (): boolean => privilege(PrivilegeEnum.BOX_SPEED_UP) > 0;

/** An operator can silence these hints by leaving their texts empty. */
export function hint(textId: number): void {
  const text = texts.get(textId);
  if (text) TipsManager.toast(text);
}

/**
 * The part of `EquipmentModel` that opens the box by itself: it opens, sells what the rule doesn't keep, and opens again.
 * A kept piece pauses it until no piece waits any more.
 */
export abstract class AutoOpening extends OwnedPieces {
  static readonly Local_Store_Box_Add_Speed_Key = "Local_Store_Box_Add_Speed_Key";

  /** Milliseconds from the last piece's going to the next opening. */
  readonly autoOpenBoxTime = 300;
  conditionData: AutoOpenCondition | null = null;
  /** What else has come out of the box since the start; the stop shows it. */
  readonly randomDropRewards = new Map<number, ItemAmount>();
  bAddSpeed = false;

  private state = Stop;

  get autoOpenState(): AutoOpenBoxState {
    return this.state;
  }
  set autoOpenState(state: AutoOpenBoxState) {
    this.state = state;
    vemo.message.dispatchEvent(GameEvent.BoxAutoStateUpdate);
  }

  /** Milliseconds for which pieces that nobody wants are shown before their sale. */
  get autoSellTime(): number {
    return this.bAddSpeed ? 700 : 1200;
  }

  override AddMessageListener(): void {
    this.RegisterMessageListener(GameEvent.OnBackpackDataAdd, this.onBackpackDataAdd);
    this.RegisterMessageListener(GameEvent.PrivilegeUpdate, () => this.setAddSpeed(null));
  }

  override Dispose(): void {
    super.Dispose();
    cancelTimers();
  }

  getAddSpeed(): boolean {
    return this.bAddSpeed;
  }
  getAddSpeedLocalStore(): boolean {
    return vemo.storage.getBool(AutoOpening.Local_Store_Box_Add_Speed_Key) && maySpeedUp();
  }
  /** With null, the stored choice holds. */
  setAddSpeed(flag: boolean | null): void {
    if (flag !== null) vemo.storage.setBool(AutoOpening.Local_Store_Box_Add_Speed_Key, flag);
    this.bAddSpeed = (flag ?? this.getAddSpeedLocalStore()) && maySpeedUp();
  }

  onAutoOpenCondition(condition: AutoOpenCondition): void {
    this.conditionData = condition;
    this.onAutoOpenBox();
  }

  onAutoOpenBox(): void {
    cancelTimers();
    const rule = this.conditionData;
    if (!rule) return;
    if (rule.challengeCoupon && hasAllChallenges()) {
      hint(CHALLENGES_FULL);
      this.onStopAutoOpenBox();
    } else if (this.tempEquipList.length > 0)
      this.pauseAtPiece(); // A gift has brought one between two openings.
    else if (this.sellList.length > 0)
      this.autoOpenState = Opening; // The sale's answer goes on with it.
    else this.onAutoOpenBoxReq(rule);
  }

  onPauseOpenBox(): void {
    this.autoOpenState = Pause;
    cancelTimers();
  }

  onStopAutoOpenBox(): void {
    this.autoOpenState = Stop;
    cancelTimers();
    ProxyRewards.Show([...this.randomDropRewards.values()]);
    this.randomDropRewards.clear();
  }

  override onCheckNextOpenBox(): void {
    // While it opens, only a gift leaves a piece here, and the next opening pauses at that.
    const isHeldUp = this.state === Pause && this.tempEquipList.length > 0;
    if (isHeldUp || this.sellList.length > 0 || this.state === Stop) return;
    cancelTimers();
    after(OPEN_TIMER, this.autoOpenBoxTime, () => this.onAutoOpenBox());
  }

  /** After a break of the connection, which may have swallowed the cycle's last request. */
  protected goOn(): void {
    const rule = this.conditionData;
    if (this.tempEquipList.length === 0) this.onCheckNextOpenBox();
    else if (this.state === Opening && rule) this.sortOut(rule);
  }

  onBackpackDataAdd(_event: string, { traceId, itemId, itemCount }: Gain): void {
    if (traceId !== ItemTraceEnum.EQUIP_OPEN_RANDOM_REWARD) return;
    const item = DataCache.tables.TbGeneralItem.get(itemId);
    if (item)
      TipsManager.toast(
        `${texts.get(ALSO_DROPPED)} ${spaced(texts.get(item.nameId))}x${NumberHelper.getNumFormat(itemCount)}`,
      );
    if (this.state === Stop) return;
    const before = BigInt(this.randomDropRewards.get(itemId)?.itemCount ?? 0);
    this.randomDropRewards.set(itemId, { itemId, itemCount: before + itemCount });
  }

  private onAutoOpenBoxReq(rule: AutoOpenCondition): void {
    this.autoOpenState = Opening;
    const onOpened = (): void => {
      // Who has stopped it meanwhile decides by hand.
      if (this.state === Stop) return;
      if (PlayerHelper.checkEnough(GeneralItemId.RADISH)) return this.sortOut(rule);
      hint(OUT_OF_CARROTS);
      vemo.message.dispatchEvent(GameEvent.EquipMeetCondition);
      this.onStopAutoOpenBox();
    };
    this.onOpenBoxReq(true, countStillOpen(rule.openCount), onOpened, () => this.onStopAutoOpenBox());
  }

  private sortOut(rule: AutoOpenCondition): void {
    const sellIds = this.tempEquipList
      .filter((piece) => !meetsCondition(piece, this.getOwnEquipByPart(piece.equipPart), rule))
      .map(({ id = 0n }) => id);
    if (sellIds.length < this.tempEquipList.length) {
      // In this order, whoever hears of the find sees only what is kept.
      this.onSellReq(sellIds);
      this.pauseAtPiece();
    } else after(SELL_TIMER, this.autoSellTime, () => this.onSellReq(sellIds));
  }

  private pauseAtPiece(): void {
    vemo.message.dispatchEvent(GameEvent.EquipMeetCondition);
    this.onPauseOpenBox();
  }
}

function after(timer: string, milliseconds: number, then: () => void): void {
  VTimer.instance.SetCd(timer, milliseconds / 1000, null, then);
}

/** Every change of state does this, so a timer that fires needn't look at the state. */
function cancelTimers(): void {
  VTimer.instance.CancelCd(OPEN_TIMER);
  VTimer.instance.CancelCd(SELL_TIMER);
}
