/** Whatever is wrong with a body that came in, or with a message that shall go out. */
export class MessageError extends Error {
  override readonly name = "MessageError";
}
