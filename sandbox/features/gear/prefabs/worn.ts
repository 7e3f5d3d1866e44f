// What the windows of wings and artifacts have in common.
import type { gearFrameFields } from "../../../../src/features/gear/shared/GearFrame.ts";
import type { upgradeFields } from "../../../../src/features/gear/shared/UpgradePage.ts";
import type { wornCellFields, wornSeniorFields } from "../../../../src/features/gear/shared/WornSeniorPage.ts";
import type { PlaceName } from "../../../pictures/scenes.ts";
import { frame, ON_STAGE, PAGE, page, WIDTH, wornTick } from "../../../prefabs/common/showroom.ts";
import { box } from "../../../prefabs/vocabulary/index.ts";
import type { Part } from "../../../prefabs/vocabulary/part.ts";
import { holding } from "../../../prefabs/vocabulary/part.ts";
import type { Builders, PrefabReference } from "../../../prefabs/vocabulary/prefab.ts";
import { text } from "../../../tables/rows.ts";
import { BOTTOM, COST, costAbove, SPEND, topStamp, WIDE_TAB } from "./pieces.ts";
import { FRAGMENT_COUNT, FRAGMENT_ICON, seniorCell, seniorParts } from "./senior.ts";
import { stock } from "./smith.ts";

/**
 * `paying` needs the whole set. `wearing` picks just the two buttons from it, which lets the
 * senior page, with other fields, use it as well.
 */
type Upgrade = Builders<typeof upgradeFields>;

/**
 * Shared by the tab and by the button that pays a single time, so the two read alike.
 */
const upgrade = () => text("强化", "強化", "Upgrade");

/**
 * The upgrade tab starts checked, so the page shown first in `v.frame` should be the upgrade page.
 * Each red dot is held together with its own toggle, which keeps it at that tab wherever the row
 * puts it.
 */
export const gearFrame = (v: Builders<typeof gearFrameFields>, title: number): Part =>
  frame(
    title,
    [
      holding(v.upgradeToggle.tab(upgrade(), { ...WIDE_TAB, checked: true }), v.upgradeRedNode.badge()),
      holding(v.seniorToggle.tab(text("高级", "高級", "Rare"), WIDE_TAB), v.seniorRedNode.badge()),
    ],
    v.frame(PAGE),
  );

/**
 * The two buttons lie on the same spot, and the page starts as if the piece were not worn. Whoever
 * shows one must hide the other, or the later one covers the first.
 */
export const wearing = (v: Pick<Upgrade, "wearButton" | "unWearButton">): Part[] => [
  v.wearButton.gold(text("佩戴", "佩戴", "Wear"), ON_STAGE),
  v.unWearButton.wood(text("卸下", "卸下", "Take off"), { ...ON_STAGE, hidden: true }),
];

/** The level's bar, and the buttons that pay into it. */
export const paying = (v: Upgrade, itemId: number): Part[] => [
  box({ w: WIDTH, h: 34 }, [
    v.lvLabel.rowTitle("", { left: 4, w: 80, h: 30 }),
    v.lvProgress.experience({ right: 0, w: WIDTH - 90, h: 26, text: v.lvProgressLabel.number("", { size: 19 }) }),
  ]),
  box({ w: WIDTH, h: BOTTOM.h }, [
    v.ButtonLayout.row(BOTTOM, [
      stock(v.CurrencyItem),
      costAbove(itemId, v.costLabel1.strong("1", COST), v.upgradeBtn.green(upgrade(), SPEND)),
      costAbove(
        itemId,
        v.costLabel2.strong("1", COST),
        holding(v.upgradeMoreBtn.gold(text("一键强化", "一鍵強化", "Level up"), SPEND), v.redNode.badge()),
      ),
    ]),
    v.maxLvNode({ w: 300, h: 80, hidden: true }, topStamp()),
  ]),
];

/**
 * Supplies the marks that `seniorCell` leaves open. They are added after the lock and so are drawn
 * over it, the red dot last.
 */
export const wornCell = (v: Builders<typeof wornCellFields>): Part =>
  seniorCell(v, [v.fitted.piece("tick", wornTick), v.redNode.badge()]);

/**
 * Maps the fields of this view to the places that `seniorParts` leaves open. The dot of
 * `unlockRedNode` goes to the unlock button and that of `upgradeRedNode` to the star button,
 * though both buttons share one place. The count gets a height of 32 to fit its box of 36. As
 * `labelled` is "unlock", `sureButtonLabel` stands on the gold button, and a change of its text at
 * run time never reaches the star button.
 */
export const wornSeniorPage = (
  v: Builders<typeof wornSeniorFields>,
  { place, onStage, cell }: { place: PlaceName; onStage: Part[]; cell: PrefabReference },
): Part =>
  page(
    seniorParts(v, {
      place,
      onStage: [...onStage, ...wearing(v)],
      cell,
      fragmentIcon: v.iconSprite("", FRAGMENT_ICON),
      fragmentCount: v.countLabel.number("", { ...FRAGMENT_COUNT, h: 32 }),
      unlockDot: v.unlockRedNode.badge(),
      starDot: v.upgradeRedNode.badge(),
      labelled: "unlock",
    }),
  );
