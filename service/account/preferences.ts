/*
 * Reads and changes the preferences of the signed-in account. A change names only the preferences
 * it touches; each is checked against its schema in `preferences`, and the result replaces the
 * account's whole object. A preference that was never set or was taken back is simply absent.
 */
import { Hono } from "hono";
import { z } from "zod";
import type { SignedInEnv } from "~/service/auth/signed-in";
import { Refusal } from "~/service/core/refusal";
import { readBody } from "~/service/core/request";

const onOff = z.enum(["on", "off"]);
/**
 * Two digits each: "09:30" and "23:59" pass, "9:30" and "24:00" don't.
 */
const time = z.string().regex(/^([01]\d|2[0-3]):[0-5]\d$/);
const address = z.string().max(200);
const level = z.enum(["off", "tell", "prepare"]);
/**
 * Only the levels for promises and contacts accept "auto".
 */
const levelWithAuto = z.enum(["off", "tell", "prepare", "auto"]);

/** Every preference that can be saved, with its values. Null takes a preference back. */
const preferences = {
  documents_pdf_engine: z.enum(["native", "html"]),
  documents_slides_engine: z.enum(["reveal", "marp"]),
  onboarding_completed: z.boolean(),
  first_scan_banner: z.enum(["pending", "dismissed"]),
  voice_input_mode: z.enum(["message", "dictation"]),
  maps_provider: z.enum(["2gis"]),
  mail_spam_analysis: onOff,
  mcp_directory: onOff,
  messenger_mark_read: onOff,
  messenger_pin_scope: z.enum(["local", "telegram"]),
  digest_enabled: z.boolean(),
  digest_time: time,
  wrapup_enabled: z.boolean(),
  wrapup_time: z.union([z.literal("after_maghrib"), time]),
  weekly_enabled: z.boolean(),
  weekly_day: z.int().min(0).max(6),
  weekly_time: time,
  calendar_provider: z.enum(["google", "outlook", "orvik"]),
  push_kinds: z.array(
    z.enum(["approval", "reminder", "digest", "watch", "meeting", "wrapup", "ask", "circle"]),
  ),
  home_address: address,
  office_address: address,
  travel_mode: z.enum(["taxi", "car", "public_transport"]),
  model_tier: z.enum(["flash", "pro", "max"]),
  feedback_view: z.enum(["default", "extended"]),
  off_limits_hidden: z.boolean(),
  meeting_prep_minutes: z.union([z.literal(10), z.literal(15), z.literal(30), z.literal(60)]),
  meeting_prep_internal: z.boolean(),
  connection_alerts: z.boolean(),
  recap_wrapped: z.boolean(),
  proactive_prayer: z.boolean(),
  proactive_prayer_city: z.enum([
    "abu_dhabi",
    "dubai",
    "sharjah",
    "ajman",
    "umm_al_quwain",
    "ras_al_khaimah",
    "fujairah",
    "al_ain",
  ]),
  proactive_prayer_protect: z.array(z.enum(["fajr", "dhuhr", "asr", "maghrib", "isha"])),
  proactive_interrupt: z.enum(["urgent", "normal", "off"]),
  proactive_quiet_start: time,
  proactive_quiet_end: time,
  proactive_daily_cap: z.int().min(0).max(20),
  proactive_push: z.boolean(),
  proactive_telegram: z.boolean(),
  proactive_level_replies: level,
  proactive_level_follow_ups: level,
  proactive_level_meetings: level,
  proactive_level_promises: levelWithAuto,
  proactive_level_contacts: levelWithAuto,
  proactive_level_keep_in_touch: level,
  proactive_level_renewals: level,
  proactive_level_explained: level,
} satisfies Record<string, z.ZodType>;

/**
 * A map finds only the names listed above, whereas a plain object would also answer to inherited
 * ones such as "constructor".
 */
const known = new Map<string, z.ZodType>(Object.entries(preferences));

export function preferenceRoutes() {
  const routes = new Hono<SignedInEnv>();

  routes.get("/", (c) => c.json(c.var.account.preferences));

  // All of a change is saved, or nothing of it.
  routes.patch("/", async (c) => {
    const change = await readBody(c, z.record(z.string(), z.unknown()));
    for (const [name, value] of Object.entries(change)) {
      // An unknown name has no schema, so the chain gives undefined and is refused like a wrong
      // value. `nullable` lets null through for every preference, though no schema lists it.
      if (!known.get(name)?.nullable().safeParse(value).success) {
        throw new Refusal(422, { code: "invalid_preference", fields: { preference: name } });
      }
    }
    // With `{ travel_mode: "car", digest_enabled: true }` saved, the change `{ travel_mode: null
    // }` leaves `{ digest_enabled: true }`. An empty change leaves everything as it was.
    const merged = Object.entries({ ...c.var.account.preferences, ...change });
    // Assigns a new object and never writes into the old one: most sample accounts start out
    // sharing a single preferences object, so a write in place would show up in all of them.
    c.var.account.preferences = Object.fromEntries(merged.filter(([, value]) => value !== null));
    return c.json(c.var.account.preferences);
  });

  return routes;
}
