/*
 * Lists the active renewals and opens the editor to add or change one. `RenewalsSettings` knows
 * whether the user may write and which editor is open, while `RenewalList` loads the records and
 * shows a placeholder, an error with a retry, a text for an empty list or the rows. A row's edit
 * button opens the editor with its renewal, the add button with null.
 */
import { Plus } from "lucide-react";
import { useTranslation } from "~/client/i18n/use-translation";
import { useCircleCapability } from "~/client/shared/circle/active-circle";
import { useOpening } from "~/client/shared/use-opening";
import { Button } from "~/client/ui/button";
import { focusRingClass } from "~/client/ui/classes";
import { ListPlaceholder } from "~/client/ui/list-placeholder";
import { LoadError } from "~/client/ui/load-error";
import { SectionHeader, SettingsGroup } from "~/client/ui/settings-layout";
import { RenewalEditor } from "./renewal-editor";
import { RenewalRow } from "./renewal-row";
import { type Renewal, useRenewals } from "./renewals-api";

/** The documents that ORVIK reminds of before they run out. In a circle they are its owner's. */
export function RenewalsSettings() {
  const { t } = useTranslation("settings");
  // Without this capability `onEdit` is not passed down, which removes the edit button from the
  // rows, and the add button is left out too.
  const mayWrite = useCircleCapability("tasks.write");
  // `editor` wraps its subject, so a new renewal, whose subject is null, still differs from no
  // open editor. When `editor.key` changes, React mounts a new form, which takes its starting
  // values from the new subject.
  const [editor, openEditor, closeEditor] = useOpening<Renewal | null>();
  return (
    <>
      <SectionHeader title={t("renewals.title")} description={t("renewals.description")} />
      <SettingsGroup label={t("renewals.group")}>
        <RenewalList {...(mayWrite && { onEdit: openEditor })} />
        {mayWrite && (
          <Button variant="outline" size="sm" className="mt-3" onClick={() => openEditor(null)}>
            <Plus aria-hidden />
            {t("renewals.add")}
          </Button>
        )}
      </SettingsGroup>
      {editor && <RenewalEditor key={editor.key} renewal={editor.subject} onClose={closeEditor} />}
    </>
  );
}

function RenewalList({ onEdit }: { onEdit?: (renewal: Renewal) => void }) {
  const { t } = useTranslation("settings");
  const { data: renewals, isError, refetch } = useRenewals({ status: "active" });
  // The data is checked before the error, so a list that is already there stays on screen when a
  // later refetch fails.
  if (!renewals) {
    return isError ? (
      <LoadError title={t("renewals.loadFailed")} onRetry={() => void refetch()} />
    ) : (
      <ListPlaceholder label={t("renewals.group")} leadingClassName="size-5" />
    );
  }
  // With a `tabIndex` of -1 the list can take the focus from code without becoming a stop for the
  // Tab key.
  return (
    <div tabIndex={-1} className={focusRingClass}>
      {renewals.length === 0 ? (
        <p className="py-2 text-muted text-subtitle">{t("renewals.empty")}</p>
      ) : (
        <ul>
          {renewals.map((renewal) => (
            <RenewalRow key={renewal.id} renewal={renewal} onEdit={onEdit} />
          ))}
        </ul>
      )}
    </div>
  );
}
