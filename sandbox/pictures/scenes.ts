/**
 * Places in layers, farthest first. Each layer is 720 × 560, transparent but for the sky, and continues into itself
 * sideways, so it may scroll at its own speed. A place is colours; the shapes are shared.
 */
import { iconSize } from "./icons.ts";
import { ink } from "./palette.ts";
import { drawRecipe } from "./recipes.ts";
import { across, circle, down, ellipse, line, moved, type Picture, path, rect, round, svg } from "./svg.ts";

interface Place {
  sky: readonly string[];
  /** The sun or the moon. */
  light?: string;
  stars: boolean;
  far: string;
  middle: string;
  near: readonly [string, string];
  grass: readonly [string, string];
  path: readonly [string, string];
}

export const places = {
  forest: {
    sky: ["#131B4A", "#24498A 40", "#4C93B0 72", "#A5D8BC"],
    light: "#FFF1B0",
    stars: true,
    far: "#5FA3BC",
    middle: "#2C5F8C",
    near: ["#2F6B5C", "#1F4E48"],
    grass: ["#7DB545", "#2F5E2B"],
    path: ["#DDB985", "#B58A57"],
  },
  meadow: {
    sky: ["#4FA6E0", "#9FD8F2 55", "#EAF7D8"],
    light: "#FFF6C2",
    stars: false,
    far: "#A9D8D2",
    middle: "#7DBD9A",
    near: ["#6BAA4E", "#4A8540"],
    grass: ["#A5D458", "#5B8E2C"],
    path: ["#F0D7A2", "#CDA468"],
  },
  dusk: {
    sky: ["#3B2F73", "#A4578F 42", "#F08E6C 70", "#FFD58A"],
    light: "#FFF0A0",
    stars: true,
    far: "#C48AA6",
    middle: "#7E5F9C",
    near: ["#5C7F5A", "#3E5F50"],
    grass: ["#8DBB4A", "#3E6424"],
    path: ["#E9C08C", "#B98655"],
  },
  cave: {
    sky: ["#171430", "#2C2450 50", "#54407C"],
    light: "#A6E8FF",
    stars: false,
    far: "#5C4C8A",
    middle: "#3B3066",
    near: ["#4A3F63", "#2E2748"],
    grass: ["#7C6C98", "#3F355C"],
    path: ["#A391B4", "#6F5E86"],
  },
  snow: {
    sky: ["#3E6FA8", "#8FC3E4 50", "#F0FAFF"],
    light: "#FFFFFF",
    stars: true,
    far: "#C2DFF0",
    middle: "#93BBD8",
    near: ["#7FA6C4", "#5B82A6"],
    grass: ["#FFFFFF", "#B9D6EA"],
    path: ["#E6EEF4", "#B8CAD8"],
  },
} satisfies Record<string, Place>;

export type PlaceName = keyof typeof places;
export const layerNames = ["sky", "far", "middle", "near", "ground"] as const;
type LayerName = (typeof layerNames)[number];

const [width, height] = [720, 560];

/** What reaches over one edge comes in again at the other. */
const repeated = (body: string): string => body + moved(-width, 0, body) + moved(width, 0, body);

function giantMushroom(x: number, top: number, size: number, colour: string): string {
  const stem = path(
    `M${x - size * 0.13} ${top}Q${x - size * 0.1} ${height * 0.6} ${x - size * 0.2} ${height}H${x + size * 0.2}Q${x + size * 0.1} ${height * 0.6} ${x + size * 0.13} ${top}Z`,
    colour,
    'opacity=".8"',
  );
  const cap = path(
    `M${x - size * 0.62} ${top + 6}Q${x - size * 0.55} ${top - size * 0.5} ${x} ${top - size * 0.52}Q${x + size * 0.55} ${top - size * 0.5} ${x + size * 0.62} ${top + 6}Q${x} ${top - size * 0.1} ${x - size * 0.62} ${top + 6}Z`,
    colour,
  );
  const shine = path(
    `M${x - size * 0.42} ${top - size * 0.2}Q${x - size * 0.3} ${top - size * 0.42} ${x - size * 0.02} ${top - size * 0.44}`,
    "none",
    `stroke="#FFFFFF" stroke-opacity=".14" stroke-width="${size * 0.06}" stroke-linecap="round"`,
  );
  return stem + cap + shine;
}

function fern(x: number, y: number, size: number, colour: string): string {
  const leaves = [-62, -38, -14, 12, 36, 60].map((angle) => {
    const pairs = [0.25, 0.4, 0.55, 0.7, 0.85].map((at) => {
      const [py, reach] = [-size * at, size * 0.2 * (1.2 - at)];
      return `M0 ${py}L${-reach} ${py - reach * 0.8}M0 ${py}L${reach} ${py - reach * 0.8}`;
    });
    return `<g transform="rotate(${angle})">${line(`M0 0V${-size}${pairs.join("")}`, colour, 3.4)}</g>`;
  });
  return moved(x, y, leaves.join(""));
}

