import type { Context } from "hono";
import { z } from "zod";
import { Refusal } from "~/service/core/refusal";
import { checkShape, expectNoBody, readJson } from "~/service/core/request";
import type { World } from "~/service/world";
import { cookieToken } from "./session-answer";
import type { Session, SignIn, Transport } from "./sessions";
import type { SignedInEnv } from "./signed-in";

const bodyCredential = z.looseObject({ refresh_token: z.string().min(1) });

/**
 * Reads a request that proves the session twice: by its access token, and by its refresh token in the body or
 * the cookie. The refresh token isn't used up.
 */
export async function readStepUpBody<Shape>(
  c: Context<SignedInEnv>,
  world: World,
  transport: Transport,
  schema: z.ZodType<Shape>,
): Promise<Shape> {
  const body = await readJson(c);
  if (transport === "cookie") {
    checkCredential(c, world, cookieToken(c));
    return checkShape(body, schema, "body");
  }
  const { refresh_token, ...rest } = checkShape(body, bodyCredential, "body");
  checkCredential(c, world, refresh_token);
  return checkShape(rest, schema, "body");
}

/** The same for a request that says nothing else: the cookie form has no body at all. */
export async function expectStepUp(c: Context<SignedInEnv>, world: World, transport: Transport) {
  if (transport === "body") {
    await readStepUpBody(c, world, transport, z.strictObject({}));
  } else {
    await expectNoBody(c);
    checkCredential(c, world, cookieToken(c));
  }
}

function checkCredential(c: Context<SignedInEnv>, world: World, refreshToken: string | undefined) {
  if (world.sessions.ofRefreshToken(refreshToken ?? "")?.id !== c.var.session.id) {
    throw new Refusal(401, { code: "invalid_refresh_token" });
  }
}

/** How this session was signed in, to open the one that takes its place. */
export function signInOf({ transport, method, remember, mfa, device }: Session): SignIn {
  return { transport, method, remember, mfa, device };
}
