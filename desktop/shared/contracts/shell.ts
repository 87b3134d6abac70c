/*
 * Describes requests to open an address or a local path, read a local image and download an
 * export. Reading returns the image inside the answer, while a download reports a status and a
 * path that may be null.
 */
import { z } from "zod";
import { nonEmptyTextSchema, nothingSchema } from "./pieces";

/** Room for the Base64 form of a 20 MiB image and its "data:" prefix. */
const MAX_IMAGE_DATA_URL_LENGTH = 28 * 1024 * 1024;
/**
 * Anchored at both ends, so a host, a query or a further segment fails:
 * `/v1/me/exports/ab_1/download` matches, `/v1/me/exports/a/b/download` does not.
 */
const EXPORT_DOWNLOAD_PATH =
  /^\/v1\/(?:me\/exports|admin\/exports|admin\/legal-exports)\/[A-Za-z0-9_-]{1,128}\/download$/;
const MAX_BEARER_LENGTH = 8192;

export const shellOpenExternalRequestSchema = z.object({ url: z.url() });
export const shellOpenExternalResponseSchema = nothingSchema;

export const shellOpenLocalPathRequestSchema = z.object({
  path: nonEmptyTextSchema,
});
export const shellOpenLocalPathResponseSchema = nothingSchema;

export const shellReadLocalImageRequestSchema = z.object({
  path: nonEmptyTextSchema,
});
export const shellReadLocalImageResponseSchema = z.object({
  dataUrl: z.string().min(1).max(MAX_IMAGE_DATA_URL_LENGTH),
});

export const shellDownloadExportRequestSchema = z.object({
  path: z.string().regex(EXPORT_DOWNLOAD_PATH),
  bearer: z.string().min(1).max(MAX_BEARER_LENGTH),
});
export const shellDownloadExportResponseSchema = z.object({
  status: z.enum(["completed", "failed", "cancelled"]),
  path: nonEmptyTextSchema.nullable(),
});
