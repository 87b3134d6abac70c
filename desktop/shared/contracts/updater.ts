/*
 * Describes the updater's state and the requests to read it, check for an update and install one.
 * The check and install requests return no value; what comes of them is told by the status.
 */
import { z } from "zod";
import { emptyRecordSchema, nothingSchema } from "./pieces";

const versionSchema = z.string().min(1).max(64);

/**
 * `state` selects the shape: a version exists only while downloading or ready, and a percentage
 * only while downloading.
 */
const updaterStatusSchema = z.discriminatedUnion("state", [
  z.object({ state: z.literal("idle") }),
  z.object({ state: z.literal("checking") }),
  z.object({ state: z.literal("up-to-date") }),
  z.object({
    state: z.literal("downloading"),
    version: versionSchema,
    percent: z.number().min(0).max(100),
  }),
  z.object({ state: z.literal("ready"), version: versionSchema }),
  z.object({
    state: z.literal("error"),
    code: z.enum(["unavailable", "failed"]),
  }),
]);
export type UpdaterStatus = z.infer<typeof updaterStatusSchema>;

/**
 * The push and the answer share one schema, so a page can handle both with the same code.
 */
export const updaterStatusPushSchema = updaterStatusSchema;

export const updaterGetStatusRequestSchema = emptyRecordSchema;
export const updaterGetStatusResponseSchema = updaterStatusSchema;

export const updaterCheckRequestSchema = emptyRecordSchema;
export const updaterCheckResponseSchema = nothingSchema;

export const updaterInstallRequestSchema = emptyRecordSchema;
export const updaterInstallResponseSchema = nothingSchema;
