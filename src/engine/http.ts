export interface HttpOptions {
  method?: "get" | "post";
  /** Fields of a form, already encoded: "a=1&b=2". */
  body?: string;
  /** Milliseconds after which the request has failed. */
  limit?: number;
}

/** A secure page asks securely, whatever the address says: browsers block its plain requests. */
export function secured(address: string): string {
  if (globalThis.location?.protocol !== "https:" || !/^http:/i.test(address)) return address;
  const url = new URL(address);
  url.protocol = "https:";
  return url.href;
}

/** Calls a web service and returns the response text; rejects on a timeout or an error status. */
export async function httpRequest(
  url: string,
  { method = "get", body, limit = 10_000 }: HttpOptions = {},
): Promise<string> {
  const response = await fetch(secured(url), {
    method: method.toUpperCase(),
    body: method === "post" ? (body ?? "") : undefined,
    headers: method === "post" ? { "Content-Type": "application/x-www-form-urlencoded" } : {},
    signal: AbortSignal.timeout(limit),
  });
  if (!response.ok) throw new Error(`${url} answered with status ${response.status}.`);
  return response.text();
}
