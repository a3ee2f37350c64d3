import { settings } from "@com/config/settings.ts";
import { hmac } from "@noble/hashes/hmac.js";
import { sha256 } from "@noble/hashes/sha2.js";
import { bytesToHex, randomBytes, utf8ToBytes } from "@noble/hashes/utils.js";

/**
 * Signs texts for the servers, which hold the same key, and creates device ids. A player can sign anything that the
 * page can, so a signature only deters casual tampering.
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
