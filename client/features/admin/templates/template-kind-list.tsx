/*
 * Shows one section per template kind, with the templates of that kind and a button to upload
 * another. Kinds and templates come from two separate queries and are joined here by the kind's
 * id. Each section keeps its own upload and its own pending deletion, so work in one doesn't make
 * the buttons of another busy.
 */
import { Upload } from "lucide-react";
import { useState } from "react";
import { showFailure } from "~/client/api/notices";
import { toast } from "~/client/base/toast";
import { isolated } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import { FileButton } from "~/client/ui/file-button";
import { LoadError } from "~/client/ui/load-error";
import { Skeleton } from "~/client/ui/skeleton";
import { Table, TableBody } from "~/client/ui/table";
import {
  TEMPLATE_UPLOAD_MAX_BYTES,
  type Template,
  type TemplateKind,
  useTemplateKindsQuery,
  useTemplatesQuery,
  useUploadTemplateMutation,
} from "../endpoints/templates";
import { Section } from "../parts/section";
import { DeleteTemplateQuestion } from "./delete-template-question";
import { TemplateRow } from "./template-row";

export function TemplateKindList() {
  const kinds = useTemplateKindsQuery();
  const templates = useTemplatesQuery();
  // Data is looked at before errors: once both lists are at hand they stay on screen, even if one
  // of the queries also reports an error. An empty list counts as data, since arrays are truthy.
  if (kinds.data && templates.data) {
    return kinds.data.map((kind) => (
      <TemplateKindSection
        key={kind.id}
        kind={kind}
        templates={templates.data.filter((template) => template.kind === kind.id)}
      />
    ));
  }
  // One failed query is enough to replace the skeletons with the error, even while the other is
  // still loading.
  const failed = [kinds, templates].filter(({ isError }) => isError);
  if (failed.length > 0) {
    return (
      <LoadError
        onRetry={() => {
          // Only the queries that had failed at this render are asked again; a list that did
          // arrive is kept.
          for (const { refetch } of failed) void refetch();
        }}
      />
    );
  }
  return (
    <div aria-busy className="flex flex-col gap-9">
      <Skeleton className="h-32" />
      <Skeleton className="h-32" />
    </div>
  );
}

interface TemplateKindSectionProps {
  kind: TemplateKind;
  templates: Template[];
}

function TemplateKindSection({ kind: { id, label, extensions }, templates }: TemplateKindSectionProps) {
  const { t } = useTranslation("admin");
  // The template whose deletion is being asked about, set by a row and reset to null when the
  // question closes.
  const [doomed, setDoomed] = useState<Template | null>(null);
  const { mutate: upload, isPending } = useUploadTemplateMutation({
    mutation: {
      // The name comes from the mutation's own arguments, not from state, so it's the name of the
      // file that was actually sent.
      onSuccess: (_, { file }) => toast.success(t("upload.done", { name: isolated(file.name) })),
      onError: (error) => void showFailure(error),
    },
  });

  // Refuses an oversized file before anything is sent. A file of exactly TEMPLATE_UPLOAD_MAX_BYTES
  // still goes through, one byte more gives the error toast.
  function choose(file: File): void {
    if (file.size > TEMPLATE_UPLOAD_MAX_BYTES) toast.error(t("upload.tooLarge"));
    else upload({ kind: id, file });
  }

  return (
    <Section
      title={label}
      text={t("kind.accepts", { extensions: isolated(extensions.join(", ")) })}
      action={
        <FileButton
          icon={Upload}
          label={t("upload.button")}
          isLabelShown
          pickerLabel={label}
          variant="outline"
          size="sm"
          busy={isPending}
          accept={extensions.join(",")}
          onFiles={([file]) => file && choose(file)}
        />
      }
    >
      {templates.length === 0 ? (
        <p className="border-border-default border-t py-3 text-muted text-sm">{t("kind.empty")}</p>
      ) : (
        <Table
          tabIndex={-1}
          aria-label={label}
          columns="calc(45% - 1rem) calc(12.5% - 1rem) calc(17.5% - 1rem) 25%"
          className="border-border-default border-t outline-none"
        >
          <TableBody>
            {templates.map((template) => (
              <TemplateRow key={template.id} template={template} onDelete={setDoomed} />
            ))}
          </TableBody>
        </Table>
      )}
      <DeleteTemplateQuestion template={doomed} onClose={() => setDoomed(null)} />
    </Section>
  );
}
