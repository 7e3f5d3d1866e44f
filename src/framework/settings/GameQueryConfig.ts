import { host } from "../../platform/Host.ts";
import { Logger } from "../log/Logger.ts";
import { StringUtil } from "../text/StringUtil.ts";

/** The parameters of the page address; none where the client runs outside a browser. */
export class GameQueryConfig {
  readonly data: ReadonlyMap<string, string>;

  constructor() {
    this.data = host.flags.browser ? readParameters(host.pageAddress) : new Map();
    // Values may be tokens, so only the names are told.
    if (host.flags.browser) Logger.logConfig2([...this.data.keys()], "查询参数");
  }

  get debug(): string | undefined {
    return this.data.get("debug");
  }
  get username(): string | undefined {
    return this.data.get("username");
  }
  get lang(): string {
    return this.data.get("lang") || "zh";
  }
}

function readParameters(address: string): Map<string, string> {
  const parameters = new Map<string, string>();
  for (const piece of (address.split("?")[1] ?? "").split("&")) {
    const equals = piece.indexOf("=");
    if (equals >= 0) parameters.set(decode(piece.slice(0, equals)), decode(piece.slice(equals + 1)));
  }
  if (!parameters.get("username")) parameters.set("username", StringUtil.guid());
  return parameters;
}

/** A text with a stray "%" stays as it is: a mistyped address must not keep the game from starting. */
function decode(text: string): string {
  try {
    return decodeURIComponent(text);
  } catch {
    return text;
  }
}
