import { loader } from "./loader.ts";

/** Browsers allow audio only after the player has touched the page. */
const touches = ["pointerdown", "pointerup", "touchend", "keydown"];

/** Music stays behind the effects. */
const MUSIC_VOLUME = 0.5;

interface Music {
  path: string;
  loop: boolean;
  source: AudioBufferSourceNode | null;
}

/**
 * One music track and any number of effects, by path. Everything pauses while the page is hidden.
 * Where there is no sound, as in Node, every call does nothing.
 */
class Sounds {
  #context: AudioContext | null = null;
  #musicVolume: GainNode | null = null;
  #music: Music | null = null;
  #musicMuted = false;
  /** Mutes the effects that start from now on. */
  effectsMuted = false;
  /** Decoded effects, keyed by their file's bytes, so that they are freed when the loader releases those. */
  readonly #decoded = new WeakMap<ArrayBuffer, Promise<AudioBuffer>>();

  constructor() {
    if (typeof document === "undefined" || typeof AudioContext === "undefined") return;
    for (const type of touches) document.addEventListener(type, () => this.#wake(), { capture: true, passive: true });
    document.addEventListener("visibilitychange", () => {
      if (document.hidden) void this.#context?.suspend();
      else void this.#context?.resume();
    });
  }

  /** The path of the present track, also once it has ended; empty when there is none. */
  get musicPath(): string {
    return this.#music?.path ?? "";
  }

  /** A muted track goes on unheard. */
  get musicMuted(): boolean {
    return this.#musicMuted;
  }
  set musicMuted(value: boolean) {
    this.#musicMuted = value;
    if (this.#musicVolume) this.#musicVolume.gain.value = value ? 0 : MUSIC_VOLUME;
  }

  /** Plays a track in place of the present one. A looping track that plays already goes on. */
  playMusic(path: string, loop = true): void {
    if (loop && this.#music?.source?.loop && this.#music.path === path) return;
    this.stopMusic();
    this.#music = { path, loop, source: null };
    void this.#startMusic();
  }

  stopMusic(): void {
    if (!this.#music) return;
    this.#music.source?.stop();
    // Decoded music takes many megabytes.
    loader.release(this.#music.path);
    this.#music = null;
  }

  /** Plays an effect once, beside all others. */
  async play(path: string): Promise<void> {
    const buffer = this.effectsMuted ? null : await this.#load(path);
    if (buffer && this.#context?.state === "running") this.#source(buffer, this.#context.destination).start();
  }

  /** Runs on every touch: the first unlocks audio, later ones resume it after an interruption such as a call. */
  #wake(): void {
    if (this.#context) {
      if (this.#context.state !== "running") void this.#context.resume();
      return;
    }
    this.#context = new AudioContext();
    this.#musicVolume = this.#context.createGain();
    this.#musicVolume.connect(this.#context.destination);
    this.musicMuted = this.#musicMuted;
    void this.#startMusic();
  }

  async #startMusic(): Promise<void> {
    const music = this.#music;
    const buffer = music && (await this.#load(music.path));
    // Another track may have been requested meanwhile.
    if (!buffer || this.#music !== music || music.source) return;
    music.source = this.#source(buffer, this.#musicVolume!);
    music.source.loop = music.loop;
    music.source.start();
  }

  #source(buffer: AudioBuffer, target: AudioNode): AudioBufferSourceNode {
    const source = this.#context!.createBufferSource();
    source.buffer = buffer;
    source.connect(target);
    return source;
  }

  async #load(path: string): Promise<AudioBuffer | null> {
    const context = this.#context;
    if (!context) return null;
    await loader.load({ url: path, type: "sound" });
    const bytes = loader.get<ArrayBuffer>(path);
    if (!bytes) return null;
    let decoded = this.#decoded.get(bytes);
    if (!decoded) {
      // Decoding detaches the buffer, so it gets a copy.
      decoded = context.decodeAudioData(bytes.slice(0));
      this.#decoded.set(bytes, decoded);
    }
    return decoded.catch(() => null);
  }
}

export const sound = new Sounds();
