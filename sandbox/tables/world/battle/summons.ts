import { rows } from "../../rows.ts";
import { bullet, figure } from "./assets.ts";
import { Summon } from "./ids.ts";

const creature = (id: Summon, picture: string): number =>
  figure({ id: 500 + id, path: `partner/${picture}`, icon: `emoji_${picture}`, radius: 28, middle: 36, inWindows: 2 });

// Shares are ten-thousandths of the caster's value; a speed of its own is in thousandths of an attack a second.
rows("BattleSummoner", [
  {
    id: Summon.BADGER,
    lifeTime: 10_000,
    modelId: creature(Summon.BADGER, "badger"),
    scale: 1.1,
    bulletAssets: bullet("rock", 0.35),
    hpPercAboutbelongFormula: "4000+100*LV",
    overwriteSpeedFormula: "800",
    atkPercAboutbelongFormula: "3000+100*LV",
  },
  {
    id: Summon.TWIN,
    lifeTime: 8000,
    split: true,
    scale: 0.9,
    hpPercAboutbelongFormula: "2000+100*LV",
    speedPercAboutbelongFormula: "10000",
    atkPercAboutbelongFormula: "6000+150*LV",
  },
  {
    id: Summon.BUTTERFLY,
    lifeTime: 12_000,
    modelId: creature(Summon.BUTTERFLY, "butterfly"),
    scale: 0.8,
    bulletAssets: bullet("pollen", 0.35),
    // Health below 0 makes it invincible.
    overwriteHpFormula: "-1",
    overwriteSpeedFormula: "2000",
    atkPercAboutbelongFormula: "2000+80*LV",
  },
]);
