/*
 * Joins the account's routes: deletion and support codes bring full paths, one per transport, and
 * so mount at the root, while preferences and profile use paths relative to theirs.
 */
import { Hono } from "hono";
import type { SignedInEnv } from "~/service/auth/signed-in";
import type { World } from "~/service/world";
import { deletionRoutes } from "./deletion";
import { preferenceRoutes } from "./preferences";
import { profileRoutes } from "./profile";
import { supportCodeRoutes } from "./support-code";

export function accountRoutes(world: World) {
  return new Hono<SignedInEnv>()
    .route("/", deletionRoutes(world))
    .route("/", supportCodeRoutes(world))
    .route("/v1/me/preferences", preferenceRoutes())
    .route("/v1/me", profileRoutes(world));
}
