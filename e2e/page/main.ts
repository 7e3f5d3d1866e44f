// The entry of the test page. It is the game as `npm start` serves it, unless its address asks for the tour or a driver.
import "../../src/engine/index.ts";
import { openLiveFlow, openSteppedFlow } from "./flow.ts";
import { openTour, showTour } from "./tour.ts";

const query = new URLSearchParams(location.search);
const driver = query.get("driver");
// A hosted page is logged in by its surroundings, as in the build for players.
Object.assign(globalThis, { loginOfTests: query.has("hosted") ? {} : { type: "TEST2" } });
if (driver === "tour") Object.assign(window, { tour: openTour() });
else if (driver) Object.assign(window, { game: driver === "live" ? openLiveFlow() : openSteppedFlow() });
else if (query.get("scene") === "tour") void showTour(query);
else void import("../../src/main.ts");
