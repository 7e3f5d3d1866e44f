// What every picture of a parked mount shows: its clock, its defender's health, its protection and its income.
import { HomeParkAdornEffectEnum as Effect } from "../../../../config/openEnums.ts";
import type { BaseView, BoundFields } from "../../../../framework/mvc/viewOf.ts";
import {
  Button,
  Countdown,
  DataCache,
  DateHelper,
  globalParam,
  Label,
  models,
  ProgressBar,
  say,
  type UIController,
} from "../../../../game/kit.ts";
import { HOUR_MS } from "../parkRules.ts";

type Showing<F extends Record<string, typeof Label | typeof ProgressBar | typeof Button>> = BaseView & BoundFields<F>;

/**
 * Counts the time since the mount was parked, up to the limit at which it stops earning. `onTick` gets the whole minutes,
 * at once and then every second. Without a beginning the clock stops.
 */
export function showParkedTime(
  owner: Pick<UIController<Showing<{ timeLabel: typeof Label }>>, "view" | "belongings">,
  beginTime: bigint | undefined,
  onTick?: (minutes: number) => void,
): void {
  const clock = owner.belongings.once(
    "parked time",
    () => new Countdown("ParkedTime"),
    (made) => made.stop(),
  );
  if (beginTime === undefined) return clock.stop();
  const limit = globalParam().homeParkRewardLimit * HOUR_MS;
  const show = (secondsLeft: number): void => {
    const seconds = Math.max(0, limit / 1000 - secondsLeft);
    owner.view.timeLabel.string = DateHelper.secondsFormatHoursOrMinutes(seconds);
    onTick?.(Math.floor(seconds / 60));
  };
  clock.start(Number(beginTime) + limit, { round: Math.ceil, onTick: show, onOver: () => show(0) });
}

export const healthFields = { progressBar: ProgressBar, progressLabel: Label } as const;

export function showHealth(
  view: Showing<typeof healthFields>,
  { hp = 0n, maxHp = 0n }: { hp?: bigint; maxHp?: bigint },
): void {
  const percent = maxHp > 0n ? Math.round((Number(hp) * 100) / Number(maxHp)) : 0;
  view.progressBar.progress = percent / 100;
  view.progressLabel.string = `${percent}%`;
}

export const protectionFields = { protectBuffBtn: Button, expTipsBg: Button, expTipsLabel: Label } as const;

/** An adorn of the mount's owner may make the protection longer than usual. */
export function showProtection(view: Showing<typeof protectionFields>, minutesParked: number, ownMinutes = 0): void {
  const protection = Math.max(globalParam().homeParkProtect, ownMinutes);
  view.protectBuffBtn.node.active = minutesParked < protection;
  view.expTipsLabel.string = say("%s分钟", protection);
}

/** In the order of a mount's `parkReward`. */
const YIELDS = [Effect.PARK_COIN, Effect.PARK_REFIT_POINT] as const;
type Yield = (typeof YIELDS)[number];

export const plainRate = (mountId: number, kind: Yield): number =>
  Number(DataCache.tables.TbMount.get(mountId)?.parkReward[YIELDS.indexOf(kind)]?.item.itemCount ?? 0);

/** With the bonus of the viewed car park. Divided last, so that 3.3 gets no tail. */
export function income(mountId: number, kind: Yield, minutes = 1): number {
  const bonus = models.HomeParkModel.getParkAddInfo().get(kind) ?? 0;
  return (plainRate(mountId, kind) * minutes * (10_000 + bonus)) / 10_000;
}
