/*
 * Declares closed sets of strings as zod schemas, so that one list serves for parsing, for the
 * values in code and for the types drawn from it. Parsing a string that a set lacks fails, so a
 * new value has to be added here before its schema accepts it.
 */
import { z } from "zod";

/** The enumerations of the API, each a schema whose `enum` holds the values and whose `options` lists them. */
export const IntegrationProvider = z.enum(["google", "telegram", "whatsapp", "outlook", "notion", "github"]);
export const ConnectMethod = z.enum(["oauth_redirect", "qr", "phone_code", "credentials"]);
export const KeepInTouchRhythm = z.enum(["off", "two_weeks", "monthly", "quarterly"]);
/**
 * Shares the schema's name, so one import gives both the value and the type.
 */
export type KeepInTouchRhythm = z.infer<typeof KeepInTouchRhythm>;
export const MemoryKind = z.enum(["personal", "contact", "preference", "project", "general"]);
export const PreSendFixKind = z.enum([
  "attach_file",
  "pick_file",
  "remove_recipient",
  "switch_recipient",
  "switch_chat",
  "reply_sender_only",
  "mask_number",
]);
export const ConsentPrompt = z.enum(["sign_up", "updated"]);
export const RenewalDocumentKind = z.enum([
  "emirates_id",
  "residence_visa",
  "passport",
  "driving_licence",
  "car_registration",
  "car_insurance",
  "tenancy",
  "trade_licence",
  "health_insurance",
  "other",
]);
/**
 * `done` and `succeeded` are separate values, as are `error` and `failed`: a comparison with one
 * doesn't match the other.
 */
export const RunStatus = z.enum([
  "active",
  "queued",
  "awaiting_approval",
  "done",
  "error",
  "running",
  "succeeded",
  "failed",
  "cancel_requested",
  "cancelled",
]);
export const AuthPlatform = z.enum(["web"]);
export const AuthReturnAs = z.enum(["code"]);
export const SocialProvider = z.enum(["google"]);
/**
 * `options` keeps this order, but the values compare as plain strings: "high" < "low".
 */
export const Priority = z.enum(["low", "medium", "high"]);
export type Priority = z.infer<typeof Priority>;
export const TravelMode = z.enum(["taxi", "car", "public_transport"]);
export const SignOutScope = z.enum(["everywhere", "this_browser"]);
export const AskRepeat = z.enum(["day", "weekdays", "week"]);
