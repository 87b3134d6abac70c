import type { Language } from "~/client/base/language";

/** The English tables type every text key; the other languages have the same keys. */
interface Texts {
  common: typeof import("./en/common.json");
  errors: typeof import("./en/errors.json");
  auth: typeof import("./en/auth.json");
  chat: typeof import("./en/chat.json");
  circle: typeof import("./en/circle.json");
  memory: typeof import("./en/memory.json");
  settings: typeof import("./en/settings.json");
  feed: typeof import("./en/feed.json");
  meetings: typeof import("./en/meetings.json");
  integrations: typeof import("./en/integrations.json");
  onboarding: typeof import("./en/onboarding.json");
  voice: typeof import("./en/voice.json");
  admin: typeof import("./en/admin.json");
  calendar: typeof import("./en/calendar.json");
  mail: typeof import("./en/mail.json");
  messenger: typeof import("./en/messenger.json");
  miniApp: typeof import("./en/miniApp.json");
  storage: typeof import("./en/storage.json");
  support: typeof import("./en/support.json");
  offLimits: typeof import("./en/offLimits.json");
  followUps: typeof import("./en/followUps.json");
  recap: typeof import("./en/recap.json");
}

export type Namespace = keyof Texts;

type WithoutPluralForm<Key> = Key extends `${infer Base}_${"one" | "other"}` ? Base : Key;

/** The keys of one namespace, a plural text by its base. */
export type KeyIn<N extends Namespace> = WithoutPluralForm<Exclude<keyof Texts[N] & string, "default">>;

/** A text key with its namespace, such as "errors:common.unexpected". */
export type TextKey = { [N in Namespace]: `${N}:${KeyIn<N>}` }[Namespace];

/** What fills a text's placeholders; `count` also chooses the plural form. */
export type TextValues = { count?: number; defaultValue?: string } & Record<string, unknown>;

type Table = Record<string, string>;

const tables = import.meta.glob<Table>("./{en,ru,ar}/*.json", { import: "default" });

export async function importTable(language: Language, namespace: Namespace): Promise<Table> {
  const load = tables[`./${language}/${namespace}.json`];
  if (!load) throw new Error(`no texts ${language}/${namespace}`);
  const spaces = unbrokenSpaces[language];
  return Object.fromEntries(
    Object.entries(await load()).map(([key, text]) => [key, text.replace(spaces, "\u00a0")]),
  );
}

/** No line begins with an arrow, nor a Russian one with a dash: they stay with the word before them. */
const unbrokenSpaces: Record<Language, RegExp> = { en: / (?=→)/g, ru: / (?=[→—])/g, ar: / (?=←)/g };
