/*
 * Describes the outside providers and the ways in which each can be made to treat a login. Types,
 * form checks and choices all derive from the two tables here, so a new row in `manners` reaches
 * the `Manner` type, the accepted names and the choices on the phone page together. A provider's
 * method ties the tables: it decides which manners are offered for it. Some keys of
 * `telegramWords` are also names of manners, which lets the connection routes turn such a manner
 * straight into its message.
 */
import type { Needs } from "~/service/circles/rights";

/**
 * The order counts: connections are listed and manners offered in this order. `providers` is a
 * record over these ids, so an id added here doesn't compile until it has an entry there.
 */
export const providerIds = ["telegram", "whatsapp", "google", "outlook", "notion", "github"] as const;
export type Provider = (typeof providerIds)[number];
type Method = "phone_code" | "qr" | "oauth_redirect";

const [messages, mailAndEvents] = [{ messengers: "view" }, { calendar: "view", mail: "view" }] as const;

/** `shownWith` are the areas by any of which a circle's member sees whether it is connected. */
export const providers: Record<Provider, { name: string; method: Method; shownWith: Needs }> = {
  telegram: { name: "Telegram", method: "phone_code", shownWith: messages },
  whatsapp: { name: "WhatsApp", method: "qr", shownWith: messages },
  google: { name: "Google", method: "oauth_redirect", shownWith: mailAndEvents },
  outlook: { name: "Outlook", method: "oauth_redirect", shownWith: mailAndEvents },
  notion: { name: "Notion", method: "oauth_redirect", shownWith: {} },
  github: { name: "GitHub", method: "oauth_redirect", shownWith: {} },
};

/**
 * Manners with this list are offered for every provider. WhatsApp, whose method is "qr", gets
 * these three and the three marked "qr", six in all.
 */
const everywhere: readonly Method[] = ["phone_code", "qr", "oauth_redirect"];

/** How a provider may treat whoever connects, and by which ways of connecting. */
const manners = [
  ["usual", "lets you in", everywhere],
  ["busy", "is too busy", everywhere],
  ["closed", "takes nobody in", everywhere],
  ["password", "wants the cloud password as well", ["phone_code"]],
  ["invalidNumber", "doesn't know the number", ["phone_code"]],
  ["bannedNumber", "has blocked the number", ["phone_code"]],
  ["pause", "has sent too many codes", ["phone_code"]],
  ["unconfigured", "isn't set up at ORVIK", ["phone_code"]],
  ["lateCode", "says that the code has expired", ["phone_code"]],
  ["lostLogin", "has forgotten the login", ["phone_code"]],
  ["linked", "has linked ORVIK already", ["qr"]],
  ["dropped", "drops ORVIK after the scan", ["qr"]],
  ["noPicture", "sends no picture", ["qr"]],
  ["strangePage", "leads to a page that isn't its own", ["oauth_redirect"]],
  ["token", "takes an access token", ["oauth_redirect"]],
  ["appPassword", "takes an address and an app password", ["oauth_redirect"]],
] as const satisfies readonly (readonly [name: string, label: string, methods: readonly Method[]])[];
/**
 * `as const` keeps the names as literals and `satisfies` checks the rows without widening them, so
 * this is a union of the exact names and not just `string`.
 */
export type Manner = (typeof manners)[number][0];
export const mannerNames = manners.map(([name]) => name);

/** What can be chosen for a provider, each with its words. */
export const mannersOf = (provider: Provider) =>
  manners.filter(([, , methods]) => methods.some((method) => method === providers[provider].method));

/** What Telegram says when it refuses a login. */
export const telegramWords = {
  invalidNumber: "The phone number is invalid (caused by SendCodeRequest)",
  bannedNumber: "The used phone number has been banned from Telegram (caused by SendCodeRequest)",
  pause: "A wait of 3600 seconds is required (caused by SendCodeRequest)",
  unconfigured: "Telegram login is not configured",
  lateCode: "The confirmation code has expired (caused by SignInRequest)",
  lostLogin: "No Telegram login in progress",
  password: "Two-steps verification is enabled and a password is required (caused by SignInRequest)",
  wrongCode: "The phone code entered was invalid (caused by SignInRequest)",
  wrongPassword: "The password (and thus its hash value) you entered is invalid",
};
