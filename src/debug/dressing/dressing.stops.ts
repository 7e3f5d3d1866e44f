/*
 * Registers the looks of the dressing page as lists of taps. dressed turns a count for each choice
 * into that many taps on its next button, then appends the further steps, so clips and turns come
 * after the outfit is complete.
 */
import { pause, type Step, stop } from "../../../sandbox/tour/stop.ts";

/**
 * The position in this list is the index in nextBtn[index], so it must match the order of the rows
 * in the wardrobe.
 */
const CHOICES = ["faction", "fashion", "weapon", "artifact", "head", "face", "back", "soul", "mount"] as const;

/** So many taps on each choice, then further steps. */
function dressed(name: string, taps: Partial<Record<(typeof CHOICES)[number], number>>, ...more: Step[]): void {
  // Taps follow the order of CHOICES, not that of the argument: { mount: 1, head: 1 } gives
  // nextBtn[4], then nextBtn[8].
  const way = CHOICES.flatMap((choice, index) => new Array<Step>(taps[choice] ?? 0).fill(`nextBtn[${index}]`));
  stop(`DressingView ${name}`, { page: "dressing", way: [...way, ...more] });
}

dressed("explorer", {});
dressed("explorer woman riding", { mount: 1, head: 1, face: 1 }, "genderBtn");
dressed("knight striking", { faction: 1, mount: 2, back: 1, soul: 1, head: 3 }, "atkBtn");
dressed("knight woman walking left", { faction: 1, weapon: 8, back: 2 }, "genderBtn", "turnBtn", "moveBtn");
dressed("mage with an artifact", { faction: 2, artifact: 1, soul: 2, head: 2 });
dressed("mage woman on the move", { faction: 2, mount: 3, back: 2, face: 3 }, "genderBtn", "moveBtn");
dressed("archer beaten", { faction: 3, face: 2 }, "deadBtn", pause(1));
dressed("archer woman", { faction: 3 }, "genderBtn", "atkBtn");
// One tap on weapon reaches the second option, which is NO_WEAPON. Without it the default weapon
// would stay.
dressed("frog with empty hands", { fashion: 1, weapon: 1 });
dressed("bee woman", { fashion: 2, artifact: 2, mount: 3, soul: 1 }, "genderBtn");
dressed("mount alone", { mount: 2 }, "aloneBtn");
