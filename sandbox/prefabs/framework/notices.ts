/*
 * Builds the toast, the loading sign and the prompt, whose own components drive them. Instead of
 * binding fields to a view, each prefab makes its parts first and then adds a component to the
 * root, with links to those parts. Some parts also carry names, by which a clip or component can
 * find them.
 */
import "../../../src/framework/dialogs/index.ts";
import { viewOf } from "../../../src/framework/mvc/viewOf.ts";
import { buttonInk } from "../../theme/theme.ts";
import { stretching } from "../common/goods.ts";
import { button, column, label, panel, piece, prefab, row, screen } from "../vocabulary/index.ts";
import { asset, component, linkTo, type Part } from "../vocabulary/part.ts";

// These windows have components of their own that know their parts; no view binds them.

/** A text that the language pack may give. */
function packed(part: Part): Part {
  // Sits beside the label's own component on the same node. The prompt links to it by type, so its
  // texts must pass through here first.
  part.components.push(component("LanguageLabel"));
  return part;
}

prefab("initialize/uiprefab/Notifytip", viewOf("Notifytip", {}), () => {
  const text = packed(label.night("", { size: 22 }));
  // The clip moves the node of this name.
  const capsule = row({ name: "content", h: 58, live: true, ground: "toast", padding: [42, 0, 42, 0] }, [text]);
  const toast = screen({}, [capsule]);
  // The root shrinks from a whole screen to a strip as high as the capsule. The list of components
  // is then replaced, not extended, so what `screen` put there is gone. Opacity starts at 0, and
  // the clip plays on load.
  Object.assign(toast.place, { w: 720, h: 58 });
  toast.components = [
    component("Widget", { top: 60, left: 0, right: 0 }),
    component("UIOpacity", { opacity: 0 }),
    component("Animation", { defaultClip: asset("common/anim/toast"), playOnLoad: true }),
    component("Notify", { lab_content: linkTo(text, "Label"), animation: linkTo(toast, "Animation") }),
  ];
  return toast;
});

prefab("initialize/uiprefab/Netinstable", viewOf("Netinstable", {}), () => {
  const edges = { fill: true };
  // Blocking touches and darkening the ground are two nodes, linked separately, so one can be
  // switched without the other.
  const blockNode = row({ ...edges, name: "Block", solid: true }, []);
  const loading = piece("spinner", { name: "Spinner", scale: 1.1 });
  const tip = label.night("", { size: 21, name: "Tip" });
  const bubble = column({ x: 0, w: 240, live: true, gap: 18, padding: 38, ground: "bubble" }, [loading, tip]);
  const bg = stretching(row({ ...edges, name: "Ground" }, [piece("dim", { ...edges, opacity: 150 }), bubble]));
  const sign = screen({}, [blockNode, bg]);
  // A link without a type points to the node itself; `tip` points to the label on its node.
  const parts = { blockNode: linkTo(blockNode), loading: linkTo(loading), bg: linkTo(bg), tip: linkTo(tip, "Label") };
  sign.components.push(component("LoadingIndicator", parts));
  return sign;
});

prefab("uiprefab/PromptView", viewOf("PromptView", {}), () => {
  const title = packed(label.title("", { w: 240, h: 47 }));
  const content = packed(label.heading("", { size: 24, w: 488, wrap: true, align: "center" }));
  const inButton = { size: 29, w: 196, h: 38 };
  const ok = packed(label.label("", { ...inButton, outline: buttonInk.gold }));
  const cancel = packed(label.label("", { ...inButton, outline: buttonInk.wood }));
  // Both buttons get the same click event with no data of its own, so their names are what tells
  // them apart.
  const buttons = [button.wood(cancel, { w: 226, name: "btn_cancel" }), button.gold(ok, { w: 226, name: "btn_ok" })];
  const prompt = screen({ dim: "dim" }, [
    panel({ w: 568, live: true, gap: 30, padding: [32, 76, 32, 36], title }, [
      content,
      row({ live: true, gap: 36, h: 70 }, buttons),
    ]),
  ]);
  // Runs after `prompt` exists, since the events point to its root. The button component is looked
  // up by type, whatever its position among the others; were there none, the part would stay
  // without an event.
  for (const { components } of buttons) {
    const own = components.find(({ type }) => type === "Button");
    if (own) own.clickEvents = [{ target: linkTo(prompt), component: "CommonPrompt", handler: "onTouchEnd" }];
  }
  // Names and parts pair up by position, so both lists must keep the same order.
  const [lab_title, lab_content, lab_ok, lab_cancel] = [title, content, ok, cancel].map((part) =>
    linkTo(part, "LanguageLabel"),
  );
  prompt.components.push(component("CommonPrompt", { lab_title, lab_content, lab_ok, lab_cancel }));
  return prompt;
});
