import { stop } from "../../../sandbox/tour/stop.ts";

stop("MainView");
stop("MainView of a new hero", { account: "newcomer" });
stop("FeatureView", { way: ["featureBtn"] });
