import { DataCache, Label, models, Node, texts, UIController, viewOf } from "../../../game/kit.ts";
import { HomeParkPlayerParkItemController } from "./spaces/HomeParkPlayerParkItem.ts";

export const PUBLIC_SPACES = [1, 2, 3, 4, 5, 6, 7, 8, 9, 10] as const;

export class HomeParkCommonParkView extends viewOf("HomeParkCommonParkView", {
  nameLabel: Label,
  parkingSpotBg1: Node,
  parkingSpotBg2: Node,
  parkingSpotBg3: Node,
  parkingSpotBg4: Node,
  parkingSpotBg5: Node,
  parkingSpotBg6: Node,
  parkingSpotBg7: Node,
  parkingSpotBg8: Node,
  parkingSpotBg9: Node,
  parkingSpotBg10: Node,
}) {}

/** The scene of a public car park, which the screen shows in place of a player's. */
export class HomeParkCommonParkController extends UIController<HomeParkCommonParkView> {
  static override readonly View = HomeParkCommonParkView;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    const row = DataCache.tables.TbHomeParkPublic.get(models.HomeParkModel.commonBriefInfo?.publicId ?? 0);
    this.view.nameLabel.string = row ? texts.get(row.name) : "";
    for (const id of PUBLIC_SPACES)
      this.putChild(`parkingSpotBg${id}`, row && HomeParkPlayerParkItemController, (cell) => cell.initData(id));
  }
}
