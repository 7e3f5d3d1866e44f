/*
 * Registers still pages, which need no battle and at most one tap.
 */
import { stop } from "../../sandbox/tour/stop.ts";

stop("SampleView", { page: "sample" });
stop("ThemeView", { page: "theme" });
stop("ThemeView second tab", { page: "theme", way: ["friends"] });
