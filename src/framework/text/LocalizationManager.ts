import { DataCache } from "../../config/DataCache.ts";
import { SpriteFrame } from "../../engine/assets/Asset.ts";
import { output } from "../../engine/base/console.ts";
import type { Sprite } from "../../engine/draw/Sprite.ts";
import { GameEvent } from "../events/GameEvent.ts";
import { vemo } from "../vemo.ts";
import { expectAt } from "../window/onTheWay.ts";
import { EvalMathHelper } from "./EvalMathHelper.ts";
import { StringHelper } from "./StringHelper.ts";

const STORE_KEY = "language2";
/** The entry that the launch reads, when no role is known yet. */
const STORE_KEY_WITHOUT_ROLE = `${STORE_KEY}_`;

const SUFFIXES: Record<string, string> = { cn: "", tc: "_tc", en: "_en" };

interface Texts {
  cn: string;
  tc: string;
  en: string;
}

/** The texts of the game by number, in the language that the player picked. */
export class LocalizationManager {
  private static current: string | undefined;
  private static singleton: LocalizationManager | undefined;

  static get instance(): LocalizationManager {
    LocalizationManager.singleton ??= new LocalizationManager();
    return LocalizationManager.singleton;
  }

  static get currentLanguage(): string {
    return LocalizationManager.current ?? "cn";
  }

  /** Whether the texts are loaded. */
  static get ready(): boolean {
    return Boolean(DataCache.tables?.TbLanguage);
  }

  async Setup(): Promise<void> {
    // After a failed login the store still has a role, which may never have picked one.
    let language = vemo.storage.get(STORE_KEY_WITHOUT_ROLE, "", false);
    if (!language) {
      language = vemo.config.game!.defaultLanguage;
      vemo.storage.set(STORE_KEY_WITHOUT_ROLE, language, false);
    }
    LocalizationManager.current = language;
  }

  ChangeLanguage(code: string): void {
    if (code === LocalizationManager.current) return;
    LocalizationManager.current = code;
    vemo.storage.set(STORE_KEY, code);
    vemo.storage.set(STORE_KEY_WITHOUT_ROLE, code, false);
    vemo.message.dispatchEvent(GameEvent.LanguageChanged, code);
  }

  get(textId: number): string {
    return this.pick(DataCache.tables?.TbLanguage?.get(textId), "多语言表无法找到该数据", textId);
  }

  /** The text with the values in place of its "%s". */
  fill(textId: number, ...values: readonly unknown[]): string {
    return StringHelper.replace(this.get(textId), "%s", values);
  }

  getError(code: number): string {
    return this.pick(DataCache.tables?.TbErrorCode?.get(code), "错误码表无法找到该数据", code);
  }

  /** The last picture asked for is the one that the sprite shows, in whatever order the pictures arrive. */
  setSpriteFrame(sprite: Sprite, path: string, onDone?: () => void, localised = false): void {
    const wanted = { path: `${localised ? this.getSpriteLocation(path) : path}/spriteFrame` };
    lastWanted.set(sprite, wanted);
    const arrived = expectAt(sprite.node);
    // A row may ask for the same picture each time it is drawn: only the last request is repeated.
    const isLast = (): boolean => sprite.isValid && lastWanted.get(sprite) === wanted;
    vemo.res.loadWhile(isLast, wanted.path, SpriteFrame, (error, frame) => {
      arrived();
      if (error) output.log("error:", error);
      if (!frame) return;
      if (!sprite.isValid) {
        vemo.log.logView("setSpriteFrame:targetSprite 不存在");
        return;
      }
      if (lastWanted.get(sprite)?.path !== wanted.path) return;
      sprite.spriteFrame = frame;
      onDone?.();
    });
  }

  /** A picture that is still on its way to the sprite isn't shown any more. */
  dropSpriteFrame(sprite: Sprite): void {
    lastWanted.delete(sprite);
  }

  getSpriteLocation(path: string): string {
    const suffix = SUFFIXES[LocalizationManager.currentLanguage];
    if (suffix === undefined) {
      output.error(`Error:getSpriteLocation error! not found Sprite location - ${LocalizationManager.currentLanguage}`);
    }
    return path + (suffix ?? "");
  }

  getPassiveSkillDesc(passiveId: number, level: number): string {
    const skill = DataCache.tables?.TbPassiveSkill?.get(passiveId);
    if (!skill) {
      output.error(`获取被动描述错误,不存在被动编号:${passiveId}`);
      return "";
    }
    return this.getPassiveSkillDesc2(this.get(skill.descId), skill.descParms, level);
  }

  /** Each formula, worked out at the level, fills the next "%s" of the template. */
  getPassiveSkillDesc2(template: string, formulas: readonly string[], level: number): string {
    if (!template) {
      output.error("获取被动描述错误,不存在desc");
      return "";
    }
    const values = formulas.map((formula) => this.evaluate(formula, level > 0 ? level : 1));
    return StringHelper.replace(template, "%s", values);
  }

  private evaluate(formula: string, level: number): string {
    try {
      const result = EvalMathHelper.expressionCalc(formula, { LV: level });
      if (!Number.isNaN(result)) return String(result);
      vemo.log.logBattleError(`被动技能描述公式${formula}计算结果异常 ${result}`);
    } catch {
      output.error(`被动技能描述公式计算错误 ${formula}`);
    }
    return "?";
  }

  private pick(row: Texts | undefined, complaint: string, id: number): string {
    if (!row) {
      output.error(`${complaint}${id}`);
      return "";
    }
    const language = LocalizationManager.currentLanguage;
    if (language === "cn" || language === "tc" || language === "en") return row[language];
    output.error(`发现错误的语言类型：${language}`);
    return row.cn;
  }
}

/** What each sprite was last asked to show. */
const lastWanted = new WeakMap<Sprite, { readonly path: string }>();

/** `texts.get(900000001)` */
export const texts = LocalizationManager.instance;
