// A clearing in the forest, and the houses on it.
import { pictures } from "../../../assets.ts";
import { berry, brass, cream, ink, parchment, type Tones, wood } from "../../../pictures/palette.ts";
import { bush, flower, stone, toadstool, tuft } from "../../../pictures/places/things.ts";
import { emojiAt } from "../../../pictures/recipes.ts";
import { tallGround } from "../../../pictures/scenes.ts";
import { circle, down, ellipse, inkLine, line, moved, path, rect, round, svg, times } from "../../../pictures/svg.ts";
import { grounds, isFree } from "../grounds.ts";

const INKED = inkLine(4);
const [WIDTH, HEIGHT] = [720, 1600];

/**
 * Everything is laid out round the middle of the picture, with y growing downwards. The heights in
 * grounds grow upwards, which is why y changes its sign wherever the two meet, at isFree and at
 * the pond.
 */
function clearing() {
  const { pond } = grounds;
  const ways =
    "M0 860V330M0 330Q-150 260 -125 110Q-110 -10 0 -40Q110 -10 125 110Q150 260 0 330M0 -40V-300" +
    "M-60 -20L-230 -10M60 -20L230 -10M-30 330Q-140 380 -260 350M30 330Q140 350 260 320M0 -260Q150 -270 262 -340";
  // Remainders of large steps look strewn but come out the same at each drawing. Index 1 lands at
  // 277 - 350 = -73 and 431 - 750 = -319; that is off the middle way, so isFree is asked about
  // (-73, 319).
  const scatter = times(90, (index) => {
    const [x, y] = [((index * 277) % 700) - 350, ((index * 431) % 1500) - 750];
    // Leaves out the plants on the middle way, those on ground that isn't free, and those in the
    // block round the looping path. The free ground is asked about just for heights within 420 of
    // the middle.
    if (Math.abs(x) < 60 || (Math.abs(y) < 420 && !isFree(x, -y)) || (Math.abs(x) < 190 && y > -60 && y < 380))
      return "";
    const things = [
      tuft("#4C8A34"),
      flower("#FFF8E4"),
      tuft("#5E9C3C"),
      flower("#FFB4C8"),
      toadstool("#FF8A6C", "#C84625"),
    ];
    return moved(x, y, things[index % things.length]!, 0.9);
  });
  // Nine bushes stand 96 apart, lowered by 0, 14 and 28 in turn so that their tops don't form a
  // line. The shift sets one row against the gaps of the other.
  const thicket = (y: number, fill: string, shift: number): string =>
    times(9, (index) => moved(index * 96 - 400 + shift, y + (index % 3) * 14, bush(fill), 1.9));
  // Drawn round a middle of its own, and moved to the pond's place at the end of body.
  const water =
    ellipse(0, 6, 86, 62, "#8F8374", INKED) +
    ellipse(0, 2, 72, 48, down("#3E97DC", "#8CD6F5"), INKED) +
    line("M-44 -8q10 -7 20 0M14 26q10 -7 20 0", "#FFFFFFA0", 3) +
    emojiAt("lotus", 18, -12, 58) +
    times(4, (index) => moved(index * 42 - 64, 62 + (index % 3 ? 8 : -8), stone("#CFC5B6", "#8F8374"), 0.7));
  // Later shapes cover earlier ones. The ways are drawn twice, 76 wide in dark and 66 in light,
  // which leaves a rim of 5 on either side. The dark strip and the thickets come after the
  // scatter, and so hide the plants at the top.
  const body =
    rect(-WIDTH / 2, -HEIGHT / 2, WIDTH, HEIGHT, 0, down("#3E6424", "#78AC44 26", "#8FC052 60", "#5E9434")) +
    line(ways, "#A87C45", 76) +
    line(ways, "#E3C88E", 66) +
    scatter +
    rect(-WIDTH / 2, -HEIGHT / 2, WIDTH, 210, 0, "#24401C") +
    thicket(-560, "#2C4E20", 40) +
    thicket(-490, "#3E6C2A", 0) +
    times(13, (index) => circle(index * 60 - 360, -462 + (index % 3) * 8, 38, "#3E6C2A")) +
    moved(pond.x, -pond.y, water);
  // Moving by half the size brings the middle back to a corner origin: x from -360 to 360 becomes
  // 0 to 720.
  return tallGround(HEIGHT, moved(WIDTH / 2, HEIGHT / 2, body), "#24401C", "#5E9434");
}

/** Houses are drawn round the middle of their doorstep. */
const house = (body: string) => svg(300, 280, moved(150, 250, ellipse(0, 4, 132, 22, "#1A0D0640") + body));
/**
 * The arch is a half circle on walls 40 high, so a half of 28 gives a door 56 wide and 68 high,
 * and the lair's 62 one 124 wide and 102 high.
 */
const doorway = (fill: string, half = 28): string =>
  path(`M${-half} 0V-40a${half} ${half} 0 0 1 ${2 * half} 0V0Z`, fill, INKED);
const window = (x: number, y: number): string =>
  circle(x, y, 15, round("#FFF3B8", "#F8BD3C"), INKED) + line(`M${x - 14} ${y}h28M${x} ${y - 14}v28`, wood[2], 2.5);
