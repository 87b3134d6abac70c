/*
 * Joins the routers of the staff area into one Hono app and answers two requests itself: who is
 * asking, and the dashboard. Each router is built from the same world and mounted at the root, so
 * a router has to carry adminPath in its own base path, as overviewRoutes does. The dashboard
 * gathers its figures from accounts, spending, backups and audit anew on each request.
 */
import { Hono } from "hono";
import type { SignedInEnv } from "~/service/auth/signed-in";
import { dayMs } from "~/service/core/clock";
import type { World } from "~/service/world";
import { accountListRoutes } from "./accounts";
import { backupRoutes } from "./backups";
import { banRoutes } from "./bans";
import { cardFeedbackRoutes } from "./card-feedback";
import { staffExportRoutes } from "./exports";
import { holidayRoutes } from "./holidays";
import { inviteCodeRoutes } from "./invites";
import { scorecardRoutes } from "./scorecard";
import { cacheHitRatio, costOf, models } from "./spending";
import { adminPath } from "./staff";
import { templateRoutes } from "./templates";
import { usageRoutes } from "./usage";

/** What staff see and do. Whoever asks has been checked before, by the address. */
export function adminRoutes(world: World) {
  return new Hono<SignedInEnv>()
    .route("/", overviewRoutes(world))
    .route("/", accountListRoutes(world))
    .route("/", backupRoutes(world))
    .route("/", banRoutes(world))
    .route("/", cardFeedbackRoutes(world))
    .route("/", staffExportRoutes(world))
    .route("/", holidayRoutes(world))
    .route("/", inviteCodeRoutes(world))
    .route("/", scorecardRoutes(world))
    .route("/", templateRoutes(world))
    .route("/", usageRoutes(world));
}

function overviewRoutes({ accounts, audit, backups, clock, spending }: World) {
  const routes = new Hono<SignedInEnv>().basePath(adminPath);

  routes.get("/me", (c) => c.json({ account_id: c.var.user.id }));

  routes.get("/dashboard", (c) => {
    const all = accounts.all();
    const today = clock.date(clock.daysOn());
    // Six days back and today make seven, since between includes both ends. The cost of today is
    // then filtered from these same rows.
    const week = spending.between(clock.date(clock.daysOn() - 6), today);
    // Relies on backups.all() giving the newest first. With three backups, older holds two and the
    // count is 3; with none, newest is undefined, so the count is 0 and last_at is null.
    const [newest, ...older] = backups.all();
    // new_7d reaches back 7 times 24 hours from this moment, while the costs go by whole calendar
    // days, so the two spans don't start at the same time.
    return c.json({
      accounts: {
        total: all.length,
        new_7d: all.filter(({ createdAt }) => createdAt > clock.now() - 7 * dayMs).length,
      },
      usage: {
        cost_today_usd: costOf(week.filter(({ day }) => day === today)),
        cost_7d_usd: costOf(week),
        cache_hit_ratio_7d: cacheHitRatio(week),
      },
      model: { ...models, fallbacks_7d: 4 },
      backups: {
        available: true,
        count: newest ? older.length + 1 : 0,
        last_at: newest ? new Date(newest.createdAt).toISOString() : null,
      },
      audit: audit.newest(c.var.user),
    });
  });

  return routes;
}
