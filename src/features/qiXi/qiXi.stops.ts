/*
 * Names the taps that lead a tour to the days, the fashion, and the fashion sold out.
 */
import { pause, stop } from "../../../sandbox/tour/stop.ts";

const toFashion = ["BtnFunctionQiXi", "fashionToggle"];

stop("QiXiView", { way: ["BtnFunctionQiXi"] });
stop("QiXiView fashion", { way: toFashion });
stop("QiXiView fashion sold out", { way: [...toFashion, "buyButton", "RewardsView", pause(3)] });
