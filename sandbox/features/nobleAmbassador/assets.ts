import { pictures } from "../../assets.ts";
import { banner } from "../../pictures/scenes.ts";

pictures({ "uiimage/noble/audience": () => banner("dusk", "", [552, 260]) });
