import { clock } from "../../../engine/base/clock.ts";
import { EncryptUtil } from "../../../framework/storage/EncryptUtil.ts";
import { sdkSettings } from "../../sdk/sdkSettings.ts";

export type UnionRecord = Readonly<Record<string, unknown>>;

export class PlvUtil {
  /** The service computes the same from the record that it receives, so both leave out what is empty. */
  static getSign(record: UnionRecord): string {
    const pairs = Object.keys(record)
      .sort()
      .filter((key) => record[key] !== undefined && record[key] !== "")
      .map((key) => `${key}=${textOf(record[key])}`);
    return EncryptUtil.md5(pairs.join("&") + sdkSettings.unionSalt);
  }

  /** A random identifier of version 4. The time is mixed in, since some hosts start their random numbers alike. */
  static uuid(): string {
    let time = Math.floor(clock.date() + clock.now() * 1000);
    return "xxxxxxxx-xxxx-4xxx-yxxx-xxxxxxxxxxxx".replace(/[xy]/g, (place) => {
      const digit = Math.floor(time + Math.random() * 16) % 16;
      time = Math.floor(time / 16);
      return (place === "x" ? digit : (digit & 3) | 8).toString(16);
    });
  }
}

const textOf = (value: unknown): string => (typeof value === "object" ? JSON.stringify(value) : String(value));
