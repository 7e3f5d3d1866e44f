import { output } from "../../engine/base/console.ts";
import { JsonHelper } from "../storage/JsonHelper.ts";

export class ObjectUtil {
  static isObject(value: unknown): value is object {
    return Object.prototype.toString.call(value) === "[object Object]";
  }

  /** Copies all the way down, dates and maps too; an object of a class becomes a plain record of its own fields. */
  static deepCopy<T>(value: T): T;
  static deepCopy(value: unknown): unknown {
    if (typeof value !== "object" || value === null) return value;
    if (value instanceof Date) return new Date(value);
    if (Array.isArray(value)) return value.map((part) => ObjectUtil.deepCopy(part));
    if (value instanceof Map) return new Map([...value].map(([key, part]) => [key, ObjectUtil.deepCopy(part)]));
    if (value instanceof Object) {
      return Object.fromEntries(Object.entries(value).map(([key, part]) => [key, ObjectUtil.deepCopy(part)]));
    }
    output.warn("不支持的类型：", value);
    return undefined;
  }

  /** A copy by way of JSON: functions and absent fields are left out, and dates become texts. */
  static copy<T>(value: T): T {
    return JsonHelper.ToObject<T>(JsonHelper.ToJson(value));
  }
}
