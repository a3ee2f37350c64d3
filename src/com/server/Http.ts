import { Logger } from "@com/utils/Logger.ts";
import { guarded, httpRequest } from "@engine";
import { ObjectTranslator } from "./ObjectTranslator.ts";

export type HttpMethod = "get" | "post";
export type HttpFields = Readonly<Record<string, string | number | null | undefined>>;

/** A reply's JSON object, or the reason why there is none, as a text. */
export type HttpReply<Reply extends object = Record<string, unknown>> = Reply | string;

interface Call {
  type: string;
  fields: HttpFields;
  address: string;
  method: HttpMethod;
  done: (reply: HttpReply) => void;
}

/**
 * Sends web requests one at a time, in order. The caller always gets a result: the reply, "error" if the server refused,
 * or the request's type if it could not be reached, as when something else has answered in its place.
 */
export class Http {
  static readonly instance = new Http();

  readonly #queue: Call[] = [];
  #isRequesting = false;

  send(call: Call): void {
    this.#queue.push(call);
    if (!this.#isRequesting) this.#next();
  }

  async #next(): Promise<void> {
    const call = this.#queue.shift();
    this.#isRequesting = call !== undefined;
    if (!call) return;
    const reply = await this.#request(call);
    guarded(() => call.done(reply));
    this.#next();
  }

  async #request({ type, fields, address, method }: Call): Promise<HttpReply> {
    const form = new URLSearchParams(Object.entries(fields).map(([name, value]) => [name, String(value ?? "")]));
    Logger.log(
      () =>
        `Http ${method.toUpperCase()}请求：\ntype : ${type}\nurl : ${address}\nrequest : \n${ObjectTranslator.toString(fields)}`,
    );
    let text: string;
    try {
      if (method === "post") text = await httpRequest(address, { method, body: form.toString() });
      else text = await httpRequest(`${address}?${form}`);
    } catch (error) {
      Logger.log(`Http 返回ERROR：\ntype : ${type}\nresponse : \n${error}`);
      return type;
    }
    return readReply(type, text);
  }
}

function readReply(type: string, text: string): HttpReply {
  let reply: unknown;
  try {
    reply = JSON.parse(text);
  } catch {}
  if (typeof reply !== "object" || reply === null) {
    Logger.log("Http Error!");
    return type;
  }
  const refusal = (reply as { s?: unknown }).s ?? 0;
  if (Number(refusal) !== 0) {
    Logger.log(`Http错误:${refusal}`);
    return "error";
  }
  Logger.log(() => `Http 返回：\ntype : ${type}\nresponse : \n${ObjectTranslator.toString(reply)}`);
  return reply as Record<string, unknown>;
}
