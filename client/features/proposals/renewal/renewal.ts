import { z } from "zod";
import { isRenewalKind, renewalKindIcons } from "~/client/shared/renewal-kinds";
import { type Proposal, RENEWAL_STAGES } from "../proposals-api";

/** What a card about a document that runs out knows of it; null for any other card. */
export function readRenewal({ kind, evidence }: Proposal) {
  if (!RENEWAL_STAGES.some((stage) => stage === kind)) return null;
  const checklist = Array.isArray(evidence.checklist) ? evidence.checklist : [];
  return {
    icon: isRenewalKind(evidence.kind) ? renewalKindIcons[evidence.kind] : undefined,
    checklist: checklist.filter((entry): entry is string => typeof entry === "string" && entry.trim() !== ""),
    expiresOn: z.iso.date().safeParse(evidence.expires_on).data,
  };
}

/** The same day a year later, or the month's last one; empty where there is none to go by. */
export function nextYearExpiry(expiresOn: string | undefined): string {
  if (!expiresOn) return "";
  const [year = 0, month = 1, day = 1] = expiresOn.split("-").map(Number);
  const lastDay = new Date(Date.UTC(year + 1, month, 0)).getUTCDate();
  return new Date(Date.UTC(year + 1, month - 1, Math.min(day, lastDay))).toISOString().slice(0, 10);
}
