import type { Context } from "hono";
import type { ServiceEnv } from "~/service/auth/signed-in";

/** The Internet address that a request comes from. Only behind Node's own server does it have one. */
export const addressOf = <Env extends ServiceEnv>({ env }: Context<Env>): string | undefined =>
  env?.incoming?.socket.remoteAddress;
