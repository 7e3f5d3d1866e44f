import { cbc } from "@noble/ciphers/aes.js";
import { md5 } from "@noble/hashes/legacy.js";
import { bytesToHex, concatBytes, hexToBytes } from "@noble/hashes/utils.js";
import { encodeUtf8, readUtf8 } from "../../engine/base/utf8.ts";
import { decodeBase64, encodeBase64 } from "./base64.ts";

/** The digest and the cipher of the local store, in the passphrase format of `openssl enc -aes-256-cbc -md md5`. */
export class EncryptUtil {
  static key = "";
  /** Belongs to the deployment's settings; the entries use the vector that their passphrase and salt yield. */
  static iv: Uint8Array = new Uint8Array();

  static md5(text: string): string {
    return bytesToHex(md5(encodeUtf8(text)));
  }

  static initCrypto(key: string, hexIv: string): void {
    EncryptUtil.key = key;
    EncryptUtil.iv = hexToBytes(hexIv);
  }

  static aesEncrypt(text: string): string {
    // A salt has to be fresh, not secret, and mini-game hosts offer no generator for secrets.
    const salt = Uint8Array.from({ length: 8 }, () => Math.floor(Math.random() * 256));
    const { key, iv } = derive(EncryptUtil.key, salt);
    const cipherText = cbc(key, iv).encrypt(encodeUtf8(text));
    return JSON.stringify({ ct: encodeBase64(cipherText), iv: bytesToHex(iv), s: bytesToHex(salt) });
  }

  static aesDecrypt(entry: string): string {
    const { ct, s } = JSON.parse(entry) as { ct: string; s: string };
    const { key, iv } = derive(EncryptUtil.key, hexToBytes(s));
    return readUtf8(cbc(key, iv).decrypt(decodeBase64(ct)));
  }
}

/** EVP_BytesToKey with MD5 and one round: 32 bytes of key, then 16 bytes of initial vector. */
function derive(passphrase: string, salt: Uint8Array): { key: Uint8Array; iv: Uint8Array } {
  const seed = concatBytes(encodeUtf8(passphrase), salt);
  const first = md5(seed);
  const second = md5(concatBytes(first, seed));
  return { key: concatBytes(first, second), iv: md5(concatBytes(second, seed)) };
}
