import { Texture } from "../assets/Asset.ts";
import { Color } from "../base/Color.ts";
import { output } from "../base/console.ts";
import { decodePicture, type WebPicture } from "./WebPicture.ts";

/** Pictures as pixels, texts and files, where the host is a browser. */
export class ImageUtil {
  /** Column and row count from 1, at the upper left corner. */
  static getPixelColor({ picture, width, height }: Texture, x: number, y: number): Color {
    const pen = canvasOf((picture as WebPicture).pixels.image, width, height);
    const [r = 0, g = 0, b = 0, a = 0] = pen.getImageData(x - 1, y - 1, 1, 1).data;
    return new Color(r, g, b, a);
  }

  /** The picture at an address as a data address; empty for anything but PNG and JPEG. */
  static async imageToBase64(address: string, onDone?: (data: string) => void): Promise<string> {
    const kind = /\.(png|jpe?g)/.exec(address)?.[1];
    let data = "";
    if (kind) {
      const image = new Image();
      image.crossOrigin = "anonymous";
      image.src = address;
      await image.decode();
      const pen = canvasOf(image, image.naturalWidth, image.naturalHeight);
      data = pen.canvas.toDataURL(kind === "png" ? "image/png" : "image/jpeg");
    } else output.warn("Not a jpg/jpeg or png resource!");
    onDone?.(data);
    return data;
  }

  static async base64ToTexture(dataAddress: string): Promise<Texture> {
    return new Texture("", await decodePicture(ImageUtil.base64ToBlob(dataAddress)));
  }

  static base64ToBlob(dataAddress: string): Blob {
    const [header = "", payload = ""] = dataAddress.split(",");
    const bytes = Uint8Array.from(atob(payload), (letter) => letter.charCodeAt(0));
    return new Blob([bytes], { type: /image\/[\w+.-]+/.exec(header)?.[0] ?? "" });
  }
}

function canvasOf(image: CanvasImageSource, width: number, height: number): CanvasRenderingContext2D {
  const canvas = document.createElement("canvas");
  canvas.width = width;
  canvas.height = height;
  const pen = canvas.getContext("2d")!;
  pen.drawImage(image, 0, 0, width, height);
  return pen;
}
