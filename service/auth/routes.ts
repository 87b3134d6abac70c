/*
 * Puts the auth routes together in two groups, one open to anyone and one typed for signed-in
 * users. A single second step is created and shared by the sign-in routes and Google's, so both
 * continue through the same instance.
 */
import { Hono } from "hono";
import type { World } from "~/service/world";
import { googleRoutes } from "./google";
import { passwordChangeRoutes, passwordResetRoutes } from "./passwords";
import { ownWebClient } from "./session-answer";
import { createSecondStep, signInRoutes } from "./sign-in";
import { emailVerificationRoutes, signUpRoutes } from "./sign-up";
import type { ServiceEnv, SignedInEnv } from "./signed-in";
import { twoFactorRoutes } from "./two-factor-routes";

/** The ways to a session, open to anyone. */
export function sessionRoutes(world: World) {
  const secondStep = createSecondStep(world);
  // The header check is registered first because Hono runs handlers in that order. It covers the
  // web paths only, Google's exchange among them.
  return new Hono<ServiceEnv>()
    .use("/v1/auth/web/*", ownWebClient)
    .route("/v1/auth", signInRoutes(world, secondStep))
    .route("/v1/auth", signUpRoutes(world))
    .route("/v1/auth", passwordResetRoutes(world))
    .route("/", googleRoutes(world, secondStep.continueSignIn));
}

/** How a user looks after what proves that the account is theirs. */
export function authRoutes(world: World) {
  return new Hono<SignedInEnv>()
    .route("/v1/auth", emailVerificationRoutes(world))
    .route("/v1/auth", passwordChangeRoutes(world))
    .route("/v1/auth", twoFactorRoutes(world));
}
