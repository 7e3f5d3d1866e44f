import type { Sound } from "../assets/AssetSource.ts";
import type { PlayOptions, SoundOutput, Voice } from "../sound/SoundOutput.ts";

/** A decoded sound as the browser keeps it. */
class WebClip implements Sound {
  constructor(readonly buffer: AudioBuffer) {}

  get duration(): number {
    return this.buffer.duration;
  }
}

/**
 * Sound through Web Audio. While the host keeps the game silent the context's time stands still, so music that was started
 * meanwhile begins when it wakes.
 */
export class WebSound implements SoundOutput {
  private opened: AudioContext | undefined;
  private sleeps = false;

  /** A page stands still while its browser opens the sound, so that waits for the first one. */
  constructor(private readonly open: () => AudioContext) {}

  private get context(): AudioContext {
    if (!this.opened) {
      this.opened = this.open();
      if (this.sleeps) void this.opened.suspend();
    }
    return this.opened;
  }

  wake(): void {
    this.sleeps = false;
    if (this.opened && this.opened.state !== "running") void this.opened.resume();
  }
  sleep(): void {
    this.sleeps = true;
    void this.opened?.suspend();
  }

  /** Decodes WAV, OGG or MP3, whatever the host knows. */
  decode(bytes: Uint8Array): Promise<Sound> {
    return new Promise((resolve, reject) => {
      // Decoding takes the buffer away from its owner, so it gets a copy. Not every host answers with a promise as well.
      const decoding: Promise<unknown> | undefined = this.context.decodeAudioData(
        bytes.slice().buffer,
        (buffer) => resolve(new WebClip(buffer)),
        reject,
      );
      decoding?.catch(() => {});
    });
  }

  play(sound: Sound, options: PlayOptions): Voice {
    const { context } = this;
    if (!(sound instanceof WebClip) || (options.brief && context.state !== "running")) return silence(options);
    return new WebVoice(context, sound.buffer, options);
  }
}

class WebVoice implements Voice {
  playing = true;
  private readonly source: AudioBufferSourceNode;
  private readonly gain: GainNode;
  private readonly start: number;

  constructor(
    private readonly context: AudioContext,
    buffer: AudioBuffer,
    { volume, loop, time }: PlayOptions,
  ) {
    this.gain = context.createGain();
    this.gain.gain.value = volume;
    this.gain.connect(context.destination);
    this.source = context.createBufferSource();
    this.source.buffer = buffer;
    this.source.loop = loop;
    this.source.connect(this.gain);
    this.source.onended = () => {
      this.playing = false;
      this.gain.disconnect();
    };
    this.start = context.currentTime - time;
    this.source.start(0, time);
  }

  get volume(): number {
    return this.gain.gain.value;
  }
  set volume(value: number) {
    this.gain.gain.value = value;
  }
  get loop(): boolean {
    return this.source.loop;
  }
  set loop(value: boolean) {
    this.source.loop = value;
  }
  get time(): number {
    const { duration } = this.source.buffer!;
    const passed = this.context.currentTime - this.start;
    return this.loop ? passed % duration : Math.min(passed, duration);
  }
  stop(): void {
    this.playing = false;
    this.source.stop();
  }
}

/** Browsers keep a page silent until it is touched, and a hidden page should be silent. */
export function openPageSound(): WebSound {
  const sound = new WebSound(() => new AudioContext());
  const wake = (): void => {
    if (!document.hidden) sound.wake();
  };
  // Some browsers count only the end of a touch, and any may take the sound away again later.
  for (const event of ["pointerdown", "pointerup", "keydown"]) document.addEventListener(event, wake, true);
  document.addEventListener("visibilitychange", () => (document.hidden ? sound.sleep() : wake()));
  return sound;
}

const silence = ({ volume, loop }: PlayOptions): Voice => ({ volume, loop, time: 0, playing: false, stop() {} });
