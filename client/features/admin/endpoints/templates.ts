/*
 * Reads the document templates and their kinds, uploads, activates and deletes templates, and
 * builds the address of a download. The mutations make no use of their answers: they accept
 * anything and refresh the list, from which the new state is then read.
 */
import { z } from "zod";
import { defineMutation, defineQuery } from "~/client/api/endpoint";
import { fileFormRequest, formOf } from "~/client/api/file-form";
import { apiPath } from "~/client/api/path";
import { answerList, listOf } from "~/client/api/valid-items";
import { dashboardPath } from "./dashboard";

const TEMPLATES_STALE_MS = 60_000;
/**
 * This comes to 26,214,400 bytes.
 */
export const TEMPLATE_UPLOAD_MAX_BYTES = 25 * 1024 * 1024;

const templateKindSchema = z.object({ id: z.string(), label: z.string(), extensions: listOf(z.string()) });
export type TemplateKind = z.infer<typeof templateKindSchema>;

const templateSchema = z.object({
  id: z.string(),
  /** The identifier of its kind. */
  kind: z.string(),
  filename: z.string(),
  size_bytes: z.number(),
  created_at: z.string(),
  /** The one of its kind on which documents are built. */
  active: z.boolean(),
});
export type Template = z.infer<typeof templateSchema>;

const templatesPath = "/v1/admin/templates";

/**
 * With an infinite stale time the kinds don't go stale by age, and no mutation here names their
 * path for a refresh.
 */
export const { useQuery: useTemplateKindsQuery } = defineQuery({
  path: "/v1/admin/templates/kinds",
  answer: answerList(templateKindSchema),
  staleTime: Number.POSITIVE_INFINITY,
});

export const { useQuery: useTemplatesQuery } = defineQuery({
  path: templatesPath,
  answer: answerList(templateSchema),
  staleTime: TEMPLATES_STALE_MS,
});

interface TemplateUpload {
  kind: string;
  file: File;
  activate?: boolean;
}

const changesTemplates = { answer: z.unknown(), refreshes: [templatesPath, dashboardPath] };

export const { useMutation: useUploadTemplateMutation } = defineMutation({
  name: "uploadTemplate",
  path: templatesPath,
  // A form field holds text, so activate is sent as "true" or "false". When it is undefined,
  // spreading false adds nothing and the field is left out, which the service can tell apart from
  // an explicit "false".
  body: ({ file, kind, activate }: TemplateUpload) =>
    formOf({ file, kind, ...(activate !== undefined && { activate: String(activate) }) }),
  request: fileFormRequest,
  ...changesTemplates,
});

export const { useMutation: useActivateTemplateMutation } = defineMutation({
  name: "activateTemplate",
  // The colon sets the action apart from the id: for the id "a1" the path ends in "a1:activate".
  path: ({ id }: Pick<Template, "id">) => apiPath`/v1/admin/templates/${id}:activate`,
  ...changesTemplates,
});

export const { useMutation: useDeleteTemplateMutation } = defineMutation({
  name: "deleteTemplate",
  method: "DELETE",
  path: ({ id }: Pick<Template, "id">) => apiPath`/v1/admin/templates/${id}`,
  ...changesTemplates,
});

export const templateDownloadPath = (id: string) => apiPath`/v1/admin/templates/${id}/download`;
