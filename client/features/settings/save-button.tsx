import type { KeyIn } from "~/client/i18n/catalogue";
import { useTranslation } from "~/client/i18n/use-translation";
import { Button } from "~/client/ui/button";

interface SaveButtonProps {
  texts: Record<"save" | "saving" | "saved", KeyIn<"settings">>;
  /** There is something to save. Until then the button stands back. */
  isChanged: boolean;
  isSaving: boolean;
  isSaved: boolean;
  /** How long the service takes no further try. */
  waitSeconds: number;
}

/** Ends a form of the settings, and says beside the button that it was saved. */
export function SaveButton({ texts, isChanged, isSaving, isSaved, waitSeconds }: SaveButtonProps) {
  const { t } = useTranslation("settings");
  return (
    <>
      <p role="status" className="text-muted text-subtitle">
        {isSaved && t(texts.saved)}
      </p>
      <Button
        type="submit"
        size="sm"
        variant={isChanged ? "default" : "secondary"}
        busy={isSaving}
        aria-disabled={!isChanged || waitSeconds > 0}
      >
        {t(isSaving ? texts.saving : texts.save)}
      </Button>
    </>
  );
}
