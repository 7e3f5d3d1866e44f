/*
 * Describes the nine qualities, each with its colour, its name and the hero and box levels that
 * its equipment needs, and writes them to `QualityResource`. The exported list also serves the
 * treasure box, which finds a quality by its place, so the order must stay as it is and the 0 row
 * for filters is kept out of it.
 */
import { GeneralQuality as Quality } from "../../../../src/config/openEnums.ts";
import { rows, text } from "../../rows.ts";

/** The colours are the frames' main tones. Equipment of a quality needs a hero and a treasure box of some experience. */
export const qualities: readonly {
  readonly id: Quality;
  readonly colour: string;
  readonly nameId: number;
  readonly equipNeedPlayerLevel: number;
  readonly equipNeedBoxLevel: number;
}[] = (
  [
    [Quality.WHITE, "#B9AB98", text("普通", "普通", "Plain"), 1, 1],
    [Quality.GREEN, "#6DB53A", text("优良", "優良", "Fine"), 1, 1],
    [Quality.BLUE, "#3E97DC", text("精良", "精良", "Rare"), 5, 2],
    [Quality.PURPLE, "#9A5BDB", text("史诗", "史詩", "Epic"), 10, 4],
    [Quality.GOLD, "#F09A26", text("传说", "傳說", "Legendary"), 20, 7],
    [Quality.RED, "#E24A38", text("神话", "神話", "Mythic"), 35, 11],
    [Quality.BRIGHT_GREEN, "#2BD48A", text("森灵", "森靈", "Sylvan"), 50, 16],
    [Quality.BRIGHT_BLUE, "#22BDF2", text("星辉", "星輝", "Starlit"), 70, 22],
    [Quality.COLOURS, "#FFD75A", text("虹彩", "虹彩", "Prismatic"), 90, 28],
  ] as const
).map(([id, colour, nameId, equipNeedPlayerLevel, equipNeedBoxLevel]) => ({
  id,
  colour,
  nameId,
  equipNeedPlayerLevel,
  equipNeedBoxLevel,
}));

// Filters name the quality 0 for "any".
rows("QualityResource", [{ id: 0, colour: "#EAD9BF", nameId: text("任意", "任意", "Any"), resPath: "default" }]);
// The whole entry becomes the row, both needed levels included, and the picture path is the id as
// text.
rows(
  "QualityResource",
  qualities.map((quality) => ({ ...quality, equipNeedOpenDays: 1, resPath: `${quality.id}` })),
);
