/*
 * Brings up the strip by letting the sandbox server play its news.
 */
import { pause, stop } from "../../../sandbox/tour/stop.ts";

stop("MarqueeView", { way: [({ server }) => server.routines.play("news"), pause(1.5)] });
