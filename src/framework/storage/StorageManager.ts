import { output } from "../../engine/base/console.ts";
import { host } from "../../platform/Host.ts";
import { EncryptUtil } from "./EncryptUtil.ts";
import { JsonHelper } from "./JsonHelper.ts";

/**
 * The player's settings and small flags. Keys are hidden behind a digest and values behind a cipher; unless asked for the
 * whole device, an entry belongs to the role that is logged in.
 */
export class StorageManager {
  private user = "";
  private encrypted = false;

  init(key: string, iv: string): void {
    EncryptUtil.initCrypto(key, iv);
    this.encrypted = true;
  }

  /** The role that the following calls are about: "<serverId>_<playerId>". */
  setUser(user: string): void {
    this.user = user;
  }

  set(key: string, value: unknown, roleScoped = true): void {
    if (!key) {
      output.error("存储的key不能为空");
      return;
    }
    if (value === null || value === undefined) {
      output.warn("存储的值为空，则直接移除该存储");
      this.remove(key, roleScoped);
      return;
    }
    if (typeof value === "function") {
      output.error("储存的值不能为方法");
      return;
    }
    let text: string;
    try {
      text = typeof value === "object" ? JsonHelper.ToJson(value) : String(value);
    } catch {
      output.error("解析失败，str = ", value);
      return;
    }
    host.storage.setItem(this.entryKey(key, roleScoped), this.encrypted ? EncryptUtil.aesEncrypt(text) : text);
  }

  get(key: string, defaultValue?: string, roleScoped?: boolean): string;
  get(key: null | undefined): undefined;
  get(key: string | null | undefined, defaultValue = "", roleScoped = true): string | undefined {
    if (!key) {
      output.error("存储的key不能为空");
      return undefined;
    }
    const entry = host.storage.getItem(this.entryKey(key, roleScoped));
    return (entry && this.open(entry, key)) || defaultValue;
  }

  getNumber(key: string, defaultValue = 0): number {
    const text = this.get(key);
    return text === "0" ? 0 : Number(text) || defaultValue;
  }

  getBool(key: string, defaultValue = false): boolean {
    return this.getNumber(key, defaultValue ? 1 : 0) !== 0;
  }

  setBool(key: string, flag: boolean): void {
    this.set(key, flag ? 1 : 0);
  }

  getJson<T>(key: string, defaultValue: T): T;
  getJson<T>(key: string): T | undefined;
  getJson<T>(key: string, defaultValue?: T): T | undefined {
    const text = this.get(key);
    if (!text) return defaultValue;
    try {
      return JsonHelper.ToObject<T>(text) || defaultValue;
    } catch {
      output.warn(`the stored value of ${key} is no JSON`);
      return defaultValue;
    }
  }

  remove(key: string, roleScoped = true): void {
    host.storage.removeItem(this.entryKey(key, roleScoped));
  }

  /** Drops everything, of every role and of the device. */
  clear(): void {
    host.storage.clear();
  }

  private entryKey(key: string, roleScoped: boolean): string {
    return EncryptUtil.md5(roleScoped ? `${key}_${this.user}` : key);
  }

  /** An entry that another key has locked, or that was written before there was one, counts as absent. */
  private open(entry: string, key: string): string {
    if (!this.encrypted || host.flags.preview) return entry;
    try {
      return EncryptUtil.aesDecrypt(entry);
    } catch {
      output.warn(`the stored value of ${key} can't be read`);
      return "";
    }
  }
}
