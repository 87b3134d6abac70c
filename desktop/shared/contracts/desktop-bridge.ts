/*
 * Describes the messages of a connection that is started, stopped, given a token and asked for its
 * state, and of the folders consented to. Requests without arguments accept any record and drop
 * its fields; answers without a value must be undefined.
 */
import { z } from "zod";
import { emptyRecordSchema, nonEmptyTextSchema, nothingSchema } from "./pieces";

// Reserved channels: declared, but nothing serves or sends them.

export const consentedFolderSchema = z.object({
  path: nonEmptyTextSchema,
  consentedAt: z.union([
    z.iso.datetime(),
    z.iso.datetime({ precision: -1 }), // to the minute
  ]),
});

export const desktopBridgeStartRequestSchema = emptyRecordSchema;
export const desktopBridgeStartResponseSchema = nothingSchema;

export const desktopBridgeStopRequestSchema = emptyRecordSchema;
export const desktopBridgeStopResponseSchema = nothingSchema;

export const desktopBridgeProvideAuthRequestSchema = z.object({
  token: nonEmptyTextSchema,
});
export const desktopBridgeProvideAuthResponseSchema = nothingSchema;

export const desktopBridgeGetStatusRequestSchema = emptyRecordSchema;
export const desktopBridgeGetStatusResponseSchema = z.object({
  connected: z.boolean(),
  reconnecting: z.boolean(),
});

export const desktopBridgeListFoldersRequestSchema = emptyRecordSchema;
export const desktopBridgeListFoldersResponseSchema = z.object({
  folders: z.array(consentedFolderSchema),
});

/**
 * Names the folder by `path`, the field that the folder list returns for it.
 */
export const desktopBridgeRevokeFolderRequestSchema = z.object({
  path: nonEmptyTextSchema,
});
export const desktopBridgeRevokeFolderResponseSchema = nothingSchema;

/**
 * Has the same two flags as the status answer but is written out separately, so a change to one
 * shape does not reach the other.
 */
export const desktopBridgeStatusPushSchema = z.object({
  connected: z.boolean(),
  reconnecting: z.boolean(),
});

export const desktopBridgeRequestAuthPushSchema = z.object({
  reason: z.enum(["expired", "invalid"]),
});
