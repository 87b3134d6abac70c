/*
 * Checks the form for a new invite and turns it into what the service is asked for. The schema
 * comes first and inviteDraftFromForm second, since the latter converts without checking again.
 */
import { z } from "zod";
import type { TextKey } from "~/client/i18n/catalogue";
import { addDays, dateKey, startOfDay } from "~/client/shared/times";
import { INVITE_EXPIRY_OPTIONS, presetExpiry } from "./invite-rules";

export const INVITE_NOTE_MAX = 200;
export const INVITE_MAX_USES = 100;
/** "custom" opens a field for the number. */
export const INVITE_USES_OPTIONS = ["1", "5", "10", "25", "custom"] as const;

/**
 * Returns the key unchanged; it is there so that the compiler refuses a message that isn't in the
 * catalogue.
 */
const message = (key: TextKey) => key;

/**
 * Today is too early: at 14:00 on 5 March, 5 March is refused and 6 March at midnight is accepted.
 */
const isFromTomorrow = (day: Date, now: Date): boolean => day >= addDays(startOfDay(now), 1);

/** The messages take `max` from the form. */
export const inviteFormSchema = z
  .object({
    note: z.string().trim().max(INVITE_NOTE_MAX, message("admin:invites.noteTooLong")),
    uses: z.enum(INVITE_USES_OPTIONS),
    customUses: z.string().trim(),
    expiry: z.enum(INVITE_EXPIRY_OPTIONS),
    date: z.date().optional(),
  })
  .superRefine(({ uses, customUses, expiry, date }, { addIssue }) => {
    const refuse = (field: string, key: TextKey) => addIssue({ code: "custom", path: [field], message: key });
    // The pattern comes first because `+` would also take "", "1e2" or "2.0". "0" and "101" fail
    // by range, and "007" passes as 7.
    const isInRange = /^\d+$/.test(customUses) && +customUses >= 1 && +customUses <= INVITE_MAX_USES;
    if (uses === "custom" && !isInRange) refuse("customUses", "admin:invites.usesRange");
    if (expiry !== "date") return;
    if (!date) refuse("date", "admin:invites.pickDate");
    else if (!isFromTomorrow(date, new Date())) refuse("date", "admin:invites.expiryInPast");
  });

type InviteForm = z.infer<typeof inviteFormSchema>;

export const newInviteForm: InviteForm = { note: "", uses: "1", customUses: "", expiry: "never" };

/** What the service is asked for. */
export function inviteDraftFromForm({ note, uses, customUses, expiry, date }: InviteForm, now: number) {
  return {
    note: note.trim(),
    max_uses: Number(uses === "custom" ? customUses : uses),
    expires_at: resolveInviteExpiry(expiry, date, now),
  };
}

function resolveInviteExpiry(
  expiry: InviteForm["expiry"],
  date: Date | undefined,
  now: number,
): string | null {
  if (expiry === "never") return null;
  // The schema refuses a form without its date, so null is only for the type here. A chosen date
  // goes out as a day, without a time.
  if (expiry === "date") return date ? dateKey(date) : null;
  return presetExpiry(expiry, now);
}
