/*
 * Describes requests about the computer itself: platform and version, permissions, notifications,
 * start at login and removal. Requests for a permission answer with a plain yes or no, while the
 * status request tells the finer states apart.
 */
import { z } from "zod";
import { emptyRecordSchema, nonEmptyTextSchema, nothingSchema } from "./pieces";

/**
 * Keeps `restricted` apart from `denied`. The permission values in `meetings.ts` lack it, so a
 * status from here must be mapped before it is used there.
 */
const permissionStatusSchema = z.enum(["not-determined", "granted", "denied", "restricted", "unknown"]);
export type PermissionStatus = z.infer<typeof permissionStatusSchema>;

export const systemGetInfoRequestSchema = emptyRecordSchema;
/**
 * A platform outside these three names fails the answer, so supporting another one starts here.
 */
export const systemGetInfoResponseSchema = z.object({
  platform: z.enum(["darwin", "win32", "linux"]),
  version: nonEmptyTextSchema,
});

export const systemPermissionsStatusRequestSchema = emptyRecordSchema;
export const systemPermissionsStatusResponseSchema = z.object({
  microphone: permissionStatusSchema,
  screen: permissionStatusSchema,
});

export const systemRequestMicPermissionRequestSchema = emptyRecordSchema;
export const systemRequestMicPermissionResponseSchema = z.object({
  granted: z.boolean(),
});

export const systemOpenMicSettingsRequestSchema = emptyRecordSchema;
export const systemOpenMicSettingsResponseSchema = nothingSchema;

export const systemRequestScreenPermissionRequestSchema = emptyRecordSchema;
export const systemRequestScreenPermissionResponseSchema = z.object({
  granted: z.boolean(),
});

/**
 * Title and body must both hold at least one character; a notification with a title alone is
 * refused.
 */
export const systemNotifyRequestSchema = z.object({
  title: nonEmptyTextSchema,
  body: nonEmptyTextSchema,
});
export const systemNotifyResponseSchema = nothingSchema;

export const systemAutolaunchGetRequestSchema = emptyRecordSchema;
export const systemAutolaunchGetResponseSchema = z.object({
  enabled: z.boolean(),
});

export const systemAutolaunchSetRequestSchema = z.object({
  enabled: z.boolean(),
});
export const systemAutolaunchSetResponseSchema = nothingSchema;

export const systemUninstallRequestSchema = emptyRecordSchema;
export const systemUninstallResponseSchema = nothingSchema;
