import { z } from "zod";
import { defineMutation } from "./endpoint";
import { mediaRecordSchema } from "./media";
import { apiPath } from "./path";

/** A large file on a slow line takes longer than any other request. */
const uploadTimeoutMs = 10 * 60_000;

export const { fetch: uploadMedia } = defineMutation({
  name: "uploadMedia",
  path: "/v1/media",
  body: ({ file }: { file: File }) => {
    const form = new FormData();
    form.set("file", file);
    return form;
  },
  answer: mediaRecordSchema,
  request: { timeoutMs: uploadTimeoutMs },
});

export const { fetch: deleteMedia } = defineMutation({
  name: "deleteMedia",
  method: "DELETE",
  path: ({ id }: { id: string }) => apiPath`/v1/media/${id}`,
  answer: z.unknown(),
});
