import { inspect } from "node:util";
import type { Plugin } from "vite";
import { sdkSettings } from "../src/boot/sdk/sdkSettings.ts";

/** Who can log the player in, by what is built. */
const loginTypes = { page: ["RUD", "RUD2", "TEST2"], miniGame: ["PLV", "TEST2"] };

type Target = keyof typeof loginTypes;
type Settings = Readonly<Record<string, string | undefined>>;

/** Refuses to build what can't work, and says why. */
export const checkSettings = (target: Target): Plugin => ({
  name: "settings",
  apply: "build",
  config() {
    const found = [...faultsOf(target, process.env)].join("\n");
    // A trace of the build tool would hide the sentences.
    if (found) throw Object.assign(new Error(found), { [inspect.custom]: () => found });
  },
});

/** What would keep players out of a client that is built with these settings. An empty one counts as none. */
export function* faultsOf(target: Target, settings: Settings): Iterable<string> {
  const { LOGIN_TYPE: type, LOGIN_VERSION: version, LOGIN_ADDRESS: login, ASSET_ADDRESS: assets } = settings;
  const types = loginTypes[target];
  if (type && !types.includes(type)) yield `LOGIN_TYPE is "${type}", but can only be ${types.join(" or ")}.`;
  // A part counts up to 999, and without one the version would be older than all others.
  if (version && !/^\d{1,3}(\.\d{1,3}){2}$/.test(version))
    yield `LOGIN_VERSION is "${version}", but has to be three numbers below 1000, as in 1.3.0.`;
  if (login) yield* serviceFaults("LOGIN_ADDRESS", login, target);
  if (assets) yield* addressFaults("ASSET_ADDRESS", assets, target);
  else if (target === "miniGame") yield "ASSET_ADDRESS is missing: nothing lies beside a mini-game.";
  if (assets?.endsWith("/")) yield `ASSET_ADDRESS is "${assets}", but must not end with a slash.`;
  yield* sdkFaults(target, settings);
}

/** So begins what is meant for a server, as "cdn.example/assets", "192.168.1.5/" and "https//cdn.example". */
const serverName = /^(https?|localhost|\d+(\.\d+){3}|[^/]*:[^/]*|[^/]*\w\.[a-z]{2,})(\/|$)/i;

function* addressFaults(name: string, address: string, target: Target): Iterable<string> {
  const isWhole = /^https?:\/\/(?!https?[:/])[^/]/i.test(address) && URL.canParse(address);
  // A path beside the page will do for that.
  const isPath = !serverName.test(address);
  if (!isWhole && (target === "miniGame" || !isPath))
    yield `${name} is "${address}", but has to begin with https:// and the server's name.`;
  if (/[\s"<>\\?#]/.test(address))
    yield `${name} is "${address}", but paths are added to it: no ?, # or blank can stand there.`;
}

function* serviceFaults(name: string, address: string, target: Target): Iterable<string> {
  yield* addressFaults(name, address, target);
  if (!address.endsWith("/")) yield `${name} is "${address}", but has to end with a slash.`;
}

function* sdkFaults(target: Target, { LOGIN_TYPE, SDK_SETTINGS }: Settings): Iterable<string> {
  const given = readRecord(SDK_SETTINGS || "{}");
  if (!given) return yield 'SDK_SETTINGS has to be JSON, as in {"adUnitId":"7"}.';
  for (const [key, value] of Object.entries(given)) {
    if (!Object.hasOwn(sdkSettings, key))
      yield `SDK_SETTINGS has "${key}", but can only have ${Object.keys(sdkSettings).join(", ")}.`;
    else if (typeof value !== "string") yield `SDK_SETTINGS has a ${key} that is no text.`;
  }
  if (target !== "miniGame" || LOGIN_TYPE === "TEST2") return;
  if (given.unionServer) yield* serviceFaults("The unionServer of SDK_SETTINGS", String(given.unionServer), target);
  else yield "SDK_SETTINGS lacks the unionServer, which logs the players of a mini-game in.";
}

function readRecord(text: string): Record<string, unknown> | undefined {
  try {
    const value: unknown = JSON.parse(text);
    return value instanceof Object && !Array.isArray(value) ? { ...value } : undefined;
  } catch {
    return undefined;
  }
}
