import { settings } from "@com/config/settings.ts";
import { hmac } from "@noble/hashes/hmac.js";
import { sha256 } from "@noble/hashes/sha2.js";
import { bytesToHex, randomBytes, utf8ToBytes } from "@noble/hashes/utils.js";

/**
 * Signs texts for the servers, which hold the same key, and makes device ids. Whatever a page can sign, its player can
 * sign as well: a signature keeps clumsy hands off, no more.
 */
export class EncodeHelper {
  /** The signature of one text, or of two together. */
  static SignKey(text: string, second?: string): string {
    const signed = second === undefined ? text : `${text}\0${second}`;
    return bytesToHex(hmac(sha256, utf8ToBytes(settings.signKey), utf8ToBytes(signed)));
  }

  static generateUUID(): string {
    return bytesToHex(randomBytes(16));
  }
}
