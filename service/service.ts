import { Hono } from "hono";
import { cors } from "hono/cors";
import { deletionRoutes } from "./account/deletion";
import { exportRoutes } from "./account/exports";
import { preferenceRoutes } from "./account/preferences";
import { profileRoutes } from "./account/profile";
import { supportCodeRoutes } from "./account/support-code";
import { googleRoutes } from "./auth/google";
import { passwordChangeRoutes, passwordRoutes } from "./auth/passwords";
import { ownWebClient } from "./auth/session-answer";
import { createSecondStep, signInRoutes } from "./auth/sign-in";
import { signUpRoutes } from "./auth/sign-up";
import type { ServiceEnv } from "./auth/signed-in";
import { twoFactorRoutes } from "./auth/two-factor-routes";
import { briefRoutes } from "./briefs/routes";
import { eventRoutes } from "./changes/routes";
import { checkCircle } from "./circles/check-circle";
import { type AnsweredRequest, type Controls, createControls } from "./core/controls";
import { createPlannedFailures } from "./core/failures";
import { circleHeader, idempotencyHeader, servicePages } from "./core/protocol";
import { Refusal } from "./core/refusal";
import { legalPages } from "./legal/pages";
import { mailPage } from "./mailbox/page";
import { mediaRoutes } from "./media/routes";
import { pushRoutes } from "./push/routes";
import { addSamplePerson } from "./sample/person";
import { telegramBotRoutes } from "./telegram-bot/routes";
import { createWorld } from "./world";

export type Service = {
  app: Hono<ServiceEnv>;
  /** For tests alone: nothing of it can be reached over HTTP. */
  controls: Controls;
};

/** The desktop's page has an origin of its own; a browser's is served from the same address as the API. */
const desktopOrigins = ["app://orvik", "https://orvik"];

/**
 * The stand-in for the remote service: a handler of requests (`app.fetch`) that needs no server of its own,
 * with everything it knows in memory. Its time begins at the given moment.
 */
export function createService(now = new Date()): Service {
  const world = createWorld(now);
  addSamplePerson(world);
  const failures = createPlannedFailures();
  const requests: AnsweredRequest[] = [];
  const controls = createControls(world, failures, requests);

  const app = new Hono<ServiceEnv>();
  app.onError((error) => {
    if (error instanceof Refusal) return error.toResponse();
    console.error(error);
    return new Refusal(500).toResponse();
  });
  app.notFound(() => new Refusal(404).toResponse());

  app.use("/v1/*", async (c, next) => {
    await next();
    if (c.req.method !== "OPTIONS")
      requests.push({ method: c.req.method, path: c.req.path, status: c.res.status });
  });
  app.use(
    "/v1/*",
    cors({
      origin: desktopOrigins,
      allowHeaders: ["Authorization", "Content-Type", "Last-Event-ID", circleHeader, idempotencyHeader],
      exposeHeaders: ["Retry-After", "Content-Disposition"],
      maxAge: 600,
    }),
  );
  app.use("/v1/*", failures.middleware, checkCircle);
  app.use("/v1/auth/web/*", ownWebClient);

  const secondStep = createSecondStep(world);
  const google = googleRoutes(world, secondStep.continueSignIn);
  app.route("/v1/auth", signInRoutes(world, secondStep));
  app.route("/v1/auth", signUpRoutes(world));
  app.route("/v1/auth", passwordRoutes(world));
  app.route("/v1/auth", passwordChangeRoutes(world));
  app.route("/v1/auth", twoFactorRoutes(world));
  app.route("/v1/auth", google.api);
  app.route("/", deletionRoutes(world));
  app.route("/", exportRoutes(world));
  app.route("/", supportCodeRoutes(world));
  app.route("/v1/me/preferences", preferenceRoutes(world));
  app.route("/v1/me", profileRoutes(world));
  app.route("/v1/push", pushRoutes(world));
  app.route("/v1/briefs", briefRoutes(world));
  app.route("/v1/media", mediaRoutes(world));
  app.route("/v1/events", eventRoutes(world));
  const telegramBot = telegramBotRoutes(world);
  app.route("/v1/telegram-bot", telegramBot.api);

  app.route(servicePages.google, google.pages);
  app.route(servicePages.telegramBot, telegramBot.pages);
  app.route(servicePages.mail, mailPage(world));
  app.route("/legal", legalPages);

  return { app, controls };
}
