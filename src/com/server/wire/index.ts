export { decode } from "./decode.ts";
export { dump } from "./dump.ts";
export { MessageError } from "./error.ts";
export { type Init, Message, type MessageClass } from "./message.ts";
