import type { Player } from "../../../sandbox/server/index.ts";
import { stop } from "../../../sandbox/tour/stop.ts";

const toResearch = ["menuBtnItemHome", "Funtion2"];
const idle = ({ institute }: Player): void => institute.finish();

stop("InstituteView running", { way: toResearch });
stop("InstituteView idle", { player: idle, way: toResearch });
stop("InstituteView locked", { player: idle, way: [...toResearch, "clickBtn[7]"] });
stop("InstituteView at a limit", { player: idle, way: [...toResearch, "clickBtn[1]"] });
