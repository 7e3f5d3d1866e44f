import { stop } from "../../../sandbox/tour/stop.ts";

stop("MarqueeView", { way: [({ server }) => server.routines.play("news"), ({ wait }) => wait(1.5)] });
