import { z } from "zod";
import { TravelMode } from "./value-sets";

export const PUSH_KINDS = [
  "approval",
  "reminder",
  "digest",
  "watch",
  "meeting",
  "wrapup",
  "ask",
  "circle",
] as const;
export type PushKind = (typeof PUSH_KINDS)[number];

export const PROACTIVE_CATEGORIES = [
  "replies",
  "follow_ups",
  "meetings",
  "promises",
  "contacts",
  "keep_in_touch",
  "renewals",
  "explained",
] as const;
export type ProactiveCategory = (typeof PROACTIVE_CATEGORIES)[number];

const supervisedLevels = ["off", "tell", "prepare"] as const;
const allLevels = [...supervisedLevels, "auto"] as const;
export type ProactiveLevel = (typeof allLevels)[number];

/** How far the assistant may go by itself in a category. */
export function proactiveLevelsFor(category: ProactiveCategory): readonly ProactiveLevel[] {
  return category === "promises" || category === "contacts" ? allLevels : supervisedLevels;
}

export const PRAYER_CITIES = [
  "abu_dhabi",
  "dubai",
  "sharjah",
  "ajman",
  "umm_al_quwain",
  "ras_al_khaimah",
  "fujairah",
  "al_ain",
] as const;
export const PRAYERS = ["fajr", "dhuhr", "asr", "maghrib", "isha"] as const;
export const meetingPrepMinutes = [10, 15, 30, 60] as const;
export const INTERRUPT_LEVELS = ["urgent", "normal", "off"] as const;
export const MODEL_TIERS = ["flash", "pro", "max"] as const;
export const VOICE_INPUT_MODES = ["message", "dictation"] as const;
export const MAPS_PROVIDERS = ["2gis"] as const;
export const SLIDES_ENGINES = ["reveal", "marp"] as const;
const firstScanBannerStates = ["pending", "dismissed"] as const;

export const QUIET_START_CHOICES = ["19:00", "20:00", "21:00", "22:00", "23:00", "00:00", "01:00"] as const;
export const QUIET_END_CHOICES = ["05:00", "06:00", "07:00", "08:00", "09:00", "10:00", "11:00"] as const;

/** The times that a select offers: the fixed ones, joined by the stored one when it is none of them. */
export function withCurrentChoice(choices: readonly string[], current: string): readonly string[] {
  return choices.includes(current) ? choices : [...choices, current].sort();
}

/** The longest home or office address. */
export const addressMaxLength = 200;
export const dailyCapMax = 20;

const time = z.string().regex(/^\d{2}:\d{2}$/);
const address = z.string().max(addressMaxLength);
const stored = <Value>(value: z.ZodType<Value>) => value.optional().catch(undefined);
const level = z.enum(supervisedLevels).catch("prepare");
const levelWithAuto = z.enum(allLevels).catch("prepare");

