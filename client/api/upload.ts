/*
 * Uploads a file as a form and can take an upload back by its id. Only the deletion is wrapped so
 * that its caller neither waits for it nor learns of its failure.
 */
import { z } from "zod";
import { defineMutation } from "./endpoint";
import { fileFormRequest, formOf } from "./file-form";
import { mediaRecordSchema } from "./media";
import { apiPath } from "./path";
import type { ScopedRequestOptions } from "./request-options";

export const { fetch: uploadMedia } = defineMutation({
  name: "uploadMedia",
  path: "/v1/media",
  body: ({ file }: { file: File }) => formOf({ file }),
  answer: mediaRecordSchema,
  request: fileFormRequest,
});

/**
 * Kept inside the module: `discardMedia` catches its rejection, which would otherwise go
 * unhandled.
 */
const { fetch: deleteMedia } = defineMutation({
  name: "deleteMedia",
  method: "DELETE",
  path: ({ id }: { id: string }) => apiPath`/v1/media/${id}`,
  answer: z.unknown(),
});

/** An upload that nobody wants is no loss where it can't be deleted. */
export const discardMedia = (media: { id: string }, options?: ScopedRequestOptions): void =>
  void deleteMedia(media, options).catch(() => undefined);
