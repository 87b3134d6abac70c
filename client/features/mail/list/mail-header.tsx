/*
 * Puts together the top of the mail screen: title, search, filters, and the buttons for writing
 * and syncing. Search and filters share no state of their own but read and change the address, so
 * they can be placed in the header or below it without passing anything between them. On a phone
 * they move into rows of their own, and the filters of the list join them there.
 */
import { useIsMutating } from "@tanstack/react-query";
import { RefreshCw } from "lucide-react";
import { showFailure } from "~/client/api/notices";
import { formatNumber } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import { mergeClasses } from "~/client/ui/classes";
import { IconButton } from "~/client/ui/icon-button";
import { NavPill, SegmentedGroup } from "~/client/ui/nav-pill";
import { PageHeader } from "~/client/ui/page-header";
import { QueryField } from "~/client/ui/query-field";
import { SourceMark } from "~/client/ui/source-mark";
import { useSidebarTier } from "~/client/ui/use-sidebar-tier";
import { ComposeActions } from "../compose/compose-actions";
import { mailSyncKey, useMailStatus, useSyncMail } from "../mail-api";
import { mailSourceSchema } from "../mail-params";
import { sourceMarkClasses } from "../reader/mail-looks";
import { ListFilters, type ListFiltersProps } from "./list-filters";
import { useMailAddress } from "./mail-address";

export function MailHeader(listFilters: ListFiltersProps) {
  const { t } = useTranslation("mail");
  // Only the start and the failure of a sync are handled here. Whether one is running is asked of
  // all syncs under the same key, so the button is also busy during one that it didn't start.
  const { mutate } = useSyncMail({ mutation: { onError: (error) => showFailure(error) } });
  // The screen also syncs by itself.
  const isSyncing = useIsMutating({ mutationKey: mailSyncKey }) > 0;
  const isPhone = useSidebarTier() === "phone";
  // The filters of the list are left out beside the files, which are asked for by words, kind and
  // source only.
  const { tab } = useMailAddress();
  const header = (
    <PageHeader
      title={t("title")}
      subtitle={t("description")}
      help={t("help")}
      filters={!isPhone && <MailFilters />}
      actions={
        <>
          {!isPhone && <MailSearch className="min-w-40" />}
          <ComposeActions />
          <IconButton
            icon={RefreshCw}
            variant="ghost"
            size="icon-md"
            className="text-muted"
            label={t("toolbar.sync")}
            busy={isSyncing}
            onClick={() => mutate()}
          />
        </>
      }
    />
  );
  // This is the one place here that draws the list filters; in the wider layout their props go
  // unused.
  return isPhone ? (
    <>
      {header}
      <div className="px-3 pt-2">
        <MailSearch />
      </div>
      <div className="runs-off flex shrink-0 items-center gap-0.5 py-2 ps-3 *:shrink-0 **:data-active:px-2">
        <MailFilters />
        {tab !== "files" && (
          <>
            <Hairline />
            <ListFilters {...listFilters} />
          </>
        )}
      </div>
    </>
  ) : (
    header
  );
}

function MailFilters() {
  const { t } = useTranslation("mail");
  // Changing the tab also clears the id, so a mail that is open doesn't stay open across it. The
  // search words aren't touched.
  const { tab, source, show } = useMailAddress();
  const { data: mailboxes } = useMailStatus();
  // Stays undefined until the mailboxes are known, so that no count is shown rather than a wrong
  // 0. Mailboxes with 120 and 30 mails give 150, whichever source is chosen.
  const total = mailboxes?.reduce((sum, { message_count }) => sum + message_count, 0);
  // A source is disabled only once it is known to be unconnected, so while the status loads each
  // can be chosen.
  const isMissing = (name: string) =>
    mailboxes?.some((mailbox) => mailbox.source === name && mailbox.status === "not_connected");
  return (
    <>
      <SegmentedGroup label={t("toolbar.tabLabel")} bare>
        <NavPill active={tab !== "files"} onClick={() => show({ tab: undefined, id: undefined })}>
          {t("toolbar.inbox")}
          {total !== undefined && (
            <span className="font-normal text-muted tabular-nums">{formatNumber(total)}</span>
          )}
        </NavPill>
        <NavPill active={tab === "files"} onClick={() => show({ tab: "files", id: undefined })}>
          {t("toolbar.files")}
        </NavPill>
      </SegmentedGroup>
      <Hairline />
      <SegmentedGroup label={t("toolbar.sourceLabel")} bare>
        <NavPill active={!source} onClick={() => show({ source: undefined })}>
          {t("sources.all")}
        </NavPill>
        {mailSourceSchema.options.map((option) => (
          <NavPill
            key={option}
            active={source === option}
            disabled={isMissing(option)}
            onClick={() => show({ source: option })}
          >
            <SourceMark className={mergeClasses("h-2.5", sourceMarkClasses[option])} />
            {t(`sources.${option}`)}
          </NavPill>
        ))}
      </SegmentedGroup>
    </>
  );
}

/**
 * Hidden from screen readers, for which the groups have labels.
 */
const Hairline = () => <span aria-hidden className="h-4.5 md:mx-2 border-border-default border-s" />;

function MailSearch({ className }: { className?: string }) {
  const { t } = useTranslation("mail");
  // Both tabs search by the same q. It is written as typed, since trimming it here would swallow
  // the space before a next word; useMailQuery trims it and waits for a pause. An emptied field
  // sets undefined, not an empty text.
  const { tab, q = "", show } = useMailAddress();
  const isFiles = tab === "files";
  return (
    <QueryField
      label={t(isFiles ? "toolbar.searchFilesLabel" : "toolbar.searchLabel")}
      placeholder={t(isFiles ? "toolbar.searchFiles" : "toolbar.search")}
      className={className}
      query={q}
      onQueryChange={(query) => show({ q: query || undefined })}
    />
  );
}
