/*
 * Chooses a supported language, has the pack load its assets and then announces the change.
 * `setLanguage` is the full path; loading or releasing alone leaves the current language as it is.
 * Codes are compared and turned into paths in lower case.
 */
import { EventDispatcher } from "../events/EventDispatcher.ts";
import { vemo } from "../vemo.ts";
import { LanguageData } from "./LanguageData.ts";
import { LanguagePack } from "./LanguagePack.ts";

export const LanguageEvent = {
  CHANGE: "LanguageEvent.CHANGE",
  RELEASE_RES: "LanguageEvent.RELEASE_RES",
} as const;

const DEFAULT = "zh";

/** Switches the language of the pack and of everything in the scene that shows it. */
export class LanguageManager extends EventDispatcher {
  languages = [DEFAULT, "en", "tr"];
  readonly pack = new LanguagePack();
  private fallback = DEFAULT;

  set default(code: string) {
    this.fallback = code || DEFAULT;
  }
  get current(): string {
    return LanguageData.current;
  }

  isExist(code: string): boolean {
    return this.languages.includes(code);
  }
  /**
   * Wraps around at the end: "en" is followed by "tr", and "tr" by "zh". Before a language is set
   * the index is -1, which leads to the first entry.
   */
  getNextLang(): string {
    return this.languages[(this.languages.indexOf(this.current) + 1) % this.languages.length]!;
  }
  getLangByID(id: string): string {
    return LanguageData.getLangByID(id);
  }

  /**
   * An empty or absent wish means the fallback, and so does an unsupported code. `onDone` gets
   * false, at once, if that language is already current, and true after loading and updating.
   */
  setLanguage(wanted: string | null | undefined, onDone: (changed: boolean) => void): void {
    let code = wanted?.toLowerCase() || this.fallback;
    if (!this.isExist(code)) {
      vemo.log.logConfig(`当前不支持【${code}】语言，将自动切换到【${this.fallback}】语言`);
      code = this.fallback;
    }
    if (code === this.current) return onDone(false);
    this.loadLanguageAssets(code, () => {
      vemo.log.logConfig(`当前语言为【${code}】`);
      // Must come before the update: the components build their paths and look up texts with this
      // value, and would otherwise show the former language again. Listeners of the event also
      // find it set.
      LanguageData.current = code;
      this.pack.updateLanguage(code);
      this.dispatchEvent(LanguageEvent.CHANGE, code);
      onDone(true);
    });
  }

  loadLanguageAssets(code: string, onDone: (code: string) => void): void {
    void this.pack.loadLanguageAssets(code.toLowerCase(), onDone);
  }
  releaseLanguageAssets(code: string): void {
    this.pack.releaseLanguageAssets(code.toLowerCase());
    this.dispatchEvent(LanguageEvent.RELEASE_RES, code.toLowerCase());
  }
}
