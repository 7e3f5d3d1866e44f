import { pictures } from "../../assets.ts";
import { banner } from "../../pictures/scenes.ts";

pictures({ "uiimage/noble/audience": () => banner("dusk", "emoji crown", [552, 260]) });
