/*
 * Gives a veteran a past in the keyed copies: levels passed according to his power, as many runs
 * counted, and full keys.
 */
import { Deed, did, powerOf, veteranShare } from "../../../server/index.ts";
import { KEYED_TYPES } from "../rows.ts";
import { refillKeys, setPassed, tollgatesOf } from "./progress.ts";

const MIDWAY = 12;
/** Levels that he can still win with ease. */
const AHEAD = 2;

veteranShare(
  "copies",
  (player) => {
    const power = powerOf(player);
    for (const type of KEYED_TYPES) {
      const withinReach = tollgatesOf(type).filter(({ scoreShow }) => scoreShow <= power).length;
      // With 20 within reach he has passed 12, with 9 he has passed 7, and with none still 1.
      const level = Math.max(1, Math.min(MIDWAY, withinReach - AHEAD));
      setPassed(player, type, level);
      did(player, Deed.COPY_TIMES, level, type);
    }
    refillKeys(player);
  },
  { late: true },
);
