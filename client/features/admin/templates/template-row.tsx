/*
 * Renders one template as a table row: name, size, date and the actions on it. Activation and
 * download start right here, while deletion is only handed to the parent, which has to ask first.
 * The row holds no copy of the template, so the badge and the activation button follow the active
 * flag of the prop.
 */
import { Download, Trash2 } from "lucide-react";
import { showFailure } from "~/client/api/notices";
import { formatDatedDay } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import { Badge } from "~/client/ui/badge";
import { Button } from "~/client/ui/button";
import { IconButton } from "~/client/ui/icon-button";
import { singlePress } from "~/client/ui/stray-presses";
import { TableActions, TableCell, TableRow } from "~/client/ui/table";
import { type Template, templateDownloadPath, useActivateTemplateMutation } from "../endpoints/templates";
import { downloadFile } from "../parts/download-file";
import { formatBytes } from "../parts/format-bytes";

interface TemplateRowProps {
  template: Template;
  /**
   * Gets the whole template rather than its id, because the question that follows needs the file
   * name and the active flag as well.
   */
  onDelete: (template: Template) => void;
}

export function TemplateRow({ template, onDelete }: TemplateRowProps) {
  const { t } = useTranslation("admin");
  // The file name serves three purposes below: as the visible text, in the labels of the icon
  // buttons, so that each says which file it concerns, and as the name handed to the download.
  const { id, filename: name, size_bytes, created_at, active } = template;
  // Each row has its own mutation, so only the button that was pressed turns busy. Success isn't
  // handled here: the button disappears and the badge appears once the parent passes a template
  // with active set.
  const { mutate: activate, isPending } = useActivateTemplateMutation({
    mutation: { onError: (error) => void showFailure(error) },
  });
  return (
    <TableRow>
      <TableCell className="whitespace-normal py-1.5 wrap-anywhere stacked:py-0">
        <span className="me-2">
          <bdi>{name}</bdi>
        </span>
        {active && (
          <Badge variant="secondary" className="align-middle">
            {t("template.active")}
          </Badge>
        )}
      </TableCell>
      <TableCell className="text-muted tabular-nums">
        {formatBytes(size_bytes, { kb: t("units.kb"), mb: t("units.mb") })}
      </TableCell>
      <TableCell className="text-muted tabular-nums">{formatDatedDay(created_at)}</TableCell>
      <TableActions>
        {!active && (
          <Button
            variant="outline"
            size="sm"
            className="me-1 h-7 px-2.5"
            busy={isPending}
            onClick={() => activate({ id })}
          >
            {t("template.makeActive")}
          </Button>
        )}
        <IconButton
          icon={Download}
          label={t("template.download", { name })}
          variant="ghost"
          size="icon-sm"
          className="text-muted"
          onClick={singlePress(() => void downloadFile(templateDownloadPath(id), name))}
        />
        <IconButton
          icon={Trash2}
          label={t("template.delete", { name })}
          variant="ghost"
          size="icon-sm"
          className="text-muted hover:text-danger-text"
          onClick={() => onDelete(template)}
        />
      </TableActions>
    </TableRow>
  );
}
