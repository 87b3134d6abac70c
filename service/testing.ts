import { crc32 } from "node:zlib";
import { samplePerson } from "./account/sample";
import { circleHeader, clientHeader, idempotencyHeader } from "./core/protocol";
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
      [idempotencyHeader]: crypto.randomUUID(),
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

/** Gives the access token of anybody who is there from the start, signed in with their second factor if they have one. */
export async function signInAs(service: Service, email: string) {
  const call = clientOf(service);
  const { password } = samplePerson;
  const { body } = await call("POST", "/v1/auth/login", { body: { email, password } });
  if (!body.challenge) return body.access_token;
  const code = service.controls.authenticatorCode(email);
  const answer = await call("POST", "/v1/auth/mfa/verify", { body: { challenge: body.challenge, code } });
  return answer.body.access_token;
}

/** Lets somebody who is there from the start act in their own space or, as a member, in the one that let them in. */
export async function enter(service: Service, { email }: { email: string }, { asMember = false } = {}) {
  const call = clientOf(service);
  const token = await signInAs(service, email);
  const space: Record<string, string> = {};
  if (asMember) {
    const { body } = await call("GET", "/v1/circles", { token });
    space[circleHeader] = Object(body)[0].id;
  }
  return (method: string, path: string, body?: unknown, key: string = crypto.randomUUID()) =>
    call(method, path, { token, body, headers: { [idempotencyHeader]: key, ...space } });
}

/** The files of an archive by their names. Fails where it is no archive, or a damaged one. */
export function readZip(archive: Uint8Array): Map<string, Uint8Array> {
  const bytes = Buffer.from(archive);
  const end = bytes.lastIndexOf("PK\x05\x06", undefined, "latin1");
  if (end < 0) throw new Error("This is no archive.");
  const files = new Map<string, Uint8Array>();
  let entry = bytes.readUInt32LE(end + 16);
  for (let left = bytes.readUInt16LE(end + 10); left > 0; left--) {
    const [size, nameLength] = [bytes.readUInt32LE(entry + 24), bytes.readUInt16LE(entry + 28)];
    const name = bytes.toString("utf8", entry + 46, entry + 46 + nameLength);
    const start = bytes.readUInt32LE(entry + 42) + 30 + nameLength;
    const file = bytes.subarray(start, start + size);
    if (crc32(file) !== bytes.readUInt32LE(entry + 16)) throw new Error(`${name} is damaged.`);
    files.set(name, file);
    entry += 46 + nameLength;
  }
  return files;
}
