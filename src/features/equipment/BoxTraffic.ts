import { BattleHudManager } from "../../battle/view/hud/BattleHudManager.ts";
import { BMapMgr } from "../../battle/world/BMapMgr.ts";
import { BSoliderMgr } from "../../battle/world/BSoliderMgr.ts";
import { ItemTraceEnum } from "../../game/common/itemTrace.ts";
import { GameEvent, GeneralItemId, type Label, type Node, PlayerHelper, type UIController } from "../../game/kit.ts";
import { BoxDropItem, BoxDropItemController } from "./BoxDropItem.ts";

const { RADISH, EXP, COIN } = GeneralItemId;

/** Carrots won for these reasons are counted only when they have flown into the box. */
const FLYING: readonly unknown[] = [ItemTraceEnum.HOOK_TOLLGATE_REWARD, ItemTraceEnum.HOOK_TOLLGATE_WAVE_REWARD];

/** What a sale throws out, and where each share lands. */
const proceeds = [
  {
    itemId: EXP,
    prefab: BoxDropItem.NAME,
    points: [
      [220, -140],
      [95, -100],
      [-120, -70],
      [-15, -90],
      [65, -70],
    ],
  },
  {
    itemId: COIN,
    prefab: `${BoxDropItem.NAME}2`,
    points: [
      [135, -60],
      [-170, -120],
      [-95, -125],
      [-5, -135],
      [110, -135],
    ],
  },
] as const;

/** Lets the coins and the experience of every sale hop out of the box. The last share takes what doesn't divide. */
export function throwProceeds(box: UIController, dropNode: Node): void {
  for (const { itemId, prefab, points } of proceeds) {
    const shares = BigInt(points.length);
    for (const [index, [x, y]] of points.entries()) {
      box.AddCacheChildUI(BoxDropItemController, prefab, dropNode, (cell) =>
        cell.hear(GameEvent.EquipSellSuccess, (_event, { reward }) => {
          // Nobody knows any more what a sale has brought whose answer was lost.
          if (!reward) return;
          const total = reward.find((gain) => gain.itemId === itemId)?.itemCount ?? 0n;
          const rest = index === points.length - 1 ? total % shares : 0n;
          cell.onTween(PlayerHelper.getNumFormat(total / shares + rest), { x, y });
        }),
      );
    }
  }
}

/** Keeps the number of carrots on the label, and sends those of the idle battle on their way. */
export function countCarrots(box: UIController, label: Label): void {
  const show = (): void => {
    label.string = PlayerHelper.getBackItemByIdAndFormat(RADISH);
  };
  show();
  box.hear(GameEvent.BackpackDataUpdate, (_event, push) => {
    if (!push || (push.newData?.has(RADISH) && !FLYING.includes(push.traceId))) show();
  });
  box.hear(GameEvent.ToChangNumAfterShow, (_event, itemId) => itemId === RADISH && show());
  box.hear(GameEvent.OnBackpackDataAdd, (_event, { itemId, traceId, itemCount }) => {
    if (itemId !== RADISH || !FLYING.includes(traceId)) return;
    const hero = BSoliderMgr.instance.HeroSolider;
    const x = hero ? hero.node.worldPosition.x + 100 : (BMapMgr.instance.GetHangUpMap()?.GetTargetPos() ?? 0) + 220;
    BattleHudManager.instance.AbsorbUnderBox2({ x, y: 0 }, Number(itemCount));
  });
}
