import { createMp3Encoder } from "wasm-media-encoders";
import { rate, type Signal } from "./signal.ts";

/** Samples that the encoder puts before the music. */
const delay = 576;
const samplesPerFrame = 1152;

/**
 * A silent first frame with the note that players look for: how much silence the encoder has added at both ends.
 * Without it a looping track would stumble.
 */
function noteFrame(firstHeader: Uint8Array, frames: number, bytes: number, samples: number): Uint8Array {
  // 128 kbit/s at 44.1 kHz, not padded: 417 bytes, room enough for the note.
  const frame = new Uint8Array(417);
  frame.set(firstHeader);
  frame[2] = 0x90;
  const view = new DataView(frame.buffer);
  const write = (text: string, at: number) => frame.set(new TextEncoder().encode(text), at);
  write("Info", 36);
  // What follows: the number of frames and of bytes.
  view.setUint32(40, 0b0011);
  view.setUint32(44, frames);
  view.setUint32(48, bytes + frame.length);
  write("LAME3.100", 52);
  const padding = frames * samplesPerFrame - delay - samples;
  view.setUint32(72, (delay << 12) | padding);
  return frame;
}

/** An MP3 file in stereo that loops without a gap. */
export async function mp3(left: Signal, right: Signal, bitrate: 96 | 112 | 128 = 96): Promise<Uint8Array<ArrayBuffer>> {
  const encoder = await createMp3Encoder();
  encoder.configure({ sampleRate: rate, channels: 2, bitrate, outputSampleRate: rate });
  // The encoder's memory is used again at the next call.
  const music = encoder.encode([left, right]).slice();
  const end = encoder.finalize().slice();
  const bytes = music.length + end.length;
  const frames = Math.round((bytes * rate) / (144 * bitrate * 1000));
  const note = noteFrame(music.subarray(0, 4), frames, bytes, left.length);
  const file = new Uint8Array(note.length + bytes);
  file.set(note);
  file.set(music, note.length);
  file.set(end, note.length + music.length);
  return file;
}
