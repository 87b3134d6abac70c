/*
 * Puts the mail screen together from the address, which holds the tab and the open mail; only the
 * expansion of the reader is state of its own. The body is a hint to connect a mailbox, the files,
 * or the list beside the reader. Two hooks work alongside: one starts a sync at most once per
 * mounting, if the last is too long ago, and the other runs the spam analysis, whose result opens
 * the dialog.
 */
import { MailX } from "lucide-react";
import { useEffect, useEffectEvent, useRef, useState } from "react";
import { showFailure } from "~/client/api/notices";
import { useMailSpamAnalysisSetting } from "~/client/api/preference-settings";
import { NotConnected } from "~/client/features/connections/not-connected";
import { FollowUpPicker } from "~/client/features/follow-ups/follow-up-picker";
import { OffLimitsDialogs } from "~/client/features/off-limits/off-limits-dialogs";
import { currentLanguage } from "~/client/i18n/i18n";
import { useTranslation } from "~/client/i18n/use-translation";
import { useCircleCapability } from "~/client/shared/circle/active-circle";
import { TwoPane } from "~/client/ui/two-pane";
import { useEscapeKey } from "~/client/ui/use-escape-key";
import { useSidebarTier } from "~/client/ui/use-sidebar-tier";
import { ComposeHost } from "./compose/compose-host";
import { MailFiles } from "./files/mail-files";
import { useMailAddress } from "./list/mail-address";
import { MailHeader } from "./list/mail-header";
import { MailList } from "./list/mail-list";
import { SpamReportDialog } from "./list/spam-report-dialog";
import { useHasNoMailbox, useMailSpamAnalysis, useMailStatus, useSyncMail } from "./mail-api";
import { MailReader } from "./reader/mail-reader";

/** All connected mailboxes in one list, beside what is being read. */
export function MailScreen() {
  const { t } = useTranslation("mail");
  const { tab, id, show } = useMailAddress();
  const hasNoMailbox = useHasNoMailbox();
  const [isExpanded, setExpanded] = useState(false);
  const page = useRef<HTMLDivElement>(null);
  const isNarrow = useSidebarTier() !== "large";
  const spamCheck = useSpamCheck();
  useSyncOnce();

  // The id can stay in the address while the files are shown, and then nothing counts as being
  // read.
  const isReading = tab !== "files" && id !== undefined;
  // When the mail takes the whole width the header goes, and a hidden heading keeps the page's
  // title for screen readers.
  const takesAll = isReading && (isExpanded || isNarrow);
  // Escape goes back one step at a time: the first press ends the expansion, the next closes the
  // mail by clearing its id.
  useEscapeKey(isReading, page, () => (isExpanded ? setExpanded(false) : show({ id: undefined })));

  // While the mailboxes are still being asked for, hasNoMailbox is false, so the list appears with
  // its own loading state and not the hint. The hosts for composing, dialogs and picker stand
  // after the choice and are there in each case.
  return (
    <div ref={page} className="flex min-h-0 flex-1 flex-col">
      {takesAll ? <h1 className="sr-only">{t("title")}</h1> : <MailHeader spamCheck={spamCheck.offer} />}
      {hasNoMailbox ? (
        <NotConnected
          icon={MailX}
          title={t("empty.notConnectedTitle")}
          description={t("empty.notConnectedBody")}
          linkLabel={t("empty.connect")}
        />
      ) : tab === "files" ? (
        <MailFiles />
      ) : (
        <TwoPane
          listLabel={t("list.label")}
          list={<MailList spamCheck={spamCheck.offer} />}
          open={isReading}
          expanded={isExpanded}
        >
          {isReading ? (
            <MailReader mailId={id} expanded={isExpanded} onToggleExpanded={() => setExpanded(!isExpanded)} />
          ) : (
            <p className="m-auto p-6 text-muted text-sm">{t("reader.pick")}</p>
          )}
        </TwoPane>
      )}
      <ComposeHost />
      <OffLimitsDialogs />
      <FollowUpPicker />
      {spamCheck.report && <SpamReportDialog report={spamCheck.report} onClose={spamCheck.forget} />}
    </div>
  );
}

const MAIL_AUTO_SYNC_AFTER_MS = 10 * 60_000;

/** Whoever opens their mail finds it up to date. */
function useSyncOnce(): void {
  const { data: mailboxes } = useMailStatus();
  const { mutate } = useSyncMail({ mutation: { onError: (error) => showFailure(error) } });
  const hasLooked = useRef(false);
  // As an effect event it sees the current mailboxes and mutate without the effect depending on
  // them, so a refreshed status doesn't run it again.
  const syncIfDue = useEffectEvent(() => {
    if (!mailboxes || hasLooked.current) return;
    // Set before the age is checked: the decision falls once per mounting, even if it is not to
    // sync.
    hasLooked.current = true;
    // The newest sync of any mailbox counts. A missing or unreadable time gives NaN and thus 0,
    // and the leading 0 keeps an empty list from yielding -Infinity. With one mailbox never synced
    // and one synced at 12:00, nothing happens at 12:08, but a sync starts at 12:11.
    const last = Math.max(0, ...mailboxes.map(({ last_synced_at }) => Date.parse(last_synced_at ?? "") || 0));
    if (Date.now() - last > MAIL_AUTO_SYNC_AFTER_MS) mutate();
  });
  const isKnown = mailboxes !== undefined;
  useEffect(() => {
    if (isKnown) syncIfDue();
  }, [isKnown]);
}

function useSpamCheck() {
  const { source } = useMailAddress();
  const isOwner = useCircleCapability("owner");
  const { isEnabled } = useMailSpamAnalysisSetting();
  const { mutate, data, reset, isPending } = useMailSpamAnalysis({
    mutation: { onError: (error) => showFailure(error, "mail:spam.failed") },
  });
  const run = () => mutate({ source, language: currentLanguage() });
  // The offer needs both the owner's role and the setting. The report doesn't: it is the
  // mutation's data and stays until forget resets it, which is what closes the dialog.
  return {
    offer: isOwner && isEnabled ? { run, isRunning: isPending } : undefined,
    report: data,
    forget: reset,
  };
}
