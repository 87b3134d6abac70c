import { z } from "zod";
import type { TextKey } from "~/client/i18n/catalogue";
import type { Renewal, RenewalBody } from "./renewals-api";

export const RENEWAL_LABEL_MAX = 80;

const RENEWAL_SOON_DAYS = 30;

const missingDate: TextKey = "settings:renewals.editor.missingDate";

export const renewalFormSchema = z.object({
  kind: z.string(),
  expires_on: z.string().min(1, missingDate),
  label: z.string().trim().max(RENEWAL_LABEL_MAX),
});

export const newRenewal: RenewalBody = { kind: "emirates_id", expires_on: "", label: "" };

/** How the time until a document runs out is put, in whole days. */
export function renewalDaysLeftKind(days: number): "expired" | "today" | "tomorrow" | "days" {
  if (days < 0) return "expired";
  if (days === 0) return "today";
  return days === 1 ? "tomorrow" : "days";
}

export const isRenewalDueSoon = ({ days_left }: Pick<Renewal, "days_left">): boolean =>
  days_left <= RENEWAL_SOON_DAYS;

/** Where ORVIK found a document, as far as that is worth a word. */
export const renewalSourceOf = ({ source }: Renewal): "mail" | "chat" | null =>
  source === "mail" || source === "chat" ? source : null;
