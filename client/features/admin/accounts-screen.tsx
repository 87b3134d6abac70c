/*
 * Draws the accounts page of the admin console: the frame with its title at once, then the account
 * list with the invites and the bans below it. AccountsBody alone waits for the accounts query, so
 * the heading stands while the list loads.
 */
import { useTranslation } from "~/client/i18n/use-translation";
import { LoadError } from "~/client/ui/load-error";
import { Skeleton } from "~/client/ui/skeleton";
import { AccountsSection } from "./accounts/accounts-section";
import { BansPanel } from "./bans/bans-panel";
import { useAdminAccounts } from "./endpoints/accounts";
import { InvitesPanel } from "./invites/invites-panel";
import { AdminPage } from "./parts/admin-page";

/** Who is here, who may come, and who may not. */
export function AccountsScreen() {
  const { t } = useTranslation("admin");
  return (
    <AdminPage title={t("accounts.title")} subtitle={t("accounts.subtitle")} help={t("accounts.help")}>
      <AccountsBody />
    </AdminPage>
  );
}

function AccountsBody() {
  const { data: accounts, isPending, refetch } = useAdminAccounts();
  if (isPending) {
    return (
      <div aria-busy>
        <Skeleton className="h-160" />
      </div>
    );
  }
  // A failed load replaces only the accounts section; invites and bans stay usable beside the
  // retry.
  return (
    <>
      {accounts ? <AccountsSection accounts={accounts} /> : <LoadError onRetry={() => void refetch()} />}
      <InvitesPanel />
      <BansPanel />
    </>
  );
}
