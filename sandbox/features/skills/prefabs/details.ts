/*
 * Lays out the pop-ups with the details of one skill card and of one partner. Each passes its own
 * parts to popUp, which sets them in a bubble over the dimmed screen and adds the effect and the
 * action buttons beneath. The upper part and the lines of values come from shared helpers, so the
 * two differ in the frame, in what stands between, and in one more button for the partner. All
 * parts keep to one inner width.
 */
import type { detailsFields } from "../../../../src/features/skills/details/DetailsController.ts";
import { PartnerDetailsView } from "../../../../src/features/skills/details/PartnerDetailsWindow.ts";
import { SkillDetailsView } from "../../../../src/features/skills/details/SkillDetailsWindow.ts";
import { RING, SQUARE } from "../../../prefabs/common/cells.ts";
import { box, bubble, label, piece, prefab, row, screen, spacer, sprite } from "../../../prefabs/vocabulary/index.ts";
import { type Part, square } from "../../../prefabs/vocabulary/part.ts";
import type { Builders } from "../../../prefabs/vocabulary/prefab.ts";
import { text } from "../../../tables/rows.ts";
import { buttonInk } from "../../../theme/theme.ts";

/**
 * The helpers see the common fields alone. What belongs to one window, such as cdLabel or
 * spineHolder, has to be built in that window's own callback.
 */
type Shared = Builders<typeof detailsFields>;

/**
 * The bubble is 600 wide, so this leaves 24 free on either side.
 */
const INNER = 552;
const PALE = "#C9D3F5";
const prose = { w: INNER - 24, size: 21, color: "#FFE9BE" };

/**
 * The right column starts at 142, which is the frame's 124 and a gap of 18. The name ends at 442
 * and the event mark starts at 452, so a wider name would run into it. `beside` goes on after the
 * quality in the same row.
 */
const head = (v: Shared, frame: string, beside: Part[] = []): Part =>
  box({ w: INNER, h: 128 }, [
    box(square(124, { left: 0 }), [v.borderSprite(frame, square(124)), v.iconSprite("", square(76, { y: 2 }))]),
    v.nameLabel.label("", { left: 142, top: 4, w: 300, h: 40, size: 30 }),
    v.activityMark({ right: 0, top: 8, w: 100, h: 32, ground: "boxMoss" }, [
      label.label(text("活动获得", "活動獲得", "Event"), { size: 18 }),
    ]),
    row({ left: 142, top: 50, h: 30, gap: 18 }, [
      v.levelLabel.number("", { size: 23, color: "gold" }),
      v.qualityLabel.label("", { size: 21 }),
      ...beside,
    ]),
    v.progressBar.blue({ left: 142, bottom: 8, w: INNER - 142, h: 26, text: v.progressLabel.number("", { size: 18 }) }),
  ]);

/** A line of the table of values. */
const line = (emoji: string, parts: Part[]): Part =>
  row({ w: INNER, h: 44, gap: 10, padding: [16, 0, 20, 0], justify: "start", ground: "capsule" }, [
    sprite(`icon/emoji/${emoji}`, square(28)),
    ...parts,
  ]);

/**
 * `name` is a number because text() gives a text's id, not its words. The spacer pushes the value
 * to the right end.
 */
const value = (emoji: string, name: number, number: Part): Part =>
  line(emoji, [label.night(name, { color: PALE }), spacer(), number]);

function popUp(v: Shared, parts: Part[], ownButtons: Part[] = []): Part {
  // Two buttons and their gap take 536 of the 552, while three would need 822. No more than two of
  // the five can therefore be shown at once.
  const size = { w: 250 };
  return screen({ dim: "dim", behind: v.blockBg.piece("dim"), opens: true }, [
    bubble({ w: 600, y: 30, gap: 10, live: true }, [
      ...parts,
      line("sparkles", [v.effectLabel.night("", { color: "goodBright" })]),
      v.buttons.row({ w: INNER, h: 84, gap: 36, align: "end", live: true }, [
        v.putOffBtn.red(text("卸下", "卸下", "Unequip"), size),
        v.putOnBtn.gold(text("装配", "裝配", "Equip"), size),
        v.strengthenBtn.green(text("强化", "強化", "Upgrade"), size),
        v.composeBtn.green(text("合成", "合成", "Combine"), size),
        v.gotoBtn.gold(text("去召唤", "去召喚", "Summon"), size),
      ]),
      ...ownButtons,
    ]),
  ]);
}

prefab("uiprefab/skillDetails/SkillDetailsView", SkillDetailsView, (v) =>
  popUp(v, [
    head(v, RING),
    piece("divider", { w: INNER }),
    v.descLabel("", prose),
    value(
      "stopwatch",
      text("冷却时间（秒）", "冷卻時間（秒）", "Cooldown (seconds)"),
      v.cdLabel.number("", { size: 22 }),
    ),
  ]),
);

// The meadow keeps its ratio of 720 to 1280: at a width of 552 it is about 981 high. The box shows
// 280 of that, starting 232 above the picture's lower edge. spineHolder has no size, being just
// the point where the figure stands, 92 below the middle.
prefab("uiprefab/partnerDetails/PartnerDetailsView", PartnerDetailsView, (v) => {
  const arrow = (mirrored: boolean): Part[] => [piece("functionRing"), piece("arrowNext", { mirrored })];
  // Built apart because this label is a field of the view, where the other buttons take a fixed
  // text. Its 290 leave 20 on either side of the button, which starts hidden.
  const sureLabel = v.sureLabel.label("", { size: 29, outline: buttonInk.gold, w: 290, h: 38 });
  return popUp(
    v,
    [
      head(v, SQUARE, [v.typeLabel.night("", { color: PALE })]),
      box({ w: INNER, h: 280, clip: 16 }, [
        sprite("scene/meadow", { w: INNER, h: (INNER * 1280) / 720, bottom: -232 }),
        v.spineHolder({ y: -92, w: 0, h: 0 }),
        box({ bottom: 8, w: 300, h: 34, ground: "capsule" }, [v.figureNameLabel.night("", { w: 270, h: 28 })]),
        v.leftBtn(square(72, { left: 6 }), arrow(true)),
        v.rightBtn(square(72, { right: 6 }), arrow(false)),
      ]),
      v.passiveLabel("", prose),
      value("dagger", text("伤害系数", "傷害係數", "Damage factor"), v.damageLabel.number("", { size: 22 })),
      value("high-voltage", text("每秒攻击", "每秒攻擊", "Attacks a second"), v.speedLabel.number("", { size: 22 })),
    ],
    [v.sureBtn.gold(sureLabel, { w: 330, hidden: true })],
  );
});
