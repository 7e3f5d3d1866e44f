import { SpriteFrame } from "../engine/assets/Asset.ts";
import { assetManager } from "../engine/assets/AssetManager.ts";
import { RichText } from "../engine/text/RichText.ts";
import { HttpRequest } from "../net/http/HttpRequest.ts";
import { ResLoader } from "./assets/ResLoader.ts";
import type { AudioManager } from "./audio/AudioManager.ts";
import { MessageManager } from "./events/MessageManager.ts";
import "./motion/quickTweens.ts";
import type { LayerManager } from "./layers/LayerManager.ts";
import { Logger } from "./log/Logger.ts";
import { RandomManager } from "./random/RandomManager.ts";
import { Config } from "./settings/Config.ts";
import type { GameTimeManager } from "./start/GameTimeManager.ts";
import { StorageManager } from "./storage/StorageManager.ts";
import type { TimerManager } from "./timers/TimerManager.ts";

export const version = "1.1.4";

/**
 * The hub through which the client reaches the framework's services. The start-up adds those that need the scene or the
 * settings; code that runs before must not use them. Services of other rooms declare their member by merging.
 */
export interface Vemo {
  readonly log: typeof Logger;
  readonly config: Config;
  readonly message: MessageManager;
  readonly random: RandomManager;
  readonly storage: StorageManager;
  readonly res: ResLoader;
  readonly http: HttpRequest;
  timer: TimerManager;
  audio: AudioManager;
  gui: LayerManager;
  game: GameTimeManager;
}

export const vemo = {
  log: Logger,
  config: new Config(),
  message: MessageManager.Instance,
  random: RandomManager.instance,
  storage: new StorageManager(),
  res: new ResLoader(),
  http: new HttpRequest(),
} as Vemo;

RichText.findPicture = (path, done) => {
  const bundle = assetManager.getBundle(vemo.res.defaultBundleName);
  bundle?.load(`${path}/spriteFrame`, SpriteFrame, (_error, frame) => done(frame));
};
