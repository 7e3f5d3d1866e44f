/** The hero's face in his box of 100 × 110: the same on the field, in avatars and in the login's picture. */
import { circle, down, ellipse, line, path } from "../svg.ts";

/**
 * Closed shapes laid over the face disc in the same hair colours. The man's ends at the temple at
 * y 53, while the woman's runs on as a strand down to y 68 and covers the place where the ear
 * would be.
 */
const FRINGE = {
  man: "M26 44Q30 30 52 30Q76 30 75 44Q70 37 64 39Q62 45 56 39Q50 46 44 40Q40 50 34 46Q32 52 28 53Z",
  woman: "M25 46Q28 30 52 30Q78 30 76 48Q74 40 68 39Q64 41 61 38Q50 38 44 44Q40 54 39 68Q24 66 24 50Z",
};

/**
 * Later shapes cover earlier ones, so the hair behind the head must come first and the fringe
 * after the disc and ear. The eyes are left out because they are a part of their own.
 */
export function face(hair: readonly string[], woman: boolean): string {
  return (
    path("M24 40Q17 62 27 69L29 65Q34 74 43 70L40 40Z", down(...hair)) +
    circle(50, 47, 25, down("#FFE9D0", "#FAC9A0 70", "#E8A476")) +
    (woman ? "" : circle(31, 52, 4.6, down("#FFD9B4", "#E59F72"))) +
    path(woman ? FRINGE.woman : FRINGE.man, down(...hair)) +
    ellipse(47, 58.5, 4.6, 2.9, woman ? "#FF7C86A0" : "#FF8C6E8C") +
    ellipse(70.5, 58, 2.4, 2.4, woman ? "#FF7C86A0" : "#FF8C6E8C") +
    path(woman ? "M58.4 59.4Q61.6 64.6 64.8 59.4Z" : "M56.8 58.8Q61.5 66.4 66.2 58.8Z", "#8E2A1C")
  );
}

export function eyes(woman: boolean): string {
  // Both highlights shift the same way in either eye, so the light seems to come from one side.
  const eye = (x: number): string =>
    ellipse(x, 50, woman ? 3.9 : 3.5, 5.5, down("#2A1712 50", "#6A3A22")) +
    circle(x + 1.1, 47.8, 1.5, "#FFFFFF") +
    circle(x - 1.1, 52.4, 0.7, "#FFFFFFB0");
  return (
    eye(54) +
    eye(68) +
    (woman
      ? line("M51.4 46.6Q49.6 46.8 48.4 45.6M50.6 49Q49.2 49.4 48 48.8M70.6 46.6Q72 46.8 73 45.6", "#2A1712", 1.4)
      : "")
  );
}
