import { pieces } from "../../pictures/pieces.ts";
import { text } from "../../tables/rows.ts";
import { buttonInk, space } from "../../theme/theme.ts";
import { box, type FlowOptions, piece } from "./boxes.ts";
import { asset, component, frame, type Part, type Place, part, type Sides } from "./part.ts";
import { label, type Text, textPart } from "./texts.ts";

const TAP_TO_CLOSE = text("点击空白处关闭", "點擊空白處關閉", "Tap outside to close");

export interface PanelOptions extends Omit<FlowOptions, "ground"> {
  title?: Text;
  /** The question mark at the corner opposite the cross: `help: v.ruleBtn.help()`. */
  help?: Part;
  /** Only its own buttons lead out: a tap beside it does nothing. */
  insists?: boolean;
}

/** The least breadth of a title's ribbon with its two tails. */
const ribbon = 366;

/**
 * A window of wood and parchment. Its parts follow one another from below the title on, with room at the sides. Standing
 * alone in a prefab it gets a dimmed screen behind it, and the red cross when its view has a `closeBtn`. Without a cross,
 * a line below it says that a tap beside it closes it.
 */
export function panel(options: PanelOptions, children: Part[]): Part {
  const { title, help, gap = 12, insists } = options;
  const padding: Sides = [space.inside, title === undefined ? 30 : 52, space.inside, 30];
  const all = [
    piece("panelShadow", { left: -26, right: -26, top: -26, bottom: -35, name: "Shadow" }),
    piece("panel", { fill: true, name: "Ground" }),
    ...children,
  ];
  if (title !== undefined) all.push(titlePlate(title));
  if (help) {
    help.place = { ...help.place, left: -6, top: -9 };
    all.push(help);
  }
  const panel = box.column({ justify: "start", padding, ...options, gap }, all);
  panel.name = options.name ?? "Panel";
  panel.components.push(component("BlockInputEvents"));
  return { ...panel, window: true, ...(insists && { insists }) };
}

export function titlePlate(title: Text, options: Place = {}): Part {
  const text = textPart(title, "title", { y: 7, outline: buttonInk.green });
  // A text that is set later says how much room it may take.
  const width = Math.max(ribbon, (text.natural?.[0] ?? 0) + 220, (text.place.w ?? 0) + 150);
  return piece("titlePlate", { top: -31, w: width, ...options, name: "Title" }, [text]);
}

export const CLOSE_HINT = "CloseHint";

/** Says how a window without a cross is left. Below a panel it needn't be written. */
export function closeHint(place: Place = { bottom: -72 }, words = TAP_TO_CLOSE): Part {
  const whole = { w: 250, h: 40, name: CLOSE_HINT, ...place, ground: "capsule" } as const;
  const hint = box(whole, [label.night(words, { size: 19 })]);
  hint.components.push(component("TopWindowOnly"));
  return hint;
}

/** The night-blue bubble that tells about a thing. */
export function bubble(options: Omit<FlowOptions, "ground">, children: Part[]): Part {
  const bubble = box.column(
    { justify: "start", padding: [24, 24, 24, 24], solid: true, ...options, ground: "bubble" },
    children,
  );
  return { ...bubble, window: true };
}

export interface ScreenOptions extends Omit<FlowOptions, "padding"> {
  /** How dark what lies behind becomes; windows that fill the screen need none. */
  dim?: "dim" | "dimReward";
  /** What stands behind the parts and is to be tapped to close, when the view has such a field. */
  behind?: Part;
  /** The window itself hears a tap anywhere. */
  heard?: boolean;
  /** Grows and fades in when its window opens with the `animation` tween. */
  opens?: boolean;
}

/** Some windows are smaller while they open; their dark reaches to the screen's edges even then. */
const BEYOND_EDGES = { left: -120, right: -120, top: -240, bottom: -240 };

/** The whole screen, whatever its height; parts that name an edge keep their distance from it. */
export function screen(options: ScreenOptions, children: Part[]): Part {
  const { dim, behind, heard, opens } = options;
  const back = behind ?? (dim && piece(dim, { name: "Dim" }));
  // Taps beside the window end here, also where no controller hears them.
  const floor = back && !heard && part("Floor", { ...BEYOND_EDGES }, [component("BlockInputEvents")]);
  if (back) {
    back.place = { ...back.place, ...BEYOND_EDGES };
    for (const own of back.components) if (own.type === "Button") own.transition = "none";
    for (const dark of [back, ...back.children])
      if (isDark(dark)) dark.components.push(component("TopWindowOnly", { dims: true }));
  }
  const all = [floor, back, ...children].filter((child) => !!child);
  for (const child of all) keepEdges(child);
  const components = [widget({ left: 0, right: 0, top: 0, bottom: 0 })];
  if (opens) {
    components.push(component("UIOpacity"), component("Animation", { defaultClip: asset("common/anim/window_open") }));
  }
  return part("Screen", { w: 720, h: 1280, name: options.name }, components, all);
}

const darks: unknown[] = [pieces.dim, pieces.dimReward].map(({ path }) => frame(path).asset);

/** Not a scene, which hides all that lies behind. */
const isDark = ({ components }: Part): boolean =>
  components.some(({ spriteFrame }) => darks.includes((spriteFrame as { asset?: string } | undefined)?.asset));

const widget = (edges: Pick<Place, "left" | "right" | "top" | "bottom">) =>
  component("Widget", { ...edges, alignMode: "always" });

function keepEdges({ place: { left, right, top, bottom }, components }: Part): void {
  const edges = Object.entries({ left, right, top, bottom }).filter(([, distance]) => distance !== undefined);
  if (edges.length > 0) components.push(widget(Object.fromEntries(edges)));
}
