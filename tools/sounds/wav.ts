import { filter, rate, type Signal } from "./signal.ts";

/** A WAV file of 16 bits. Long sounds do without the highest tones, which halves their size. */
export function wav(signal: Signal): Buffer {
  const every = signal.length > 0.6 * rate ? 2 : 1;
  const source = every === 1 ? signal : filter(filter(signal, "low", 9200), "low", 9200);
  const count = Math.floor(signal.length / every);
  const file = Buffer.alloc(44 + count * 2);
  file.write("RIFF", 0);
  file.writeUInt32LE(file.length - 8, 4);
  file.write("WAVEfmt ", 8);
  file.writeUInt32LE(16, 16);
  file.writeUInt16LE(1, 20);
  file.writeUInt16LE(1, 22);
  file.writeUInt32LE(rate / every, 24);
  file.writeUInt32LE((rate / every) * 2, 28);
  file.writeUInt16LE(2, 32);
  file.writeUInt16LE(16, 34);
  file.write("data", 36);
  file.writeUInt32LE(count * 2, 40);
  for (let i = 0; i < count; i++) {
    file.writeInt16LE(Math.round(Math.max(-1, Math.min(1, source[i * every]!)) * 32767), 44 + i * 2);
  }
  return file;
}
