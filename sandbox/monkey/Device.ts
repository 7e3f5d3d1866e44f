import { cosmeticRandom } from "../../src/battle/manager/chance.ts";
import { clock } from "../../src/engine/base/clock.ts";
import { Toggle } from "../../src/engine/widgets/Toggle.ts";
import { jitter } from "../../src/framework/motion/vibrations.ts";
import { seeded } from "../../src/framework/random/RandomManager.ts";
import { EncryptUtil } from "../../src/framework/storage/EncryptUtil.ts";
import { LocalizationManager } from "../../src/framework/text/LocalizationManager.ts";
import { vemo } from "../../src/framework/vemo.ts";
import { sandboxSource } from "../content.ts";
import { untilGame, untilLogin } from "../tour/launch.ts";
import { Outing } from "../tour/Outing.ts";
import { nodeNamed } from "../tour/screen.ts";
import { brakes } from "../tour/stop.ts";
import { type Portrait, portrait } from "./portrait.ts";
import { Running, type World } from "./worlds.ts";

/** All that a login depends on. Two clients that are given the same must come out the same. */
export interface Login {
  readonly world: World;
  /** The server's. */
  readonly date: number;
  readonly deviceDate: number;
  /** It belongs to the device, and a tap may have changed it. */
  readonly language: string;
  /** In plain words, without the entries of other roles. */
  readonly storage: ReadonlyMap<string, string>;
}

/** As long as can be before the battle's governor would begin to leave things out. */
const FRAME_MS = 35;
/**
 * Milliseconds from the login window to the tap on Enter, and to when all is answered and the pop-ups have come. They are fixed,
 * so that two clients meet the server at the same moments.
 */
const ENTERED = 8000;
const SETTLED = 13_000;

/** The storage hides its keys behind digests. */
const plainKeys = new Map<string, string>();
const { md5 } = EncryptUtil;
EncryptUtil.md5 = (text) => {
  const digest = md5(text);
  plainKeys.set(digest, text);
  return digest;
};

/** The end of a key that belongs to a role, or to nobody before the first login. */
const OWNER = /_(\d+_\d{11}|)$/;

/** A launched client, which may log in to one world after another. */
export class Device {
  readonly outing = new Outing({ name: "LoginView", window: "LoginView" }, "en", {
    source: sandboxSource(),
    frameSeconds: FRAME_MS / 1000,
    breathe: () => {
      this.running?.machine.advance(FRAME_MS);
      return new Promise(setImmediate);
    },
  });
  running: Running | undefined;

  /** In plain words. */
  get storage(): Map<string, string> {
    const { items } = this.outing.stage.host.storage;
    return new Map([...items].map(([key, value]) => [plainKeys.get(key) ?? key, EncryptUtil.aesDecrypt(value)]));
  }

  /** Puts the device's settings as they were before that login. */
  restore({ language, storage }: Login): void {
    LocalizationManager.instance.ChangeLanguage(language);
    vemo.storage.clear();
    for (const [key, value] of storage) vemo.storage.set(key, value, false);
  }

  /** The entries of this role, and those of the whole device. */
  storageOf({ user }: World): Map<string, string> {
    return new Map([...this.storage].filter(([key]) => (OWNER.exec(key)?.[1] ?? user) === user));
  }

  /** What only this role may write, a line each. The login window keeps its two entries under whoever played last. */
  privateTo({ user }: World): string[] {
    const own = [...this.storage].filter(([key]) => key.endsWith(`_${user}`) && !/^login[_.]/i.test(key));
    return own.map(([key, value]) => `${key} = ${value}`);
  }

  /** Whoever logs in next does so there. */
  connect(world: World, date: number): Running {
    const { host } = this.outing.stage;
    this.running = new Running(world, date);
    host.server = this.running.server;
    // The host's records would keep whoever has asked.
    host.sent.length = host.requests.length = 0;
    return this.running;
  }

  /** From the login window, by its taps. */
  async logIn({ world, date }: Login): Promise<Portrait> {
    const { visitor } = this.outing;
    const { machine } = this.connect(world, date);
    await visitor.type("AccountInput", world.account);
    await visitor.tap("LoginBtn");
    await visitor.until("enterBtn");
    // The tick is kept, and so only some logins have to set it.
    const isAgreed = nodeNamed("privacyToggle")?.getComponent(Toggle)?.isChecked;
    if (!isAgreed) await visitor.tap("privacyToggle");
    const enter = await visitor.reach("enterBtn");
    await visitor.until(() => machine.now() >= ENTERED);
    Math.random = seeded(date);
    for (const chance of [vemo.random, cosmeticRandom, jitter]) chance.setSeed(date);
    await visitor.tapAt(enter);
    await untilGame(visitor);
    // How far a fight has come depends on what had to be loaded for it.
    const releases = brakes.map((halt) => halt());
    await visitor.until(() => machine.now() >= SETTLED);
    const taken = portrait(this.storageOf(world));
    for (const release of releases) release();
    return taken;
  }
}

/** What a client that has never seen another role makes of a login. */
export async function freshPortrait(login: Login): Promise<Portrait> {
  const device = new Device();
  const { visitor, stage } = device.outing;
  await untilLogin(visitor);
  stage.clock.advance(Math.max(0, login.deviceDate - clock.date()));
  device.restore(login);
  return device.logIn(login).finally(() => device.outing.end());
}
