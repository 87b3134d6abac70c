import { clientHeader, idempotencyHeader } from "./core/protocol";
import type { Service } from "./service";

type Request = { body?: unknown; token?: unknown; cookie?: string; headers?: Record<string, string> };

type Answer = {
  status: number;
  body: Record<string, unknown>;
  cookie: string | undefined;
  retryAfter: string | null;
};

/** Talks to a service as a client does; a cookie is sent on only when a test hands it over. */
export function clientOf({ app }: Pick<Service, "app">) {
  return async (
    method: string,
    path: string,
    { body, token, cookie, headers: more }: Request = {},
  ): Promise<Answer> => {
    const headers = new Headers({
      [idempotencyHeader]: "one",
      [clientHeader.name]: clientHeader.value,
      ...more,
    });
    if (body !== undefined) headers.set("Content-Type", "application/json");
    if (token) headers.set("Authorization", `Bearer ${token}`);
    if (cookie) headers.set("Cookie", cookie);
    const answer = await app.request(path, { method, headers, body: JSON.stringify(body) });
    const text = await answer.text();
    return {
      status: answer.status,
      body: text ? JSON.parse(text) : {},
      cookie: answer.headers.get("Set-Cookie")?.split(";")[0],
      retryAfter: answer.headers.get("Retry-After"),
    };
  };
}
