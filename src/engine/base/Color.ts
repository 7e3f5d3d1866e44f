/** A colour with its alpha, each part from 0 to 255. Colours are values: a change makes a new one. */
export class Color {
  static readonly white = new Color(255, 255, 255);
  static readonly black = new Color(0, 0, 0);

  constructor(
    readonly r: number,
    readonly g: number,
    readonly b: number,
    readonly a = 255,
  ) {}

  /** "#rgb", "#rrggbb" or "#rrggbbaa", with or without "#"; anything else is white. */
  static hex(text: string): Color {
    let digits = text.startsWith("#") ? text.slice(1) : text;
    if (digits.length === 3) digits = digits.replace(/./g, "$&$&");
    if (!/^([\da-f]{6}|[\da-f]{8})$/i.test(digits)) return Color.white;
    const part = (index: number): number => Number.parseInt(digits.slice(index, index + 2), 16);
    return new Color(part(0), part(2), part(4), digits.length === 8 ? part(6) : 255);
  }

  withAlpha(alpha: number): Color {
    return new Color(this.r, this.g, this.b, alpha);
  }

  /** Without its hue, as bright as the eye sees it. */
  get gray(): Color {
    const light = Math.round(0.299 * this.r + 0.587 * this.g + 0.114 * this.b);
    return new Color(light, light, light, this.a);
  }

  equals(other: Color): boolean {
    return this.r === other.r && this.g === other.g && this.b === other.b && this.a === other.a;
  }

  /** "#rrggbb", without the alpha, which the drawing keeps apart. */
  toString(): string {
    return `#${((1 << 24) | (this.r << 16) | (this.g << 8) | this.b).toString(16).slice(1)}`;
  }
}
