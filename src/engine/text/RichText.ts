import type { SpriteFrame } from "../assets/Asset.ts";
import { Color } from "../base/Color.ts";
import { inversePoint, type Rect, type Vec2 } from "../base/math.ts";
import { registerComponents } from "../core/classes.ts";
import { storedFields } from "../core/storedFields.ts";
import type { UITransform } from "../core/UITransform.ts";
import type { DrawCommand, DrawList, TextPiece } from "../draw/commands.ts";
import { pictureCommand } from "../draw/pictureCommand.ts";
import { breakLines } from "./lines.ts";
import { type Link, parseMarkup, type RichRun } from "./markup.ts";
import { measurer } from "./measurer.ts";
import { measureLines, placeLines } from "./place.ts";
import { TextRenderer } from "./TextRenderer.ts";

/** Height of a picture that states none, as a multiple of the font size around it. */
const PICTURE_HEIGHT = 1.2;

interface LinkEvent {
  touch: Vec2 & { startX: number; startY: number };
}

/** A component beside the text that answers its links. */
interface LinkListener {
  onClicked?(event: LinkEvent, param: string): void;
}

/**
 * Text with colours, sizes, outlines, pictures and links in it; `markup.ts` knows the tags. The node takes the size of the
 * text, within the assignment that changes it. A tapped link calls `onClicked` of the node's components.
 */
export class RichText extends TextRenderer {
  /** Finds the picture of an "img" tag: only the game knows in which bundle its pictures lie. */
  static findPicture: (path: string, done: (frame: SpriteFrame | undefined) => void) => void = () => {};

  /** Where lines break; 0: only where the text says so. */
  declare maxWidth: number;
  /** The path of the text's own atlas. With one, "img" tags name its pictures; without, whole paths. */
  imageAtlas = "";
  protected _maxWidth = 0;
  protected override _horizontalAlign: RichText["horizontalAlign"] = "left";
  private sizing = false;
  private measured = -1;
  private drawnColor: Color | undefined;
  private commands: Exclude<DrawCommand, { kind: "clip" | "unclip" }>[] = [];
  private links: { box: Rect; link: Link }[] = [];
  private readonly pictures = new Map<string, SpriteFrame | undefined>();

  override onDisplaced(): void {
    super.onDisplaced();
    this.node.off("touch-end", this.onTouchEnd, this);
  }

  override refresh(): void {
    if (this.sizing || !this.node?.transform) return;
    this.measured = measurer.version;
    this.drawnColor = this.color;
    this.layOut(this.node.transform);
    // Who listens takes the touches of what lies below: only a text with links does.
    if (this.links.length > 0) this.node.on("touch-end", this.onTouchEnd, this);
    else this.node.off("touch-end", this.onTouchEnd, this);
  }

  override draw(list: DrawList, alpha: number): void {
    if (this.measured !== measurer.version || this.drawnColor !== this.color) this.refresh();
    for (const command of this.commands) {
      command.alpha = alpha;
      list.push(command);
    }
  }

  private layOut(transform: UITransform): void {
    const runs = parseMarkup(this._string, {
      font: this._font,
      size: this._fontSize,
      bold: false,
      italic: false,
      underline: false,
      color: this.color.withAlpha(255),
      outlineColor: Color.black,
      outlineWidth: 0,
    });
    for (const run of runs) if (run.picture) this.sizePicture(run, run.picture);
    const broken = breakLines(runs, this._maxWidth || undefined);
    const { lines, width, height } = measureLines(broken, this._lineHeight, this._fontSize);
    this.sizing = true;
    transform.setSize(this._maxWidth || width, height);
    this.sizing = false;

    const pieces: TextPiece[] = [];
    const matrix = this.node.world;
    this.commands = [];
    this.links = [];
    const box = { x: transform.left, y: transform.bottom, width: transform.width, height: transform.height };
    placeLines(lines, box, { horizontal: this._horizontalAlign, vertical: "top" }, (segment, x, y, line) => {
      const { run, text, width } = segment;
      if (run.link) {
        this.links.push({ link: run.link, box: { x, y: y - line.size * 0.25, width, height: line.size * 1.25 } });
      }
      if (run.picture) this.placePicture(run.picture, x, y + line.size * 0.365);
      else if (text !== "") pieces.push({ text, x, y, width, style: run.style });
    });
    if (pieces.length > 0) this.commands.push({ kind: "text", matrix, alpha: 1, pieces });
  }

  /** A picture that states no size is as high as its line's letters, in its own proportions. */
  private sizePicture(run: RichRun, picture: NonNullable<RichRun["picture"]>): void {
    const frame = this.pictureAt(picture.path);
    const ratio = frame ? frame.rect.width / frame.rect.height : 1;
    if (!picture.height) picture.height = picture.width ? picture.width / ratio : run.style.size * PICTURE_HEIGHT;
    if (!picture.width) picture.width = picture.height * ratio;
    run.fixedWidth = picture.width;
  }

  private pictureAt(path: string): SpriteFrame | undefined {
    if (path === "" || this.pictures.has(path)) return this.pictures.get(path);
    this.pictures.set(path, undefined);
    RichText.findPicture(this.imageAtlas ? `${this.imageAtlas}/${path}` : path, (frame) => {
      if (!frame || !this.isValid) return;
      this.pictures.set(path, frame);
      this.refresh();
    });
    return this.pictures.get(path);
  }

  private placePicture({ path, width, height }: NonNullable<RichRun["picture"]>, x: number, middle: number): void {
    const frame = this.pictures.get(path);
    if (!frame) return;
    this.commands.push(pictureCommand(this.node.world, frame, { x, y: middle - height / 2, width, height }));
  }

  private onTouchEnd(event: LinkEvent): void {
    const { x, y, startX, startY } = event.touch;
    const link = this.linkAt(x, y);
    // A finger that came from elsewhere has scrolled, not tapped.
    if (!link || this.linkAt(startX, startY) !== link) return;
    for (const component of this.node.components) (component as LinkListener).onClicked?.(event, link.param);
  }

  private linkAt(worldX: number, worldY: number): Link | undefined {
    const { x, y } = inversePoint(this.node.worldMatrix, worldX, worldY);
    return this.links.find(({ box }) => x >= box.x && x <= box.x + box.width && y >= box.y && y <= box.y + box.height)
      ?.link;
  }
}

storedFields(RichText, ["maxWidth"], (text) => text.refresh());
registerComponents(RichText);
