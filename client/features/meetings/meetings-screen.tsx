/*
 * Lays out the meetings page, with the recording parts above the list where the device supports
 * them. The one useNoteTaker call here feeds both setup and pending recordings, so they share its
 * status and download state. The meeting list is drawn either way.
 */
import { useTranslation } from "~/client/i18n/use-translation";
import { isDesktopShell } from "~/client/platform/bridge";
import { ContentShell } from "~/client/ui/content-shell";
import { PageHeader } from "~/client/ui/page-header";
import { MeetingList } from "./list/meeting-list";
import { NoteTakerSetup } from "./list/note-taker-setup";
import { PendingRecordings } from "./list/pending-recordings";
import { RecorderStatus } from "./list/recorder-status";
import { TakeNotesButton } from "./list/take-notes-button";
import { useNoteTaker } from "./list/use-note-taker";

/** The meetings with their notes and, on a Mac, all that it takes to record one. */
export function MeetingsScreen() {
  const { t } = useTranslation("meetings");
  const noteTaker = useNoteTaker();
  // Until the status arrives, being in the desktop shell decides, so the "unsupported" text
  // doesn't flash there during loading. The button in the header is stricter and waits for the
  // status itself.
  const isSupported = noteTaker.status?.supported ?? isDesktopShell();
  return (
    <>
      <PageHeader
        title={t("title")}
        subtitle={t("subtitle")}
        help={t("help")}
        actions={noteTaker.status?.supported && <TakeNotesButton />}
      />
      <ContentShell>
        {isSupported ? (
          <>
            <RecorderStatus />
            <NoteTakerSetup noteTaker={noteTaker} />
            <PendingRecordings noteTaker={noteTaker} />
          </>
        ) : (
          <p className="mb-7 text-muted text-sm">{t("unsupported")}</p>
        )}
        <MeetingList />
      </ContentShell>
    </>
  );
}
