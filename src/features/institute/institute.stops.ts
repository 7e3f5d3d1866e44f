import type { Player } from "../../../sandbox/server/index.ts";
import { stop } from "../../../sandbox/tour/stop.ts";
import { ProxyInstitute } from "./InstituteWindow.ts";

const open = () => ProxyInstitute.Open();
const idle = ({ institute }: Player): void => institute.finish();

stop("InstituteView running", { way: [open] });
stop("InstituteView idle", { player: idle, way: [open] });
stop("InstituteView locked", { player: idle, way: [open, "clickBtn[7]"] });
stop("InstituteView at a limit", { player: idle, way: [open, "clickBtn[1]"] });
