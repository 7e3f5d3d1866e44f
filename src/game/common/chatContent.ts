/** Reads the JSON that messages carry. Anybody may have typed it: what has the wrong shape counts as no JSON at all. */

import { DataCache } from "../../config/DataCache.ts";
import { AssistSysEnum, ChatSupportType, TextFormatEnum } from "../../config/openEnums.ts";
import { JsonUtil } from "../../framework/storage/JsonUtil.ts";
import { texts } from "../../framework/text/LocalizationManager.ts";

export interface SupportLink {
  readonly id: string;
  readonly type: ChatSupportType;
}

export interface AssistRequest {
  readonly assistId: string;
  readonly assistSysEnum: number;
}

export interface PacketNotice {
  /** In decimal digits, as the packets' store knows it. */
  readonly id: string;
  readonly configId: number;
  readonly expireTime: number;
}

type Fields = Readonly<Record<string, unknown>>;

function parse(text: unknown): unknown {
  try {
    return typeof text === "string" ? JSON.parse(text) : undefined;
  } catch {
    return undefined;
  }
}

const isFields = (value: unknown): value is Fields =>
  typeof value === "object" && value !== null && !Array.isArray(value);
const isPlain = (value: unknown): value is string | number => typeof value === "string" || typeof value === "number";

/** Long numbers under the given names keep all their digits, as texts. */
function fieldsOf(content = "", ...longNames: string[]): Fields {
  const value = parse(JsonUtil.jsonStringFormat(content, longNames));
  return isFields(value) ? value : {};
}

export const readId = (value: unknown): bigint | undefined =>
  isPlain(value) && /^\d{1,19}$/.test(String(value)) && BigInt(value) < 2n ** 63n ? BigInt(value) : undefined;

const knownText = (id: unknown): string | undefined =>
  isPlain(id) && DataCache.tables.TbLanguage.get(Number(id)) ? texts.get(Number(id)) : undefined;

export function readLink(content: string | undefined): SupportLink | undefined {
  const { id, type } = fieldsOf(content, "id");
  return isPlain(id) && typeof type === "number" && type in ChatSupportType ? { id: String(id), type } : undefined;
}

export function readAssist(content: string | undefined): AssistRequest | undefined {
  const fields = fieldsOf(content, "assistId");
  const { assistSysEnum } = fields;
  const assistId = isPlain(fields.assistId) ? String(fields.assistId) : undefined;
  return assistId !== undefined && typeof assistSysEnum === "number" ? { assistId, assistSysEnum } : undefined;
}

export const isKnownAssist = (kind: number): kind is AssistSysEnum => kind in AssistSysEnum;

export function readPacket(content: string | undefined): PacketNotice | undefined {
  const fields = fieldsOf(content, "id");
  const { configId } = fields;
  const [id, expireTime] = [readId(fields.id), readId(fields.expireTime)];
  if (id === undefined || expireTime === undefined || typeof configId !== "number") return undefined;
  return { id: String(id), configId, expireTime: Number(expireTime) };
}

/** A text of the tables with one value in it. */
export function tipText(content: string): string {
  const { languageId, params = "" } = fieldsOf(content);
  const template = knownText(languageId);
  const values = [params].flat();
  return template && values.every(isPlain) ? fillLiterally(template, values.join(",")) : content;
}

/** Unlike `texts.fill`, it takes no "%s" inside a name for a place. */
export const fillLiterally = (template: string, ...values: string[]): string =>
  template.replace(/%s/g, (place) => values.shift() ?? place);

/** What is done to the operator's words, and what to the values that are put into them. */
export interface Markup {
  words(text: string): string;
  value(text: string): string;
}

const asItIs = (text: string): string => text;
const PLAIN: Markup = { words: asItIs, value: asItIs };
const PLACE = /##(PLAYER_NAME|LANGUAGE_ID|RANK|NUMBER)##/g;

/** A record of a known text becomes that text with its places filled; all else stays as it was typed. */
export function systemText(content: string, markup = PLAIN): string {
  const { languageId, paramMap } = fieldsOf(content);
  const template = knownText(languageId);
  if (!template) return markup.words(content);
  const left = new Map<string, unknown>();
  for (const [key, values] of Object.entries(isFields(paramMap) ? paramMap : {})) {
    left.set(String(TextFormatEnum[Number(key)]), parse(values));
  }
  // In one pass, so that no value is read again.
  return markup.words(template).replace(PLACE, (place, kind: string) => {
    const values = left.get(kind);
    const value: unknown = Array.isArray(values) ? values.shift() : undefined;
    const text = kind === "LANGUAGE_ID" ? knownText(value) : value;
    return isPlain(text) ? markup.value(String(text)) : place;
  });
}
