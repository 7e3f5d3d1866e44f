import { readUtf8 } from "../../engine/base/utf8.ts";
import { miniGame } from "./MiniGameGlobal.ts";

/**
 * The few parts of a web page that drawing and loading use, made from what the platform has. The build puts these names in
 * place of the page's own, which don't exist here.
 */
export const document = {
  createElement: (): HTMLCanvasElement => miniGame.createCanvas(),
  /** The platform's own faces are always there. */
  fonts: { check: () => true, load: async () => [] },
};

export function Path2D(): Path2D {
  return miniGame.createPath2D();
}

export const performance = { now: (): number => globalThis.performance?.now() ?? Date.now() };

interface Blob {
  readonly type: string;
  /** A data address. */
  readonly address: string;
  slice(from: number, to: number): { text(): Promise<string> };
}

export function Blob([bytes]: [Uint8Array], { type }: { type: string }): Blob {
  const buffer = bytes.slice().buffer as ArrayBuffer;
  return {
    type,
    address: `data:${type};base64,${miniGame.arrayBufferToBase64(buffer)}`,
    slice: (from, to) => ({ text: async () => readUtf8(bytes.subarray(from, to)) }),
  };
}

export function fetch(url: string): Promise<unknown> {
  return new Promise((resolve, reject) => {
    miniGame.request({
      url,
      method: "GET",
      dataType: "text",
      responseType: "arraybuffer",
      fail: ({ errMsg }) => reject(new Error(errMsg)),
      success: ({ statusCode: status, data, header }) => {
        const buffer = data as ArrayBuffer;
        const names = new Map(Object.entries(header).map(([name, value]) => [name.toLowerCase(), value]));
        const type = names.get("content-type") ?? "";
        resolve({
          ok: status >= 200 && status < 300,
          status,
          headers: { get: (name: string) => names.get(name.toLowerCase()) ?? null },
          arrayBuffer: async () => buffer,
          blob: async () => Blob([new Uint8Array(buffer)], { type }),
          json: async () => JSON.parse(readUtf8(new Uint8Array(buffer))),
        });
      },
    });
  });
}

export const URL = { createObjectURL: ({ address }: Blob): string => address, revokeObjectURL: (): void => {} };

/** The platform's picture, with what a page's has besides. */
export function Image(): HTMLImageElement {
  const image = miniGame.createImage();
  const decode = (): Promise<void> =>
    new Promise((resolve, reject) => {
      image.onload = () => {
        Object.assign(image, { naturalWidth: image.width, naturalHeight: image.height });
        resolve();
      };
      image.onerror = () => reject(new Error("the picture can't be read"));
    });
  return Object.assign(image, { decode });
}

export async function createImageBitmap({ address }: Blob): Promise<HTMLImageElement> {
  const image = Image();
  const decoded = image.decode();
  image.src = address;
  await decoded;
  return image;
}
