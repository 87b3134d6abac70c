/*
 * Asks for a last confirmation before a template is deleted, then sends the deletion. The template
 * in question is owned by the parent, which shows the question by passing one and withdraws it
 * when onClose is called.
 */
import { showFailure } from "~/client/api/notices";
import { isolated } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import { type Template, useDeleteTemplateMutation } from "../endpoints/templates";
import { FinalQuestion } from "../parts/final-question";

interface DeleteTemplateQuestionProps {
  /** The one that is to go; null while nothing is asked. */
  template: Template | null;
  onClose: () => void;
}

export function DeleteTemplateQuestion({ template, onClose }: DeleteTemplateQuestionProps) {
  const { t } = useTranslation("admin");
  // Closing hangs on onSettled, so the question stays up and busy while the request runs and goes
  // away after success and failure alike; a failure is additionally reported as a notice.
  const { mutate: remove, isPending } = useDeleteTemplateMutation({
    mutation: { onError: (error) => void showFailure(error), onSettled: onClose },
  });
  return (
    <FinalQuestion
      subject={template}
      onClose={onClose}
      title={({ filename }) => t("confirmDelete.title", { name: isolated(filename) })}
      text={({ active }) => t(active ? "confirmDelete.activeText" : "confirmDelete.text")}
      cancelLabel={t("confirmDelete.cancel")}
      confirmLabel={t("confirmDelete.confirm")}
      onConfirm={({ id }) => remove({ id })}
      busy={isPending}
    />
  );
}
