/** What every frame begins with; receivers check none of it. */
export const SocketProtocolHead = { HEAD0: 78, HEAD1: 37, HEAD2: 38, HEAD3: 48, pv: 9, Sv: 0 } as const;

const HEAD_LENGTH = 9;
/** Serial number, time, destination and command, which the length field counts as well. */
const FIXED_LENGTH = 16;
const BODY = HEAD_LENGTH + 4 + FIXED_LENGTH;

/** One message of a socket, in either direction. */
export interface Frame {
  /** The feature area. */
  dest: number;
  /** The command within it. */
  cmd: number;
  /** A request's serial number; its reply has the same. */
  sn: number;
  /** Whole seconds since 1970. */
  time: number;
  body: Uint8Array;
}

export function writeFrame({ dest, cmd, sn, time, body }: Frame): Uint8Array<ArrayBuffer> {
  const { HEAD0, HEAD1, HEAD2, HEAD3, pv, Sv } = SocketProtocolHead;
  const bytes = new Uint8Array(BODY + body.length);
  const view = new DataView(bytes.buffer);
  bytes.set([HEAD0, HEAD1, HEAD2, HEAD3, pv]);
  for (const [index, value] of [Sv, FIXED_LENGTH + body.length, sn, time, dest, cmd].entries()) {
    view.setInt32(5 + 4 * index, value);
  }
  bytes.set(body, BODY);
  return bytes;
}

/** Null for a frame shorter than its header or than its declared length. Everything after the header is the body. */
export function readFrame(bytes: Uint8Array): Frame | null {
  if (bytes.length < BODY) return null;
  const view = new DataView(bytes.buffer, bytes.byteOffset, bytes.length);
  if (view.getInt32(HEAD_LENGTH) > bytes.length - HEAD_LENGTH - 4) return null;
  const [sn, time, dest, cmd] = [13, 17, 21, 25].map((offset) => view.getInt32(offset));
  return { dest, cmd, sn, time, body: bytes.slice(BODY) };
}
