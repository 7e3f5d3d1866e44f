import { unzipSync } from "fflate";
import { readUtf8 } from "../../engine/base/utf8.ts";
import { decodeBase64 } from "../../framework/storage/base64.ts";

/** An opened zip file. Its entries stay packed until they are read. */
export class ZipArchive {
  readonly names: readonly string[];
  private readonly data: Uint8Array;

  /** The file's bytes, or these as Base64 text. Throws when they are no archive. */
  constructor(data: Uint8Array | string) {
    this.data = typeof data === "string" ? decodeBase64(data) : data;
    const names: string[] = [];
    unzipSync(this.data, { filter: ({ name }) => names.push(name) < 0 });
    this.names = names;
  }

  readBytes(name: string): Uint8Array {
    const { [name]: bytes } = unzipSync(this.data, { filter: (entry) => entry.name === name });
    if (!bytes) throw new Error(`the archive has no ${name}`);
    return bytes;
  }

  readText(name: string): string {
    return readUtf8(this.readBytes(name));
  }
}
