// What a hero can wear besides his equipment. Prices and growth belong to the features that hand these out.
import { GeneralQuality as Quality } from "../../../../src/config/openEnums.ts";
import { rows, text } from "../../rows.ts";
