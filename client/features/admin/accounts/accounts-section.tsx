/*
 * Joins the accounts table with the dialogs that its buttons open. A press in a row hands the
 * account or export target up to this component, which holds it and mounts the matching dialog;
 * the dialog then reports back to clear it. The list of legal exports follows for those allowed to
 * make them.
 */
import { useState } from "react";
import { useTranslation } from "~/client/i18n/use-translation";
import type { AdminAccount } from "../endpoints/accounts";
import { ExportDialog } from "../exports/export-dialog";
import { LegalExportsList } from "../exports/legal-exports-list";
import { useExportTargets } from "../exports/use-export-targets";
import { useLegalCaseAllowed } from "../exports/use-exports";
import { Section } from "../parts/section";
import { AccountsTable } from "./accounts-table";
import { DeleteAccountDialog } from "./delete-account-dialog";
import { useDeleteAccount } from "./use-delete-account";

export function AccountsSection({ accounts }: { accounts: AdminAccount[] }) {
  const { t } = useTranslation("admin");
  // Null means that no dialog is open. The dialog is keyed by the account's id, so its ban choice
  // and reason start afresh for the next account.
  const [doomed, setDoomed] = useState<AdminAccount | null>(null);
  // By then the dialog may be about somebody else.
  const { remove, isDeleting } = useDeleteAccount((id) =>
    setDoomed((current) => (current?.id === id ? null : current)),
  );
  const { target, exported, open, close, finish } = useExportTargets();
  // Governs both the legal button in the rows and the list below.
  const isOwner = useLegalCaseAllowed();
  return (
    <>
      <Section title={t("accounts.count", { count: accounts.length })}>
        <AccountsTable
          rows={accounts}
          onDelete={setDoomed}
          onExport={open}
          isOwner={isOwner}
          exported={exported}
        />
        {doomed && (
          <DeleteAccountDialog
            key={doomed.id}
            account={doomed}
            isDeleting={isDeleting}
            onClose={() => setDoomed(null)}
            onConfirm={remove}
          />
        )}
        {target && <ExportDialog target={target} onClose={close} onExported={finish} />}
      </Section>
      {isOwner && <LegalExportsList />}
    </>
  );
}
