import { mkdirSync, rmSync, writeFileSync } from "node:fs";
import { join } from "node:path";
import type { Language, Stop } from "../../sandbox/tour/stop.ts";
import type { Report } from "./Report.ts";
import type { TourPage } from "./TourPage.ts";

/** More on one contact sheet would be too small to judge. */
const SHEET = { columns: 6, pictures: 18 };

export const fileName = (text: string): string => text.replace(/[^\p{L}\p{N}]+/gu, "-");

interface LookOptions {
  readonly stops: readonly Stop[];
  readonly languages: readonly Language[];
  readonly folder: string;
}

/** Saves a screenshot of each stop, also of one that was never reached, and a contact sheet of them. */
export async function look(page: TourPage, report: Report, { stops, languages, folder }: LookOptions): Promise<void> {
  rmSync(folder, { recursive: true, force: true });
  mkdirSync(folder, { recursive: true });
  const save = (name: string, picture: Buffer | undefined): void => {
    if (!picture) return;
    const file = join(folder, `${fileName(name)}.png`);
    writeFileSync(file, picture);
    console.log(file);
  };
  const visits = stops.flatMap(({ name }) => languages.map((language) => ({ name, language })));
  for (let first = 0; first < visits.length; first += SHEET.pictures) {
    for (const { name, language } of visits.slice(first, first + SHEET.pictures)) {
      report.add(`${name} (${language})`, await page.visit(name, language));
      save(`${name} ${language}`, await page.picture(`${name} · ${language}`));
    }
    save(first === 0 ? "sheet" : `sheet ${first / SHEET.pictures + 1}`, await page.sheet(SHEET.columns));
    // A page that has painted a hundred stops holds gigabytes of their pictures.
    await page.close();
  }
}
