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
 * Sound through Web Audio. Browsers keep a page silent until it is touched: until then the context's time stands still, so
 * music that was started earlier begins with the first touch. A hidden page is silent.
 */
export class WebSound implements SoundOutput {
  private readonly context = new AudioContext();

  constructor(page: Document = document) {
    const wake = (): void => {
      if (this.context.state !== "running" && !page.hidden) void this.context.resume();
    };
    // Some browsers count only the end of a touch, and any may take the sound away again later.
    for (const event of ["pointerdown", "pointerup", "keydown"]) page.addEventListener(event, wake, true);
    page.addEventListener("visibilitychange", () => {
      if (page.hidden) void this.context.suspend();
      else wake();
    });
  }

  /** Decodes WAV, OGG or MP3, whatever the browser knows. */
  async decode(bytes: Uint8Array): Promise<Sound> {
    // Decoding takes the buffer away from its owner, so it gets a copy.
    return new WebClip(await this.context.decodeAudioData(bytes.slice().buffer));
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

const silence = ({ volume, loop }: PlayOptions): Voice => ({ volume, loop, time: 0, playing: false, stop() {} });
