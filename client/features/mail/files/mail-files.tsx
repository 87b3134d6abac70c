/*
 * Lists attachments as a grid of cards, with a row of pills above that narrows them by kind. Kind,
 * source and search words all live in the address, so a pill only changes the address, and the
 * changed values then ask for other files. Until the first answer there are placeholders, or an
 * error with a retry.
 */
import { useTranslation } from "~/client/i18n/use-translation";
import { ContentShell } from "~/client/ui/content-shell";
import { LoadError } from "~/client/ui/load-error";
import { NavPill, SegmentedGroup } from "~/client/ui/nav-pill";
import { Skeleton } from "~/client/ui/skeleton";
import { useMailAddress, useMailQuery } from "../list/mail-address";
import { useMailFiles } from "../mail-api";
import { mailFileKinds } from "../mail-params";
import { MailFileCard } from "./mail-file-card";

/**
 * Shared with the placeholders, so that the cards take their places. In a width of 360px, 45% is
 * 162px, and two columns with their 20px gap fit, where 180px each would need 380px. At 1000px the
 * 180px hold, which gives five columns.
 */
const gridClass = "grid grid-cols-[repeat(auto-fill,minmax(min(180px,45%),1fr))] gap-x-5 gap-y-6";

/** All that came with mails, found by name or by what it says. */
export function MailFiles() {
  const { t } = useTranslation("mail");
  // No kind means all of them, which is why the pills begin with undefined and use "all" for its
  // key and label.
  const { kind, source, show } = useMailAddress();
  const query = useMailQuery();
  // Files are tested before the error below, so a list that is already there stays when a later
  // request fails.
  const { data: files, isError, refetch } = useMailFiles({ q: query, kind, source });
  return (
    <ContentShell wide>
      <div className="flex flex-1 flex-col gap-5">
        <SegmentedGroup label={t("files.kindLabel")} bare>
          {[undefined, ...mailFileKinds].map((option) => (
            <NavPill key={option ?? "all"} active={option === kind} onClick={() => show({ kind: option })}>
              {t(`kinds.${option ?? "all"}`)}
            </NavPill>
          ))}
        </SegmentedGroup>
        {files ? (
          files.length > 0 ? (
            <ul className={gridClass}>
              {files.map((file) => (
                <li key={file.id} className="min-w-0">
                  <MailFileCard file={file} />
                </li>
              ))}
            </ul>
          ) : (
            <p className="py-16 text-center text-muted text-sm">
              {t(query ? "files.noMatches" : "files.empty")}
            </p>
          )
        ) : isError ? (
          <LoadError onRetry={() => void refetch()} />
        ) : (
          <div aria-busy="true" className={gridClass}>
            {["first", "second", "third"].map((place) => (
              <Skeleton key={place} className="aspect-4/3 rounded-xl" />
            ))}
          </div>
        )}
      </div>
    </ContentShell>
  );
}
