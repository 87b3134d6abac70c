/*
 * Describes the messages for listing the windows and screens that can be captured and for saving a
 * recording. Ids and the saved path must not be empty, while a window's or screen's name may be.
 */
import { z } from "zod";
import { emptyRecordSchema, nonEmptyTextSchema } from "./pieces";

const captureWindowSourceSchema = z.object({
  id: nonEmptyTextSchema,
  name: z.string(),
  ownerName: z.string(),
});
const captureScreenSourceSchema = z.object({
  id: nonEmptyTextSchema,
  name: z.string(),
});

export const captureListWindowsRequestSchema = emptyRecordSchema;
export const captureListWindowsResponseSchema = z.object({
  windows: z.array(captureWindowSourceSchema),
});

export const captureListScreensRequestSchema = emptyRecordSchema;
export const captureListScreensResponseSchema = z.object({
  screens: z.array(captureScreenSourceSchema),
});

/**
 * The recording travels whole, as one string; beyond being non-empty, its form is not checked
 * here.
 */
export const captureSaveRecordingRequestSchema = z.object({
  fileName: z.string().min(1).max(1024),
  dataUrl: nonEmptyTextSchema,
});
export const captureSaveRecordingResponseSchema = z.object({
  path: nonEmptyTextSchema,
});