const bushes = (top: number, colour: string, sizes: readonly number[]): string =>
  sizes
    .map((size, index) => circle((index + 0.5) * (width / sizes.length), top + 34 - size * 0.4, size, colour))
    .join("") + rect(0, top + 30, width, height - top, 0, colour);

export function tufts(y: number, colour: string, count: number): string {
  const blades = Array.from({ length: count }, (_, index) => {
    const x = ((index * 0.618034) % 1) * (width - 40) + 20;
    const size = 9 + ((index * 7) % 9);
    return `M${x.toFixed(0)} ${y}l-7 ${-size}l6 ${size - 4}l1 ${-size - 3}l4 ${size + 1}l7 ${-size + 3}l-5 ${size}Z`;
  });
  return path(blades.join(""), colour);
}

export const firefly = (x: number, y: number, size = 1): string =>
  circle(x, y, 12 * size, round("#F6FF9A80", "#F6FF9A00")) + circle(x, y, 2.6 * size, "#FBFFC8");

function stars(bottom: number): string {
  return Array.from({ length: 34 }, (_, index) => {
    const [x, y] = [((index * 0.618034) % 1) * width, ((index * 0.381966 * 1.7) % 1) * bottom];
    return circle(x, y, index % 5 ? 1.1 : 1.8, "#FFFFFF", `opacity="${index % 3 ? 0.45 : 0.8}"`);
  }).join("");
}

const cloud = (x: number, y: number, size: number, opacity: number): string =>
  moved(
    x,
    y,
    `<g opacity="${opacity}">${path("M0 40Q-26 40 -26 20Q-24 2 -4 4Q4 -22 34 -20Q58 -40 88 -20Q116 -24 124 2Q150 2 152 22Q152 40 130 40Z", "#FFFFFF")}</g>`,
    size,
  );

const lightOf = (colour: string, isMoon: boolean): string =>
  circle(352, 262, 170, round(`${colour}70`, `${colour}28 55`, `${colour}00`)) +
  circle(352, 262, 62, down("#FFFFFF", colour)) +
  (isMoon
    ? circle(332, 246, 11, "#00000010") + circle(372, 282, 15, "#00000010") + circle(378, 238, 7, "#00000010")
    : "");

const layers: Record<LayerName, (place: Place) => string> = {
  sky: ({ sky, light, stars: hasStars }) =>
    rect(0, 0, width, height, 0, down(...sky)) +
    (hasStars ? stars(260) : "") +
    (light ? lightOf(light, hasStars) : "") +
    cloud(70, 150, 0.9, 0.16) +
    cloud(520, 190, 0.8, 0.14),
  far: ({ far }) =>
    `<g opacity=".55">${repeated([60, 170, 246, 450, 560, 690].map((x, index) => rect(x, 0, 12 + (index % 3) * 8, height, 0, down(`${far}00`, `${far} 55`))).join(""))}</g>` +
    repeated(
      [
        [20, 300, 120],
        [150, 332, 90],
        [470, 318, 110],
        [612, 286, 140],
      ]
        .map(([x, y, size]) => giantMushroom(x!, y!, size!, far))
        .join(""),
    ) +
    rect(0, 330, width, 160, 0, down("#FFFFFF00", "#FFFFFF30", "#FFFFFF00")),
  middle: ({ middle }) =>
    repeated(
      [
        [86, 268, 170],
        [232, 330, 92],
        [660, 300, 150],
      ]
        .map(([x, y, size]) => giantMushroom(x!, y!, size!, middle))
        .join(""),
    ) + repeated(fern(300, 432, 80, middle) + fern(398, 436, 96, middle) + fern(556, 430, 84, middle)),
  near: ({ near }) =>
    repeated(`<g opacity=".75">${bushes(398, near[0], [34, 46, 30, 52, 38, 44, 32, 50, 36])}</g>`) +
    repeated(bushes(420, near[1], [30, 24, 40, 28, 36, 22, 38, 26, 34, 28])),
  ground: ({ grass, path: [light, dark] }) =>
    tufts(436, grass[0], 30) +
    rect(0, 434, width, 126, 0, down(...grass)) +
    rect(0, 446, width, 62, 0, down(light, dark)) +
    rect(0, 446, width, 5, 0, "#FFFFFF30") +
    [
      [60, 470],
      [190, 492],
      [330, 466],
      [470, 490],
      [610, 474],
    ]
      .map(([x, y]) => ellipse(x!, y!, 17, 4.5, "#00000016"))
      .join("") +
    tufts(514, grass[0], 26),
};

