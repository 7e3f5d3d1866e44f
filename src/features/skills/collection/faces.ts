// How a card or a partner looks, wherever it shows.
import type { Collectable } from "./Collectable.ts";

export const levelText = ({ isMaxLv, level }: Collectable): string => (isMaxLv ? "Lv.Max" : `Lv.${level}`);

export const fragmentText = ({ currCount, needCount }: Collectable): string => `${currCount}/${needCount}`;
