/*
 * Lists the passive skills from the refits of the current fight in a small window that two buttons
 * close. The ids come from CopyBattleModel when initData is called, so the window shows that
 * moment and doesn't follow later picks.
 */
import { PassiveSkillItemController } from "../../../battle/view/panels/PassiveSkillItem.ts";
import { Button, DataCache, models, Node, proxyOf, UIController, viewOf } from "../../../game/kit.ts";

export class CopyCurrSkillView extends viewOf("CopyCurrSkillView", {
  BtnMask: Button,
  itemContent: Node,
  enterBtn: Button,
}) {}

/** The refits picked so far, in their order. */
export class CopyCurrSkillController extends UIController<CopyCurrSkillView> {
  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("BtnMask", "Close");
    this.tap("enterBtn", "Close");
  }

  initData(): void {
    const { TbCopyRefitFactory } = DataCache.tables;
    // One refit can bring several skills: two refits with 2 and 1 give 3 icons. An id without a
    // row adds none.
    const passives = models.CopyBattleModel.currRefitIds.flatMap(
      (id) => TbCopyRefitFactory.get(id)?.passiveSkills ?? [],
    );
    this.fillChildren("itemContent", passives, PassiveSkillItemController, (icon, id) =>
      icon.onSetData({ id }, null, true),
    );
  }
}

export class ProxyCopyCurrSkill extends proxyOf({
  view: CopyCurrSkillView,
  controller: CopyCurrSkillController,
  prefab: "uiprefab/CopyCurrSkillView",
}) {}
