import type { BaseView, BoundFields } from "../../../framework/mvc/viewOf.ts";
import { Button, DataCache, DateHelper, Label, Node, texts, type UIController } from "../../../game/kit.ts";

/** A bonus on what the farm or the mine yields, for so long and so many times. */
export interface HomeBuff {
  readonly count?: number;
  readonly limit?: number;
  readonly beginTime?: bigint;
  readonly durationMills?: bigint;
  /** In ten-thousandths. */
  readonly addRatio?: number;
}
type Maybe = HomeBuff | undefined;

const endOf = ({ beginTime = 0n, durationMills = 0n }: HomeBuff): number => Number(beginTime + durationMills);

export const buffRemainCount = (buff: Maybe): number => Math.max(0, (buff?.limit ?? 0) - (buff?.count ?? 0));
/** In milliseconds; negative when it is over. */
export const buffRemainTime = (buff: Maybe): number => (buff ? endOf(buff) - DateHelper.getTime() : 0);
const isBuffInForce = (buff: Maybe): boolean => buffRemainCount(buff) > 0 && buffRemainTime(buff) > 0;
/** The share that is added right now. */
export const buffBonus = (buff: Maybe): number => (isBuffInForce(buff) ? Math.max(0, buff?.addRatio ?? 0) / 10_000 : 0);

export const buffFields = {
  buffBg: Button,
  buffCountLabel: Label,
  buffTimeLabel: Label,
  buffTipsBg: Node,
  buffName: Label,
  buffTipsLabel: Label,
} as const;
type Owner = UIController<BaseView & BoundFields<typeof buffFields>>;

/** A tap on the button shows the tip, and one on the tip hides it. */
export function offerTip(owner: Pick<UIController, "tap">, button: Button, tip: Node): void {
  tip.active = false;
  owner.tap(button, () => (tip.active = true));
  owner.tap(tip, () => (tip.active = false));
}

/** The badge shows while the buff is in force. The item that started it gives its name and description. */
export function showBuff(owner: Owner, buff: Maybe, itemId: number): void {
  const { view } = owner;
  const item = DataCache.tables.TbGeneralItem.get(itemId);
  view.buffName.string = item ? texts.get(item.nameId) : "";
  view.buffTipsLabel.string = item ? texts.get(item.descId) : "";
  view.buffCountLabel.string = `${buffRemainCount(buff)}/${buff?.limit ?? 0}`;
  view.buffBg.node.active = isBuffInForce(buff);
  owner.showCountdown("buffTimeLabel", buff && isBuffInForce(buff) && endOf(buff), {
    format: DateHelper.secondsFormatHoursOrMinutes,
    onEnd: () => showBuff(owner, buff, itemId),
  });
}
