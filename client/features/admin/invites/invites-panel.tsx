/*
 * Shows the list of invite codes with a count of the active ones, and opens the dialog for a new
 * one. The query's result is turned into rows of a code and its status, which feed both the count
 * and the table. Until there are rows, either an error with a retry or a placeholder takes their
 * place.
 */
import { Plus } from "lucide-react";
import { useState } from "react";
import { useTranslation } from "~/client/i18n/use-translation";
import { Button } from "~/client/ui/button";
import { EmptyMessage } from "~/client/ui/empty-state";
import { ListPlaceholder } from "~/client/ui/list-placeholder";
import { LoadError } from "~/client/ui/load-error";
import { useInvitesQuery } from "../endpoints/accounts";
import { Section } from "../parts/section";
import { inviteStatus } from "./invite-rules";
import { InviteTable } from "./invite-table";
import { NewInviteDialog } from "./new-invite-dialog";

/** The codes with which one signs up, and who has come with them. */
export function InvitesPanel() {
  const { t } = useTranslation("admin");
  // The moment of the last successful read serves as "now" for each status, so rendering again
  // doesn't change one.
  const { data: invites, dataUpdatedAt, isError, refetch } = useInvitesQuery();
  // The dialog is mounted only while this is true, so closing it drops what was typed and the code
  // it showed.
  const [isNew, setNew] = useState(false);
  // A code that runs out while one looks stays as it was when the list was read.
  const rows = invites?.map((invite) => ({ invite, status: inviteStatus(invite, dataUpdatedAt) }));
  // Undefined until the list is there. The count is left out then, and for an empty list too, but
  // a list without active codes shows 0.
  const active = rows?.filter(({ status }) => status === "active").length;
  return (
    <Section
      title={t("invites.title")}
      {...(rows?.length && { count: t("invites.activeCount", { count: active }) })}
      text={t("invites.subtitle")}
      action={
        <Button size="sm" onClick={() => setNew(true)}>
          <Plus aria-hidden />
          {t("invites.newCode")}
        </Button>
      }
    >
      {rows ? (
        rows.length > 0 ? (
          <InviteTable rows={rows} />
        ) : (
          <EmptyMessage title={t("invites.empty")} />
        )
      ) : isError ? (
        <LoadError onRetry={() => void refetch()} />
      ) : (
        <ListPlaceholder label={t("invites.title")} lines={1} />
      )}
      {isNew && <NewInviteDialog onClose={() => setNew(false)} />}
    </Section>
  );
}
