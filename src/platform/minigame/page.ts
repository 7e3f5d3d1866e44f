import type { HttpResult } from "./HostGlobal.ts";
import { miniGame } from "./MiniGameGlobal.ts";

/**
 * The few parts of a web page that drawing and loading use, made from what the platform has. The build puts these names in
 * place of the page's own, which don't exist here.
 */
export const document = {
  createElement: (): HTMLCanvasElement => miniGame.createCanvas(),
};

export function Path2D(): Path2D {
  return miniGame.createPath2D();
}

export const performance = { now: (): number => globalThis.performance?.now() ?? Date.now() };

interface Blob {
  readonly type: string;
  /** A data address. */
  readonly address: string;
}

export function Blob([content]: [Uint8Array | string], { type }: { type: string }): Blob {
  if (typeof content === "string") {
    return { type, address: `data:${type};charset=utf-8,${content.replace(/[%#\t\r\n]/g, encodeURIComponent)}` };
  }
  const buffer = content.slice().buffer as ArrayBuffer;
  return {
    type,
    address: `data:${type};base64,${miniGame.arrayBufferToBase64(buffer)}`,
  };
}

export const URL = {
  createObjectURL: ({ address }: Blob): string => address,
  revokeObjectURL(): void {},
};

export class AbortController {
  /** What ends with it. */
  readonly signal = new Set<{ abort(): void }>();

  abort(): void {
    for (const call of this.signal) call.abort();
  }
}

/** Answers as soon as the headers are there. The status comes with the body. */
export function fetch(
  url: string,
  { signal, method = "GET" }: Partial<Pick<AbortController, "signal">> & { method?: "GET" | "HEAD" } = {},
): Promise<unknown> {
  return new Promise((resolve, reject) => {
    const response = { status: 0, headers: { get: (_name: string): string | null => null }, arrayBuffer: () => body };
    const begin = ({ header }: Pick<HttpResult, "header">): void => {
      const values = new Map(Object.entries(header).map(([name, value]) => [name.toLowerCase(), value]));
      response.headers.get = (name) => values.get(name.toLowerCase()) ?? null;
      resolve(response);
    };
    const body = new Promise<ArrayBuffer>((finish, fail) => {
      const call = miniGame.request({
        url,
        method,
        dataType: "text",
        responseType: "arraybuffer",
        fail: ({ errMsg }) => fail(new Error(errMsg)),
        success: (result) => {
          response.status = result.statusCode;
          begin(result);
          finish(result.data as ArrayBuffer);
        },
      });
      call.onHeadersReceived(begin);
      signal?.add(call);
    });
    body.catch(reject);
  });
}

export function Image(): HTMLImageElement {
  return miniGame.createImage();
}

type Part = [x: number, y: number, width: number, height: number];

/** Of a file, or of a part of a canvas or an image. */
export function createImageBitmap(source: Blob | HTMLCanvasElement, ...part: Part): Promise<CanvasImageSource> {
  if (!("address" in source)) return Promise.resolve(cut(source, part));
  const { address } = source;
  const image = Image();
  return new Promise((resolve, reject) => {
    image.onload = () => resolve(image);
    image.onerror = () => reject(new Error("the picture can't be read"));
    image.src = address;
  });
}

function cut(canvas: HTMLCanvasElement, [x, y, width, height]: Part): HTMLCanvasElement {
  const copy = miniGame.createCanvas();
  copy.width = width;
  copy.height = height;
  copy.getContext("2d")!.drawImage(canvas, x, y, width, height, 0, 0, width, height);
  return copy;
}
