/*
 * Describes the tray menu's labels, which are set together: leaving one out fails the request.
 */
import { z } from "zod";
import { nothingSchema } from "./pieces";

/**
 * Trimmed before measuring, so a blank label fails.
 */
const trayLabelSchema = z.string().trim().min(1).max(64);

export const traySetLabelsRequestSchema = z.object({
  quickCapture: trayLabelSchema,
  open: trayLabelSchema,
  quit: trayLabelSchema,
});
export type TrayLabels = z.infer<typeof traySetLabelsRequestSchema>;
export const traySetLabelsResponseSchema = nothingSchema;
