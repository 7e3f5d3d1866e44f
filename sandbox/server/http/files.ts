import { readFile } from "node:fs/promises";
import { extname, join, sep } from "node:path";
import { fail, type RequestHandler, send } from "./HttpServer.ts";

const types: Record<string, string> = {
  ".css": "text/css; charset=utf-8",
  ".html": "text/html; charset=utf-8",
  ".ico": "image/x-icon",
  ".js": "text/javascript; charset=utf-8",
  ".json": "application/json",
  ".map": "application/json",
  ".png": "image/png",
  ".svg": "image/svg+xml",
  ".woff2": "font/woff2",
};

/** Serves the files of a folder below a path; the folder itself answers with its index page. Nothing outside is reached. */
export function files(path: string, folder: string, headers = {}): RequestHandler {
  return async (_request, response, address) => {
    const file = inside(folder, address.pathname.slice(path.length) || "index.html");
    const body = file && (await readFile(file).catch(() => undefined));
    if (file && body) send(response, types[extname(file)] ?? "application/octet-stream", body, headers);
    else fail(response, 404);
  };
}

/** The file at this path below the folder, unless the path leads out of it or into what is hidden. */
export function inside(folder: string, path: string): string | undefined {
  let decoded: string;
  try {
    decoded = decodeURIComponent(path);
  } catch {
    return undefined;
  }
  const parts = decoded.split("/");
  if (parts.some((part) => part === "" || part.startsWith(".") || part.includes("\0") || part.includes(sep))) return;
  return join(folder, ...parts);
}
