const MOST_TEXTS = 1000;

/**
 * Where texts are measured and painted apart from the screen. A browser keeps the shape of every text with the canvas that it was
 * written on, and that takes more than the text's pixels: so now and then a new canvas takes the old one's place.
 */
export class TextCanvas {
  private context: CanvasRenderingContext2D | undefined;
  private texts = 0;

  constructor(private readonly settings?: CanvasRenderingContext2DSettings) {}

  /** For one more text. What the last one has set may still be set. */
  next(): CanvasRenderingContext2D {
    if (this.texts++ % MOST_TEXTS === 0) {
      this.context = document.createElement("canvas").getContext("2d", this.settings)!;
    }
    return this.context!;
  }
}
