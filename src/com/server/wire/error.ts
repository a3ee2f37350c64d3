/** An error in decoding an incoming body or encoding an outgoing message. */
export class MessageError extends Error {
  override readonly name = "MessageError";
}