/** Every preference with its values. One that is absent or holds anything else reads as its default. */
const preferences = {
  documents_pdf_engine: z.enum(["native", "html"]).catch("native"),
  documents_slides_engine: z.enum(SLIDES_ENGINES).catch("reveal"),
  onboarding_completed: z.boolean().catch(false),
  first_scan_banner: stored(z.enum(firstScanBannerStates)),
  voice_input_mode: z.enum(VOICE_INPUT_MODES).catch("message"),
  model_tier: z.enum(MODEL_TIERS).catch("flash"),
  feedback_view: z.enum(["default", "extended"]).catch("default"),
  maps_provider: z.enum(MAPS_PROVIDERS).catch("2gis"),
  mcp_directory: z.enum(["on", "off"]).catch("on"),
  mail_spam_analysis: z.enum(["off", "on"]).catch("off"),
  messenger_mark_read: z.enum(["on", "off"]).catch("on"),
  messenger_pin_scope: z.enum(["local", "telegram"]).catch("local"),
  off_limits_hidden: z.boolean().catch(true),
  connection_alerts: z.boolean().catch(true),
  recap_wrapped: z.boolean().catch(true),

  /** Absent means every kind. Kinds that only a newer client knows stay in the list. */
  push_kinds: stored(
    z.array(z.unknown()).transform((kinds) => kinds.filter((kind) => typeof kind === "string")),
  ),
  digest_enabled: z.boolean().catch(true),
  /** Absent or null follows the user's day. */
  digest_time: stored(time.nullable()),
  weekly_enabled: z.boolean().catch(true),
  /** 0 is Monday. */
  weekly_day: z.number().catch(4),
  weekly_time: z.string().catch("17:00"),
  wrapup_enabled: z.boolean().catch(false),
  wrapup_time: stored(z.union([z.literal("after_maghrib"), time])),

  /** Absent means the connected calendar. */
  calendar_provider: stored(z.enum(["google", "outlook", "orvik"])),
  home_address: stored(address),
  office_address: stored(address),
  travel_mode: z
    .preprocess((mode) => (mode === "metro" ? "public_transport" : mode), TravelMode)
    .catch("car"),

  meeting_prep_minutes: z.literal(meetingPrepMinutes).catch(30),
  meeting_prep_internal: z.boolean().catch(false),
  proactive_interrupt: z.enum(INTERRUPT_LEVELS).catch("urgent"),
  proactive_quiet_start: z.string().catch("22:00"),
  proactive_quiet_end: z.string().catch("08:00"),
  proactive_daily_cap: z
    .number()
    .transform((cap) => Math.min(Math.max(cap, 0), dailyCapMax))
    .catch(5),
  proactive_push: z.boolean().catch(true),
  proactive_telegram: z.boolean().catch(true),
  proactive_prayer: z.boolean().catch(false),
  proactive_prayer_city: z.enum(PRAYER_CITIES).catch("dubai"),
  proactive_prayer_protect: z
    .array(z.unknown())
    .transform((prayers) => PRAYERS.filter((prayer) => prayers.includes(prayer)))
    .catch([]),
  proactive_level_replies: level,
  proactive_level_follow_ups: level,
  proactive_level_meetings: level,
  proactive_level_promises: levelWithAuto,
  proactive_level_contacts: levelWithAuto,
  proactive_level_keep_in_touch: level,
  proactive_level_renewals: level,
  proactive_level_explained: level,
};

/** Preferences that this client doesn't know pass through as they are stored. */
const userPreferencesSchema = z.looseObject(preferences);
export type UserPreferences = z.infer<typeof userPreferencesSchema>;

type KnownPreferences = z.infer<z.ZodObject<typeof preferences>>;
export type PreferenceName = keyof KnownPreferences;
/** What a change may say. Null takes a preference back to its default. */
export type PreferenceChanges = { [Name in PreferenceName]?: KnownPreferences[Name] | null };

/** Reads whatever the service stores; it never fails. */
export function parseUserPreferences(answer: unknown): UserPreferences {
  return userPreferencesSchema.safeParse(answer).data ?? defaultPreferences;
}

export const defaultPreferences = userPreferencesSchema.parse({});

/** The kinds of notification that the user gets. */
export const pushKindsOf = ({ push_kinds: stored }: UserPreferences): readonly PushKind[] =>
  PUSH_KINDS.filter((kind) => stored?.includes(kind) ?? true);

/** Chooses among the kinds that this client knows. */
export const withPushKinds =
  (chosen: readonly PushKind[]) =>
  ({ push_kinds: stored = [] }: UserPreferences): PreferenceChanges => {
    const unknown = stored.filter((kind) => !PUSH_KINDS.some((known) => known === kind));
    return { push_kinds: [...PUSH_KINDS.filter((kind) => chosen.includes(kind)), ...unknown] };
  };

/** Turns one kind on or off and leaves the others as they are. */
export const withPushKind =
  (kind: PushKind, isOn: boolean) =>
  (stored: UserPreferences): PreferenceChanges => {
    const kinds = pushKindsOf(stored);
    if (kinds.includes(kind) === isOn) return {};
    return withPushKinds(isOn ? [...kinds, kind] : kinds.filter((other) => other !== kind))(stored);
  };