export const placeLayer = (place: PlaceName, layer: LayerName): Picture =>
  svg(width, height, layers[layer](places[place]));

const allLayers = (place: PlaceName, changed?: Partial<Place>): string =>
  layerNames.map((layer) => layers[layer]({ ...places[place], ...changed })).join("");

/** Where a scrolling picture is cut into its upper and its lower pieces. */
const cut = 410;
const besideThePath = ["herb", "rock", "mushroom", "wood"];

/**
 * A piece of the endless picture that scrolls behind the idle battle, 720 wide. Any two fit side by side, and the lower
 * ones (150 high) join the upper ones (410 high). Only the first upper piece has the sun, so that it's never there twice.
 */
export function scrollingPiece(place: PlaceName, part: "top" | "bottom", number: number): Picture {
  if (part === "top") {
    const body = number === 1 ? allLayers(place) : allLayers(place, { light: undefined });
    return svg(width, cut, body, `0 0 ${width} ${cut}`);
  }
  const thing = drawRecipe(`emoji ${besideThePath[number - 1]}`) ?? "";
  const body = allLayers(place) + moved(90 + number * 120, 506, thing, 0.55);
  return svg(width, height - cut, body, `0 ${cut} ${width} ${height - cut}`);
}

const lights = [
  [60, 120],
  [172, 110],
  [258, 142],
  [462, 156],
  [480, 160],
  [154, 314],
  [300, 360],
  [580, 290],
  [650, 210],
  [410, 330],
  [96, 250],
];

/** The whole place for a window or a full screen: the sky goes on upwards and the ground downwards. */
export function wholePlace(place: PlaceName, fullHeight = 1280): Picture {
  const { sky, grass, stars: hasStars } = places[place];
  const above = (fullHeight - height) * 0.58;
  const flies = hasStars ? lights.map(([x, y]) => firefly(x!, y! + above * 0.7)).join("") : "";
  const body =
    rect(0, 0, width, fullHeight, 0, sky[0]!) +
    (hasStars ? stars(above) : "") +
    moved(0, above, allLayers(place)) +
    rect(0, above + height - 1, width, fullHeight - above - height + 1, 0, down(grass[1], "#16241F")) +
    flies;
  return svg(width, fullHeight, body);
}

/** A cut of a place with an icon in front of it (a recipe): banners and cards. */
export function banner(place: PlaceName, recipe: string, [w, h]: readonly [number, number] = [640, 180]): Picture {
  const scene = `<svg width="${w}" height="${h}" viewBox="0 40 720 490" preserveAspectRatio="xMidYMax slice">${allLayers(place)}</svg>`;
  const size = Math.min(w * 0.6, h * 0.72);
  const x = w > h ? w - size - h * 0.16 : (w - size) / 2;
  const halo = circle(iconSize / 2, iconSize / 2, 56, round("#FFF3B8B0", "#FFF3B800"));
  const thing = moved(x, (h - size) / 2, halo + (drawRecipe(recipe) ?? ""), size / iconSize);
  const shade = w > h ? rect(0, 0, w * 0.6, h, 0, across("#0E122680", "#0E122600")) : "";
  const edge = rect(1.5, 1.5, w - 3, h - 3, 13, "none", `stroke="${ink}" stroke-width="3"`);
  const card = `<clipPath id="card"><rect width="${w}" height="${h}" rx="14"/></clipPath>`;
  return svg(w, h, `${card}<g clip-path="url(#card)">${scene}${shade}${thing}</g>${edge}`);
}

/** The hills, bushes and clouds of the login picture. */
export function dusk(): string {
  const hills =
    path("M0 660Q120 600 250 650T520 640T720 650V900H0Z", "#9A6A9C") +
    path("M0 700Q180 650 380 700T720 690V900H0Z", "#6E7FA0") +
    path("M0 744Q160 700 360 736T720 726V900H0Z", "#5F9A72");
  const clouds = [
    [18, 390, 1.3],
    [226, 452, 0.7],
    [530, 362, 1.1],
    [560, 500, 1.3],
    [-40, 540, 0.9],
  ];
  return (
    stars(300) +
    clouds.map(([x, y, size]) => cloud(x!, y!, size!, 0.24)).join("") +
    moved(0, 346, giantMushroom(300, 300, 88, "#8E7FB4") + giantMushroom(566, 296, 116, "#8E7FB4")) +
    hills +
    moved(0, 346, bushes(398, "#4C8A62", [34, 46, 30, 52, 38, 44, 32, 50, 36]))
  );
}
