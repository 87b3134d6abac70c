/*
 * Puts the service together as one Hono app around a single `world`, which is handed to the routes
 * that need it. A /v1 request passes the layers in the order of their registration: recording,
 * CORS, cache header, planned failures, ban check, then the routes open to anyone, the session
 * check and the signed-in areas. An error thrown further in becomes a response in `onError`, and
 * the outer layers still handle that response on its way back. The controls get the same world,
 * failures and list of requests, so tests act on the state that the routes use.
 */
import { Hono } from "hono";
import { cors } from "hono/cors";
import { accountRoutes } from "./account/routes";
import { adminRoutes } from "./admin/routes";
import { askRoutes } from "./asks/routes";
import { authRoutes, sessionRoutes } from "./auth/routes";
import type { SessionState } from "./auth/sessions";
import { type SignedInEnv, signedIn } from "./auth/signed-in";
import { briefRoutes } from "./briefs/routes";
import { feedPage } from "./calendar/feed";
import { calendarRoutes } from "./calendar/routes";
import { changeRoutes } from "./changes/routes";
import { chatRoutes } from "./chat/routes";
import { circleRoutes, invitePreviewRoutes } from "./circles/routes";
import { providerPages } from "./connections/pages";
import { connectionRoutes } from "./connections/routes";
import { contactRoutes } from "./contacts/routes";
import { addressOf } from "./core/address";
import { type AnsweredRequest, type Controls, createControls } from "./core/controls";
import { createPlannedFailures } from "./core/failures";
import { circleHeader, idempotencyHeader } from "./core/protocol";
import { Refusal } from "./core/refusal";
import { driveRoutes } from "./drives/routes";
import { exportRoutes } from "./exports/routes";
import { firstScanRoutes } from "./first-scan/routes";
import { followUpRoutes } from "./follow-ups/routes";
import { legalPages } from "./legal/pages";
import { mailRoutes } from "./mail/routes";
import { mailPage } from "./mailbox/page";
import { mcpPages } from "./mcp/pages";
import { mcpRoutes } from "./mcp/routes";
import { mediaRoutes } from "./media/routes";
import { meetingRoutes } from "./meetings/routes";
import { memoryRoutes } from "./memory/routes";
import { messengerRoutes } from "./messenger/routes";
import { hostPage } from "./mini-app/host-page";
import { miniAppSignInRoutes } from "./mini-app/routes";
import { offLimitsRoutes } from "./off-limits/routes";
import { proposalRoutes } from "./proposals/routes";
import { pushRoutes } from "./push/routes";
import { recapRoutes } from "./recap/routes";
import { renewalRoutes } from "./renewals/routes";
import { supportRoutes } from "./support/routes";
import { taskRoutes } from "./tasks/routes";
import { telegramBotRoutes } from "./telegram-bot/routes";
import { createWorld } from "./world";

/** What only a session opens. */
const areas = [
  accountRoutes,
  adminRoutes,
  askRoutes,
  authRoutes,
  briefRoutes,
  calendarRoutes,
  changeRoutes,
  chatRoutes,
  circleRoutes,
  connectionRoutes,
  contactRoutes,
  driveRoutes,
  exportRoutes,
  firstScanRoutes,
  followUpRoutes,
  mailRoutes,
  mcpRoutes,
  mediaRoutes,
  meetingRoutes,
  memoryRoutes,
  messengerRoutes,
  offLimitsRoutes,
  proposalRoutes,
  pushRoutes,
  recapRoutes,
  renewalRoutes,
  supportRoutes,
  taskRoutes,
  telegramBotRoutes,
];

export type Service = {
  app: Hono<SignedInEnv>;
  /** For tests alone: nothing of it can be reached over HTTP. */
  controls: Controls;
  /** Handed to the next service, it keeps everybody signed in. */
  sessionState: SessionState;
};

type ServiceOptions = {
  /** The moment at which the service's time begins; without one it is today. */
  now?: Date;
  /**
   * Only the sessions are carried over; the rest of the world starts afresh.
   */
  sessionState?: SessionState;
};

/** The desktop's page has an origin of its own; a browser's is served from the same address as the API. */
const desktopOrigins = ["app://orvik", "https://orvik"];

/**
 * The stand-in for the remote service: a handler of requests (`app.fetch`) that needs no server of its own,
 * with everything it knows in memory.
 */
export function createService({ now = new Date(), sessionState }: ServiceOptions = {}): Service {
  const world = createWorld(now, sessionState);
  const failures = createPlannedFailures();
  // The recorder below pushes to this very array and the controls hold it as well, so it must be
  // filled, never replaced.
  const requests: AnsweredRequest[] = [];

  const app = new Hono<SignedInEnv>();
  app.onError((error) => {
    // A `Refusal` brings its own status and body. Anything else is logged and answered as a plain
    // 500, so the caller learns no details.
    if (error instanceof Refusal) return error.toResponse();
    console.error(error);
    return new Refusal(500).toResponse();
  });
  app.notFound(() => new Refusal(404).toResponse());

  // Comes first so that it wraps all that follows: the status is read after `next`, when a refusal
  // from further in has already become a response. Preflights are left out of the list.
  app.use("/v1/*", async (c, next) => {
    await next();
    const { method, path } = c.req;
    const circle = c.req.header(circleHeader) ?? null;
    if (method !== "OPTIONS") requests.push({ method, path, status: c.res.status, circle });
  });
  // Answers a preflight itself, ahead of the session check, because a browser sends no
  // Authorization with one. As it also stands outside the planned failures and the ban check,
  // their answers carry the headers without which the desktop's page couldn't read them.
  app.use(
    "/v1/*",
    cors({
      origin: desktopOrigins,
      allowHeaders: ["Authorization", "Content-Type", "Last-Event-ID", circleHeader, idempotencyHeader],
      exposeHeaders: ["Retry-After", "Content-Disposition"],
      maxAge: 600,
    }),
  );
  // Set after `next`, so it replaces whatever a route chose, and refusals from further in get it,
  // too.
  app.use("/v1/*", async (c, next) => {
    await next();
    c.header("Cache-Control", "no-store");
  });
  app.use("/v1/*", failures.middleware);
  // Stands above the routes, so a ban holds for /v1 whether or not there is a session.
  app.use("/v1/*", async (c, next) => {
    if (world.bans.isBanned(addressOf(c))) throw new Refusal(403, { code: "banned" });
    await next();
  });

  app.route("/", legalPages());
  app.route("/", mailPage(world));
  app.route("/", feedPage(world));
  app.route("/", hostPage(world));
  app.route("/", providerPages(world));
  app.route("/", mcpPages(world));
  app.route("/", sessionRoutes(world));
  app.route("/", miniAppSignInRoutes(world));
  app.route("/", invitePreviewRoutes(world));
  // The order decides who needs a session: routes mounted above answer before this check is
  // reached, those below only after it. Without a session an unknown /v1 path therefore gives 401,
  // not 404.
  app.use("/v1/*", signedIn(world));
  for (const area of areas) app.route("/", area(world));

  return { app, controls: createControls(world, failures, requests), sessionState: world.sessions.state };
}
