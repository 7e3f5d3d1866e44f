// What the player does with a collection, from whichever window or cell. The model follows the answer even when the asker
// has gone by then; `onAnswer` runs after that.
import { ProxyChangeInpute } from "../../../framework/dialogs/ChangeInpute.ts";
import { itemAmounts, ProxyRewards, say, TipsManager, whenTrue } from "../../../game/kit.ts";
import type { SkillComposeResult } from "../../../net/messages/index.ts";
import type { Collectable } from "./Collectable.ts";
import type { Collection } from "./CollectionModel.ts";

/** Into the first free slot. Without one the player is asked to pick a slot, which counts as the answer. */
export function putOn(model: Collection, { id }: Collectable, onAnswer?: () => void): void {
  if (model.indexMax < 0) return model.showLockToast(1);
  const slot = model.getFirstEmptyTitleIndex();
  if (slot >= 0)
    return model.putOnReq(
      id,
      slot,
      whenTrue(() => model.changeData_putOn(id, slot), onAnswer),
    );
  model.recordSelectId = id;
  onAnswer?.();
}

export function putOff(model: Collection, { id, cfgId }: Collectable, onAnswer?: () => void): void {
  const slot = model.getTitleIndexById(id);
  if (slot >= 0)
    model.putOffReq(
      slot,
      whenTrue(() => model.changeData_putOff(cfgId, slot), onAnswer),
    );
}

export function switchPlan(model: Collection, planId: number): void {
  model.planSwitchReq(
    planId,
    whenTrue(() => model.changeData_planSwitch(planId)),
  );
}

/** Asks for the name. The dialog stays until the server has taken one. */
export function renamePlan(model: Collection, planId: number): void {
  ProxyChangeInpute.Open((dialog) => {
    const close = dialog.ifOpen(() => ProxyChangeInpute.Close());
    dialog.initView((name) =>
      model.planNameChangeReq(planId, name, () => {
        model.changeData_planNameChange(planId, name);
        close();
      }),
    );
  });
}

export const sharePlan = (): void => TipsManager.toast(say("分享功能未开放"));

export const showComposed = ({ itemMap }: SkillComposeResult): void => ProxyRewards.Show(itemAmounts(itemMap));
