/*
 * Shows the families a player can apply to, with search, a further batch, applying to all and
 * founding one's own. The rows come from familyList in the shared family data, and
 * OnFamilyListResultUpdate makes the page fill them again. Each row sends its own application and
 * then reads its applied state back from that same data.
 */
import { EditBox } from "../../../engine/widgets/EditBox.ts";
import {
  Button,
  GameEvent,
  globalParam,
  Label,
  LayerType,
  models,
  proxyOf,
  say,
  TipsManager,
  texts,
  UIController,
  VirtualList,
  viewOf,
} from "../../../game/kit.ts";
import type { GameFamilyResult } from "../../../net/messages/family.ts";
import { headcountText, levelLimitText, levelOf } from "../familyTexts.ts";
import { FamilyAlertEnum, ProxyFamilyCreate } from "./FamilyCreateWindow.ts";

const Text = { noList: 900002023, firstJoin: 900002044 } as const;

export class FamilyApplyItem extends viewOf("FamilyApplyItem", {
  name: Label,
  level: Label,
  num: Label,
  limit: Label,
  joinBtn: Button,
  joinLabel: Label,
}) {}

class FamilyApplyItemController extends UIController<FamilyApplyItem> {
  static override readonly View = FamilyApplyItem;
  /**
   * Holds 0n until SetData gives the row its family; taps and the applied state both go by it.
   */
  private familyId = 0n;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    // The id is read at the moment of the tap, and the label and button change in the callback,
    // not on the tap itself.
    this.tap("joinBtn", () =>
      models.FamilyModel.C2SApplyJoin(
        this.familyId,
        this.ifOpen(() => this.showApplied()),
      ),
    );
  }

  SetData(family: GameFamilyResult): void {
    const { view } = this;
    this.familyId = family.id ?? 0n;
    view.name.string = family.name ?? "";
    view.level.string = say("%s级", levelOf(family));
    view.num.string = headcountText(family);
    view.limit.string = levelLimitText(family.baseInfo?.applyLevel);
    this.showApplied();
  }

  /**
   * Asks the shared data instead of keeping a flag in the row, so a row filled again for another
   * family shows that family's state.
   */
  private showApplied(): void {
    const isApplied = models.FamilyModel.familyData.CheckFamilyApplyIng(this.familyId);
    this.view.joinLabel.string = isApplied ? say("已申请") : say("申 请");
    this.setGray("joinBtn", isApplied);
  }
}

export class FamilyApplyView extends viewOf("FamilyApplyView", {
  contentParent: VirtualList,
  input: EditBox,
  searchBtn: Button,
  searchOtherBtn: Button,
  joinAllBtn: Button,
  createBtn: Button,
  firstJoinLabel: Label,
}) {}

/** The family tab's page for a player who has none. */
export class FamilyApplyController extends UIController<FamilyApplyView> {
  private readonly model = models.FamilyModel;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    const { model } = this;
    this.tap("searchBtn", () => model.C2SSearchFamily(this.view.input.string));
    this.tap("searchOtherBtn", () => this.withList(() => model.C2SFamilyNextList()));
    // Sends the ids of the whole list now held, with 0n for an entry that has none.
    this.tap("joinAllBtn", () => this.withList((list) => model.C2SApplyAllJoin(list.map(({ id = 0n }) => id))));
    this.tap(
      "createBtn",
      () => model.familyData.CheckCanApplyFamily(true) && ProxyFamilyCreate.OpenAs(FamilyAlertEnum.Create),
    );
    this.hear(GameEvent.OnFamilyListResultUpdate, this.showList);
    // A family may take him in while he is about to found one.
    this.onDispose(() => ProxyFamilyCreate.Close());
  }

  override OnStartShow(): void {
    super.OnStartShow();
    const { firstJoinLabel } = this.view;
    // Takes the first reward entry. With none configured the label keeps its text, and its
    // visibility depends on hasNeverJoined either way.
    const [gift] = globalParam().familyFirstJoinReward;
    if (gift) firstJoinLabel.string = texts.fill(Text.firstJoin, String(gift.itemCount));
    firstJoinLabel.node.active = this.model.familyData.hasNeverJoined;
    this.showList();
  }

  /**
   * Tells a list that has not been set from an empty one: undefined shows the message, while an
   * empty array still runs the action.
   */
  private withList(act: (list: readonly GameFamilyResult[]) => void): void {
    const { familyList } = this.model.familyData;
    if (familyList) act(familyList);
    else TipsManager.toastText(Text.noList);
  }

  /**
   * Runs on opening and again on each list update; a list not yet set shows as no rows.
   */
  private showList(): void {
    const families = this.model.familyData.familyList ?? [];
    this.fillList("contentParent", families, FamilyApplyItemController, (row, family) => row.SetData(family));
  }
}

export class ProxyFamilyApply extends proxyOf({
  view: FamilyApplyView,
  controller: FamilyApplyController,
  prefab: "uiprefab/Family/FamilyApplyView",
  layer: LayerType.UIMiddle,
}) {}
