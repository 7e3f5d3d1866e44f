/*
 * Builds the screens for watching a duel and the windows that tell its result. Both fight screens
 * share the countdown figures, and the result windows share the emblem, the two sides and the
 * places for head and name. Victory and defeat are handled in two ways: the challenge results are
 * separate prefabs made by one loop, while the common result is a single prefab that holds both
 * titles. All parts are laid out once here, and the hidden ones are left for the views to show.
 */
import { ArenaBattleView } from "../../../../src/features/arena/legacy/ArenaBattleWindow.ts";
import { PvpView } from "../../../../src/features/arena/replay/PvpWindow.ts";
import {
  ChallengeFailView,
  ChallengeSuccessView,
} from "../../../../src/features/arena/results/ChallengeResultWindow.ts";
import { CommonBattleResultView } from "../../../../src/features/arena/results/CommonBattleResultWindow.ts";
import { AvatarFramePrefab } from "../../../prefabs/common/avatarFrame.ts";
import { PropItemPrefab } from "../../../prefabs/common/items.ts";
import {
  box,
  closeHint,
  label,
  panel,
  piece,
  prefab,
  row,
  screen,
  sprite,
  titlePlate,
} from "../../../prefabs/vocabulary/index.ts";
import type { Part, Place } from "../../../prefabs/vocabulary/part.ts";
import { holding } from "../../../prefabs/vocabulary/part.ts";
import { text } from "../../../tables/rows.ts";
import { duelScreen } from "../../battle/prefabs/duelScreen.ts";

/**
 * Takes the builder of the view's own holder, so each screen keeps the figures under its own
 * field. The three lie on the same spot and start hidden. Figure n is child n - 1, so counting
 * down means going through the children backwards.
 */
const countFigures = (holder: (place: Place, figures: Part[]) => Part): Part =>
  holder(
    { w: 200, h: 200, y: 230 },
    ["1", "2", "3"].map((figure) => label.number(figure, { size: 150, color: "gold", hidden: true })),
  );

prefab("uiprefab/ArenaBattleView", ArenaBattleView, (v) => duelScreen(v, [countFigures(v.preBattle321)]));

// The replay in layers: wood, the map, the soldiers over it, then clock, figures and the bar with
// the skills. v.time is the caption inside the button, so hiding the button hides it as well.
prefab("uiprefab/pvp/PvpView", PvpView, (v) =>
  screen({}, [
    box({ fill: true, ground: "wood", solid: true }),
    v.mapCanvas("", { w: 720, h: 1280 }),
    v.soliderCanvas("", { w: 720, h: 1280 }),
    // A beam along the upper edge of the map, however much room the screen has above it.
    piece("tabRail", { w: 736, y: 580 }),
    box({ w: 720, h: 150, y: 540 }, [
      titlePlate(text("英雄对决", "英雄對決", "Duel"), { top: 0 }),
      holding(
        v.TimeLimitProgress.time({ w: 380, h: 30, bottom: 17 }),
        v.TimeLimitText.number("", { w: 120, h: 28, size: 22 }),
        v.TollgateCircleFlag.sprite("icon/emoji/hourglass-not-done", { w: 44, h: 44, x: -200 }),
      ),
    ]),
    countFigures(v.preBattle321),
    box({ w: 720, h: 250, bottom: 0, ground: "navigationBar" }, [
      v.skillContent({ w: 610, h: 84, top: 22 }),
      v.sureBtn.gold(v.time.label("", { w: 200, h: 40, size: 30 }), { w: 260, bottom: 30 }),
    ]),
  ]),
);

// Results

const VICTORY = text("挑战胜利", "挑戰勝利", "Victory");
const DEFEAT = text("挑战失败", "挑戰失敗", "Defeat");
/**
 * Two sides and the emblem between them need 230 + 110 + 230 = 570 of the panels' 640.
 */
const SIDE = { w: 230, h: 190 };
const HEAD = { top: 12, scale: 1.15 };
const NAME = { w: 220, h: 32, top: 110, align: "center" } as const;

/**
 * The place is spread last, so a caller could also replace the size; the callers here pass only y
 * or bottom.
 */
const verdict = (win: boolean, place: Place): Part =>
  sprite(win ? "icon/emoji/trophy" : "battle/failed/hero", { w: win ? 170 : 186, h: 170, ...place });
/**
 * The rays come first to shine from behind the trophy. A defeat adds nothing in their place.
 */
const emblem = (win: boolean, y: number): Part[] => [
  ...(win ? [sprite("ui/rays", { w: 620, h: 620, y, opacity: 170 })] : []),
  verdict(win, { y }),
];
const versus = (own: Part, other: Part): Part =>
  row({ gap: 0 }, [own, sprite("battle/vs/emblem", { w: 110, h: 110 }), other]);

// Registers one prefab for each pair. The const assertion keeps the pairs as tuples, so view stays
// a class and win a boolean. The outcome is settled when the prefab is built, and the view has
// nothing to switch.
for (const [view, win] of [
  [ChallengeSuccessView, true],
  [ChallengeFailView, false],
] as const) {
  prefab(`uiprefab/${view.NAME}`, view, (v) => {
    const score = { w: 210, h: 40, bottom: 0, ground: "bubble" } as const;
    const line = { w: 200, h: 32, size: 24, align: "center" } as const;
    return screen({ behind: v.blockBg.sign("dimReward") }, [
      ...emblem(win, 350),
      panel({ w: 640, h: 456, title: win ? VICTORY : DEFEAT }, [
        versus(
          box(SIDE, [
            v.mineAvatarFrame.nested(AvatarFramePrefab, HEAD),
            label.rowTitle(text("我", "我", "You"), NAME),
            v.mineScore(score, [v.mineScoreRichText("", line)]),
          ]),
          box(SIDE, [
            v.targetAvatarFrame.nested(AvatarFramePrefab, HEAD),
            v.targetNameLabel.rowTitle("", NAME),
            v.targetScore(score, [v.targetScoreRichText("", line)]),
          ]),
        ),
        label.heading(text("获得奖励", "獲得獎勵", "Rewards")),
        v.rewardsScrollView({ rows: PropItemPrefab, horizontal: true, w: 236, h: 126, gap: 16 }),
      ]),
      closeHint({ w: 250, y: -280 }),
    ]);
  });
}

// Here the outcome is known only at run time, so both titles are built. Victory shows at first;
// for a defeat the view has to hide winTitle and show failTitle, or they would cover each other.
prefab("uiprefab/CommonBattleResultView", CommonBattleResultView, (v) => {
  // Lower by the 40 units that the score takes in the challenge results, since there is none here.
  const side = { ...SIDE, h: 150 };
  const title = (win: boolean): Part[] => [
    verdict(win, { bottom: 64 }),
    titlePlate(win ? VICTORY : DEFEAT, { top: 0 }),
  ];
  // One place for both titles, so they swap without a shift. The picture stands 64 above the
  // bottom of this box and so rises out of it over the plate.
  const above = { w: 400, h: 76, y: 128 };
  return screen({ behind: v.blockBg.piece("dim") }, [
    panel({ w: 640, h: 270, padding: [24, 70, 24, 30] }, [
      versus(
        box(side, [v.selfNode.nested(AvatarFramePrefab, HEAD), v.selfNameLabel.rowTitle("", NAME)]),
        box(side, [v.enemyNode.nested(AvatarFramePrefab, HEAD), v.enemyNameLabel.rowTitle("", NAME)]),
      ),
    ]),
    v.winTitle(above, title(true)),
    v.failTitle({ ...above, hidden: true }, title(false)),
    closeHint({ w: 250, y: -185 }),
  ]);
});
