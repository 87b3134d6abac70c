/*
 * Describes how a short text is submitted, passed on under an id and reported as filed, and how
 * the shortcut for it is read and changed. The submitting request has no id; the push adds one,
 * and the filed request returns only that id.
 */
import { z } from "zod";
import { emptyRecordSchema, nothingSchema } from "./pieces";

export const QUICK_CAPTURE_TEXT_MAX_LENGTH = 4000;

/**
 * Trims before it measures: a text of blanks alone fails, 4,000 characters with blanks around them
 * pass, and the parsed value is the trimmed one.
 */
const captureTextSchema = z.string().trim().min(1).max(QUICK_CAPTURE_TEXT_MAX_LENGTH);

export const acceleratorSchema = z.string().min(1).max(64);

const shortcutPresetSchema = z.object({
  accelerator: acceleratorSchema,
  label: z.string().min(1).max(64),
});

export const quickCaptureSubmittedPushSchema = z.object({
  id: z.uuid(),
  text: captureTextSchema,
});
export type QuickCapture = z.infer<typeof quickCaptureSubmittedPushSchema>;

export const quickCaptureSubmitRequestSchema = z.object({
  text: captureTextSchema,
});
export const quickCaptureSubmitResponseSchema = nothingSchema;

export const quickCaptureHideRequestSchema = emptyRecordSchema;
export const quickCaptureHideResponseSchema = nothingSchema;

export const quickCaptureGetShortcutRequestSchema = emptyRecordSchema;
/**
 * `accelerator` is null when no shortcut is set; `registered` is a separate flag, so a chosen
 * shortcut can be reported as not registered.
 */
export const quickCaptureGetShortcutResponseSchema = z.object({
  accelerator: acceleratorSchema.nullable(),
  registered: z.boolean(),
  presets: z.array(shortcutPresetSchema).min(1).max(8),
});

export const quickCaptureSetShortcutRequestSchema = z.object({
  accelerator: acceleratorSchema.nullable(),
});
/**
 * `ok` selects the shape, so `reason` can be read only after a failure and `accelerator` only
 * after a success.
 */
export const quickCaptureSetShortcutResponseSchema = z.discriminatedUnion("ok", [
  z.object({
    ok: z.literal(true),
    accelerator: acceleratorSchema.nullable(),
  }),
  z.object({ ok: z.literal(false), reason: z.literal("taken") }),
]);

export const quickCaptureReadyRequestSchema = emptyRecordSchema;
export const quickCaptureReadyResponseSchema = nothingSchema;

export const quickCaptureUnreadyRequestSchema = emptyRecordSchema;
export const quickCaptureUnreadyResponseSchema = nothingSchema;

export const quickCaptureFiledRequestSchema = quickCaptureSubmittedPushSchema.pick({ id: true });
export const quickCaptureFiledResponseSchema = nothingSchema;

export const quickCaptureOpenInAppRequestSchema = emptyRecordSchema;
export const quickCaptureOpenInAppResponseSchema = nothingSchema;
