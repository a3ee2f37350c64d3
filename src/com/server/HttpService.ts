import { GameConfig } from "@com/config/GameConfig.ts";
import { Http, type HttpFields, type HttpMethod, type HttpReply } from "./Http.ts";

export interface HttpEndpoint {
  /** Names the kind of request; also what the caller gets instead of a reply when the server can't be reached. */
  type: string;
  /** A path at the user centre or a full URL, which may be known only when the request is made. */
  address: string | (() => string);
  method?: HttpMethod;
}

/** One web request, bound to its caller. */
export class HttpService<Reply extends object = Record<string, unknown>> {
  /** Sends one request and returns its reply as a promise. */
  static ask<Reply extends object>(endpoint: HttpEndpoint, fields?: HttpFields): Promise<HttpReply<Reply>> {
    return new Promise((done) => new HttpService<Reply>(endpoint, null, done).request(fields));
  }

  readonly #endpoint: HttpEndpoint;
  readonly #caller: unknown;
  #callback: ((reply: HttpReply<Reply>) => void) | null;

  constructor(endpoint: HttpEndpoint, caller: unknown, callback: (reply: HttpReply<Reply>) => void) {
    this.#endpoint = endpoint;
    this.#caller = caller;
    this.#callback = callback;
  }

  request(fields: HttpFields = {}): void {
    const { type, address, method = "post" } = this.#endpoint;
    Http.instance.send({
      type,
      fields,
      method,
      address: typeof address === "function" ? address() : GameConfig.usercenterUrl(address),
      done: (reply) => this.#callback?.call(this.#caller, reply as HttpReply<Reply>),
    });
  }

  destroy(): void {
    this.#callback = null;
  }
}
