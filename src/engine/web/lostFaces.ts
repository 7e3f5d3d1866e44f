import { clock } from "../base/clock.ts";

/** Milliseconds until a style sheet counts as lost. */
const SILENCE = 15_000;

/** A browser never asks again for a face that it couldn't load, nor for a style sheet. One that is put in anew counts as new. */
export async function renewLostFaces(): Promise<void> {
  const sheets = document.querySelectorAll<HTMLLinkElement>('link[href$="fonts.css"]');
  await Promise.all([...sheets].map(renewSheet));
}

async function renewSheet(link: HTMLLinkElement): Promise<void> {
  const { sheet } = link;
  if (sheet) return renewFaces(sheet);
  const next = link.cloneNode() as HTMLLinkElement;
  await new Promise<unknown>((done) => {
    next.onload = next.onerror = done;
    clock.after(SILENCE, () => done(undefined));
    link.replaceWith(next);
  });
}

/** The others stay, so that no text changes its look meanwhile. */
function renewFaces(sheet: CSSStyleSheet): void {
  const lost = new Set([...document.fonts].filter(({ status }) => status === "error").map(keyOf));
  for (const [index, rule] of [...sheet.cssRules].entries()) {
    if (!(rule instanceof CSSFontFaceRule)) continue;
    const { style } = rule;
    const [family, weight, unicodeRange] = ["font-family", "font-weight", "unicode-range"].map((name) =>
      style.getPropertyValue(name),
    );
    if (!lost.has(keyOf({ family, weight, unicodeRange }))) continue;
    sheet.deleteRule(index);
    sheet.insertRule(rule.cssText, index);
  }
}

/** Browsers differ in how they quote names. */
const keyOf = ({ family, weight, unicodeRange }: Partial<FontFace>): string =>
  `${family} ${weight} ${unicodeRange}`.replace(/["'\s]/g, "").toLowerCase();