/**
 * x and y are the foot of the mast, which rises by 46.
 */
const pennant = (x: number, y: number, colour: string): string =>
  line(`M${x} ${y}v-46`, ink, 5) + path(`M${x} ${y - 46}l38 11l-38 13z`, colour, INKED);

/**
 * The pennant is drawn before the roof, whose top at -210 hides the lowest 10 of the mast.
 */
const hall = () =>
  house(
    path("M-88 0Q-98 -70 -76 -122H76Q98 -70 88 0Q0 14 -88 0Z", down(...parchment), INKED) +
      moved(0, 5, doorway(down(wood[0], wood[1])) + circle(15, -28, 4, brass[0])) +
      window(-58, -58) +
      window(58, -58) +
      pennant(0, -200, brass[0]) +
      path(
        "M-142 -112Q-126 -208 0 -210Q126 -208 142 -112Q0 -78 -142 -112Z",
        down(berry[0], berry[1], "#B93A28"),
        INKED,
      ) +
      ellipse(-78, -150, 22, 15, cream) +
      ellipse(-8, -178, 26, 13, cream) +
      ellipse(72, -156, 20, 15, cream) +
      ellipse(8, -126, 17, 10, cream) +
      ellipse(112, -126, 10, 7, cream),
  );

/**
 * The awning's six stripes are 32 wide above and 44 below, so it spreads from 192 to 264. Each
 * ends in a half-round flap drawn from right to left, which makes up the 44 of its lower edge.
 */
const store = () =>
  house(
    rect(-100, -150, 200, 100, 0, wood[2], INKED) +
      emojiAt("carrot", -56, -88, 58) +
      emojiAt("honey-pot", 2, -88, 56) +
      emojiAt("gem-stone", 60, -84, 48) +
      rect(-112, -62, 224, 62, 8, down(wood[0], wood[1]), INKED) +
      line("M-108 -40h216M-108 -20h216", "#4B2C1B70", 3) +
      times(6, (index) =>
        path(
          `M${index * 32 - 96} -206h32L${index * 44 - 88} -146a22 20 0 0 1 -44 0Z`,
          index % 2 ? cream : "#6E9E38",
          INKED,
        ),
      ),
  );

/**
 * The nine posts follow the near rim of the ring: the middle one's top is at -52, and the outer
 * ones' at -52 - 16 * 2.4 = -90.4. They come last, to stand in front of the swords.
 */
const ring = () =>
  house(
    ellipse(0, -62, 122, 52, "#E3C88E", INKED) +
      pennant(-104, -100, berry[1]) +
      pennant(96, -100, "#3E97DC") +
      emojiAt("crossed-swords", 0, -118, 104) +
      times(9, (index) =>
        rect(index * 28 - 125, -52 - (index - 4) ** 2 * 2.4, 26, 58, 10, down(wood[0], wood[1]), INKED),
      ),
  );

/** Something large lives there. */
function lair([light, main, dark]: Tones, eyes: string, sign: string) {
  // The eyes are drawn after the dark doorway, or it would cover them.
  const eye = (x: number): string => ellipse(x, -58, 11, 8, eyes) + ellipse(x, -58, 3, 7, ink);
  return house(
    path(
      "M-134 0Q-140 -80 -98 -120Q-84 -186 -10 -192Q76 -196 100 -124Q142 -84 134 0Q0 14 -134 0Z",
      down(light, main, dark),
      INKED,
    ) +
      line("M-98 -120q20 6 26 30M100 -124q-22 8 -24 34M-112 -40l18 -10M96 -36l18 8", dark, 4) +
      path(
        "M-96 -126Q-84 -186 -10 -192Q76 -196 98 -130Q70 -148 48 -140Q20 -160 -14 -144Q-56 -158 -96 -126Z",
        down("#B4D964", "#6E9E38"),
        INKED,
      ) +
      moved(0, 6, doorway(down("#0E1226", "#2E2230"), 62)) +
      eye(-22) +
      eye(22) +
      path("M-44 -76l10 20l8 -30ZM44 -76l-10 20l-8 -30Z", cream) +
      emojiAt(sign, 0, -196, 84),
  );
}

// Both boss houses share one drawing, and differ in their tones, eyes and sign.
pictures({
  "uiimage/family/scene_FamilyScene": clearing,
  "uiimage/family/family_hall": hall,
  "uiimage/family/family_store": store,
  "uiimage/family/family_melee": ring,
  "uiimage/family/family_singleboss": () => lair(["#B79BD8", "#7E62A8", "#4E3A74"], "#FF8A6C", "volcano"),
  "uiimage/family/family_multipleboss": () => lair(["#CFC5B6", "#968A7B", "#5C5246"], "#FFE08A", "cat-face"),
  "uiatlas/atlas_family/stickBase": () =>
    svg(180, 180, circle(90, 90, 86, "#0E122660", `stroke="${cream}" stroke-opacity="0.7" stroke-width="4"`)),
  "uiatlas/atlas_family/stickKnob": () => svg(80, 80, circle(40, 40, 36, down(...brass), INKED)),
  "uiatlas/atlas_family/marker": () => svg(64, 56, path("M6 6h52l-26 44z", down(brass[0], brass[1]), INKED)),
});
