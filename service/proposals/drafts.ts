/*
 * Holds the rules for what a draft may contain and applies requested changes to an action.
 * `withDraftChanges` chooses the permitted fields by the action's channel or kind, checks the
 * request against them and returns a new action, leaving the given one as it was. A draft of any
 * other kind is refused.
 */
import { z } from "zod";
import { checkEventTimes, eventFields } from "~/service/calendar/event";
import { Refusal } from "~/service/core/refusal";
import { checkShape } from "~/service/core/request";
import { copies, recipients } from "~/service/mail/addresses";
import type { MediaFile } from "~/service/media/routes";
import { draftFileOf, type ProposalAction } from "./store";

/** What a draft may hold, whoever writes it. */

const text = (longest: number) =>
  z
    .string()
    .max(longest)
    .refine((value) => value.trim() !== "");

export const mailFields = {
  to: recipients.max(2000),
  cc: copies.max(2000),
  bcc: copies.max(2000),
  subject: z.string().max(300),
  body: text(20_000),
  attachments: z.array(z.string()).max(50),
};
export const messageFields = { body: text(4096) };

const index = z.int().min(0);
/**
 * Reads the index and lets other keys pass, as the fields allowed beside it depend on the action.
 */
export const actionIndex = z.looseObject({ action: index });

/**
 * `action` is added after `partial`, so it stays required while each field may be left out.
 * Unknown keys are refused.
 */
const changesOf = <Fields extends z.core.$ZodLooseShape>(fields: Fields) =>
  z
    .strictObject({ ...fields })
    .partial()
    .extend({ action: index });
const mailChanges = changesOf(mailFields);
const messageChanges = changesOf(messageFields);
const eventChanges = changesOf({
  ...eventFields,
  title: z.string().max(300),
  description: z.string().max(5000),
});

/**
 * 26,214,400 bytes for all files together. Exactly that many still pass, while two files of 13 MiB
 * come to 27,262,976 and are refused.
 */
const mostAttachedBytes = 25 * 1024 * 1024;

/** The files that a mail names, as long as mail servers take them together. */
export function attached(ids: readonly string[], fileOf: (id: string) => MediaFile) {
  const files = ids.map((id) => draftFileOf(fileOf(id)));
  const bytes = files.reduce((sum, { size_bytes }) => sum + size_bytes, 0);
  if (bytes > mostAttachedBytes) throw new Refusal(413, { code: "attachments_too_large" });
  return files;
}

type EventTimes = { start?: string | undefined; end?: string | undefined; all_day?: boolean | undefined };

/** Start, end and whether it takes whole days only change together. */
export function checkDraftedTimes({ start, end, all_day }: EventTimes) {
  // A change of the title alone has no times to check. `all_day: false` counts as given, since
  // only `undefined` means left out.
  if (start === undefined && end === undefined && all_day === undefined) return;
  if (start === undefined || end === undefined || all_day === undefined) {
    throw new Refusal(422, { code: "event_dates_together" });
  }
  checkEventTimes({ start, end, all_day });
}

/**
 * Stands in where the caller offers no files, so naming an attachment ends in a 404.
 */
const noFile = () => {
  throw new Refusal(404);
};

/** The action with its draft changed by such a request. */
export function withDraftChanges(
  action: ProposalAction,
  body: unknown,
  fileOf: (id: string) => MediaFile = noFile,
): ProposalAction {
  // A reply is told apart by its channel, anything else by its kind, but only if it has an event.
  // A `calendar_create` without one ends in the refusal below.
  switch (action.kind === "draft_reply" ? action.channel : action.event && action.kind) {
    case "gmail":
    case "outlook": {
      // `action` is only the index from the request and must not end up in the draft.
      const { action: _, attachments, ...changes } = checkShape(body, mailChanges, "body");
      // Attachments that are left out stay as they were, while an empty list removes them all.
      return { ...action, ...changes, ...(attachments && { attachments: attached(attachments, fileOf) }) };
    }
    case "telegram":
    case "whatsapp": {
      const { body: changed = action.body } = checkShape(body, messageChanges, "body");
      return { ...action, body: changed };
    }
    case "calendar_create":
    case "calendar_update": {
      const { action: _, ...changes } = checkShape(body, eventChanges, "body");
      checkDraftedTimes(changes);
      return { ...action, event: { ...action.event, ...changes } };
    }
    default:
      throw new Refusal(409, { code: "draft_not_editable" });
  }
}
