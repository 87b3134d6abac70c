/**
 * The fixed headers and pages that a client and the service agree on, apart
 * from the shapes of requests and answers.
 */

/** Every request that relies on the session cookie carries this header; another site can't add it. */
export const clientHeader = { name: "X-Orvik-Client", value: "web" } as const;

export const circleHeader = "X-Orvik-Circle";
export const idempotencyHeader = "Idempotency-Key";

/** Pages that the service shows itself. */
export const servicePages = {
  mail: "/local/mail",
  google: "/local/google",
  providers: "/local/providers",
  consent: "/local/consent",
  telegram: "/local/telegram",
  telegramBot: "/local/telegram-bot",
} as const;

/** Whether the service answers this path itself; every other one belongs to the client's files. */
export function isServicePath(path: string): boolean {
  return ["/v1/", "/local/", "/legal/"].some((start) => path.startsWith(start));
}
