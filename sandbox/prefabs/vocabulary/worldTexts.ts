import { world } from "../../tables/index.ts";
import { knowTexts } from "./texts.ts";

// Places are worked out with the Chinese texts of the language table.
knowTexts((world.of("Language") as { id: number; cn: string }[]).map(({ id, cn }) => [id, cn]));
