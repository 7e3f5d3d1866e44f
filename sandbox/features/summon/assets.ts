// The art of the summon cards, and the light in which results arrive.
import type { SkeletonClipJson, SkeletonJson } from "../../../src/engine/skeleton/format.ts";
import { at, xy } from "../../animations/keys.ts";
import { clips, pictures, skeletons } from "../../assets.ts";
import { brass, ink, qualities } from "../../pictures/palette.ts";
import { twinkle } from "../../pictures/places/things.ts";
import { banner } from "../../pictures/scenes.ts";
import { circle, down, ellipse, line, moved, path, round, svg, times, turned } from "../../pictures/svg.ts";
import { even, standing } from "../../skeletons/build.ts";

export const ART = [204, 400] as const;

/** White, to be tinted. */
const centred = (size: number, body: string) => svg(size, size, moved(size / 2, size / 2, body));
const hoop = (radius: number, width: number, more = ""): string =>
  circle(0, 0, radius, "none", `stroke="#FFFFFF" stroke-width="${width}" ${more}`);

const leaf = path("M0 -13Q10 -2 0 13Q-10 -2 0 -13Z", "#FFFFFF");
const petal = path("M0 -92Q62 -132 0 -186Q-62 -132 0 -92Z", "none", 'stroke="#FFFFFF" stroke-width="3"');

/** A glass ball full of stars, on a brass foot. */
const orb = () =>
  svg(
    220,
    230,
    path("M62 168H158L180 214Q182 224 170 224H50Q38 224 40 214Z", down(...brass), `stroke="${ink}" stroke-width="6"`) +
      circle(110, 100, 94, ink) +
      circle(110, 100, 88, round("#FFF3D6", "#E7A6FF 30", "#9A5BDB 70", "#5A2C97")) +
      line("M52 150Q110 200 172 140", "#E7C6FFB0", 7) +
      ellipse(76, 46, 30, 14, "#FFFFFFA0", 'transform="rotate(-32 76 46)"') +
      moved(110, 102, twinkle("#FFFFFF"), 7) +
      moved(156, 62, twinkle("#FFE79A"), 2.4) +
      moved(62, 118, twinkle("#FFE79A"), 1.8) +
      moved(152, 132, twinkle("#FFFFFF"), 1.3),
  );

pictures({
  "uiimage/summon/skills": () => banner("dusk", "", ART),
  "uiimage/summon/partners": () => banner("meadow", "", ART),
  "uiimage/summon/souls": () => banner("cave", "", ART),
  "uiimage/summon/orb": orb,
  "uiimage/summon/fairyRing": () =>
    centred(
      500,
      hoop(244, 6) +
        hoop(232, 2) +
        hoop(188, 4) +
        hoop(92, 3) +
        hoop(78, 5, 'stroke-dasharray="1 15.3" stroke-linecap="round"') +
        times(24, (index) =>
          turned(index * 15, moved(0, -210, index % 2 ? leaf : twinkle("#FFFFFF"), index % 2 ? 1 : 1.7)),
        ) +
        times(8, (index) => turned(index * 45, petal)),
    ),
  "uiimage/summon/beams": () =>
    centred(
      200,
      times(12, (index) =>
        turned(index * 30, path(index % 2 ? "M0 0L-9 -78H9Z" : "M0 0L-15 -98H15Z", down("#FFFFFF00", "#FFFFFF 55"))),
      ),
    ),
  "uiimage/summon/halo": () => centred(128, circle(0, 0, 64, round("#FFFFFF", "#FFFFFFD0 55", "#FFFFFF00"))),
  "uiimage/summon/wave": () => centred(128, hoop(58, 7)),
  "uiimage/summon/spark": () => centred(28, moved(0, 0, twinkle("#FFFFFF"), 2)),
});

const size = (value: number) => ({ x: value, y: value });

clips({
  "summon/anim/float": {
    duration: 2.6,
    loop: true,
    tracks: [{ property: "position", keys: even(2.6, [{ y: -6 }, { y: 6 }, { y: -6 }]) }],
  },
  "summon/anim/results_open": {
    duration: 0.4,
    tracks: [
      { component: "UIOpacity", property: "opacity", keys: [at(0, 0, "quadOut"), at(0.12, 255)] },
      { node: "Node@Frame/Board", property: "scale", keys: [at(0, size(0.86), "backOut"), at(0.22, size(1))] },
      { node: "Node@Frame/Crown", property: "scale", keys: [at(0.05, size(0.2), "backOut"), at(0.4, size(1))] },
    ],
  },
});

// Behind a result: a burst when it lands, and from purple on beams that stay.

const SPARKS = Array.from({ length: 8 }, (_, index) => ({ name: `spark${index}`, angle: (index * Math.PI) / 4 + 0.4 }));

const fading = (colour: string, from: number, to: number) => ({
  color: [at(0, `${colour}ff`), at(from, `${colour}ff`, "quadIn" as const), at(to, `${colour}00`)],
});

/** The better the quality, the further it reaches. */
function burst(colour: string, quality: number): SkeletonClipJson {
  const reach = quality > 3 ? 1 + 0.45 * Math.min(quality - 2, 4) : 1.1;
  const growing = { scale: [at(0, xy(0.4, 0.4), "quadOut" as const), at(0.55, xy(reach, reach))] };
  const flights = SPARKS.map(({ name, angle }) => {
    const goal = xy(70 * reach * Math.cos(angle), 70 * reach * Math.sin(angle));
    return [name, { move: [at(0, xy(0, 0), "quadOut"), at(0.6, goal)], rotate: [at(0, 0), at(0.6, 180)] }];
  });
  return {
    duration: 0.6,
    bones: { flash: growing, wave: growing, ...Object.fromEntries(flights) },
    slots: {
      flash: fading(colour, 0.1, 0.5),
      wave: fading(colour, 0.15, 0.55),
      ...Object.fromEntries(SPARKS.map(({ name }) => [name, fading(colour, 0.3, 0.6)])),
    },
  };
}

const shining = (light: string, main: string): SkeletonClipJson => ({
  duration: 2,
  // After a sixth of a turn the beams look as before.
  bones: { beams: { rotate: [at(0, 0), at(2, -60)] }, halo: { scale: even(2, [xy(1, 1), xy(1.12, 1.12), xy(1, 1)]) } },
  slots: { beams: { color: [at(0, `${light}ff`)] }, halo: { color: [at(0, `${main}ff`)] } },
});

function resultLight(): SkeletonJson {
  const parts: (readonly [name: string, picture: string, size: number])[] = [
    ["halo", "halo", 132],
    ["beams", "beams", 164],
    ["flash", "halo", 130],
    ["wave", "wave", 110],
    ...SPARKS.map(({ name }) => [name, "spark", 26] as const),
  ];
  const skin = parts.map(([name, picture, width]) => [
    name,
    { [name]: { ...standing(`uiimage/summon/${picture}`, width), y: -width / 2 } },
  ]);
  const byQuality = qualities.flatMap(({ frame: [light, main] }, index) => {
    const quality = index + 1;
    const clip = `ui_eff_call${quality < 9 ? "0" : ""}${quality}`;
    return [
      [clip, burst(light, quality)],
      [`${clip}_1`, shining(light, main)],
    ];
  });
  return {
    bones: [{ name: "root" }, ...parts.map(([name]) => ({ name, parent: "root" }))],
    slots: parts.map(([name]) => ({ name, bone: name, color: "#ffffff00" })),
    skins: { default: Object.fromEntries(skin) },
    clips: Object.fromEntries(byQuality),
  };
}

skeletons({ "effect/summon/result": resultLight });
