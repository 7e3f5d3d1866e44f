import { FunctionOpenEnum as Feature } from "../../../src/config/enums.ts";
import { activity } from "../../server/index.ts";

// Each runs all the time, in rounds of a week. An entry moves to its feature's folder when that has rules for it.
activity({ type: "OPERATE", id: Feature.LUCKY_GACHAPON, days: 7 });
activity({ type: "SELF", id: Feature.GROWN_ROAD, days: 7 });
