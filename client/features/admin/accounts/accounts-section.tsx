import { useState } from "react";
import { useTranslation } from "~/client/i18n/use-translation";
import type { AdminAccount } from "../endpoints/accounts";
import { Section } from "../parts/section";
import { AccountsTable } from "./accounts-table";
import { DeleteAccountDialog } from "./delete-account-dialog";
import { useDeleteAccount } from "./use-delete-account";

export function AccountsSection({ accounts }: { accounts: AdminAccount[] }) {
  const { t } = useTranslation("admin");
  const [doomed, setDoomed] = useState<AdminAccount | null>(null);
  // By then the dialog may be about somebody else.
  const { remove, isDeleting } = useDeleteAccount((id) =>
    setDoomed((current) => (current?.id === id ? null : current)),
  );
  return (
    <Section title={t("accounts.count", { count: accounts.length })}>
      <AccountsTable rows={accounts} onDelete={setDoomed} />
      {doomed && (
        <DeleteAccountDialog
          key={doomed.id}
          account={doomed}
          isDeleting={isDeleting}
          onClose={() => setDoomed(null)}
          onConfirm={remove}
        />
      )}
    </Section>
  );
}
