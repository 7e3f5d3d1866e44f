/** In milliseconds, between two texts: no frame shall wait for many. */
const PAUSE = 20;

let turn = Promise.resolve();

const through = (content: string | Uint8Array<ArrayBuffer>, way: GenericTransformStream): Response =>
  new Response(
    new Response(content).body!.pipeThrough(way as ReadableWritablePair<Uint8Array<ArrayBuffer>, Uint8Array>),
  );

/**
 * Bytes that the browser has made or read have an object on its own heap, too. Kept for long, thousands of these would hold pages
 * there that are empty but for them.
 */
const copyOf = (bytes: Uint8Array<ArrayBuffer>): Uint8Array<ArrayBuffer> => bytes.slice();

export interface TextKeeper {
  /** In characters, if it is known. */
  readonly length?: number;
  read(): string | Promise<string>;
  /** Soon, for whoever won't read it for long. */
  pack?(): void;
}

/** A text that is kept for later. Packed it takes a sixth of the memory, where the browser can do that. */
export class SpareText implements TextKeeper {
  readonly length: number;
  private isAsked = false;
  private content: string | Uint8Array<ArrayBuffer>;

  constructor(text: string) {
    this.content = text;
    this.length = text.length;
  }

  read(): string | Promise<string> {
    const { content } = this;
    return typeof content === "string" ? content : through(copyOf(content), new DecompressionStream("gzip")).text();
  }

  pack(): void {
    if (this.isAsked || typeof CompressionStream === "undefined") return;
    this.isAsked = true;
    turn = turn.then(async () => {
      try {
        const packed = await through(this.content, new CompressionStream("gzip")).arrayBuffer();
        this.content = copyOf(new Uint8Array(packed));
      } catch {
        // As for want of memory: it stays as it is, and the next one has its turn.
      }
      await new Promise((resolve) => setTimeout(resolve, PAUSE));
    });
  }
}
