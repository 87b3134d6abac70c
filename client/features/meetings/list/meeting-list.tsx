/*
 * Lists the meetings as rows that link to their details. One query feeds it, and its state decides
 * between an error with a retry, a placeholder, a line for an empty list and the rows.
 */
import { Link } from "@tanstack/react-router";
import { screenPaths } from "~/client/base/paths";
import { formatShortDateTime } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import { ListPlaceholder } from "~/client/ui/list-placeholder";
import { ListRow } from "~/client/ui/list-row";
import { LoadError } from "~/client/ui/load-error";
import { RowList } from "~/client/ui/row-list";
import { MEETINGS_LIST_LIMIT, useMeetingsList } from "../meetings-api";
import { meetingDurationText, meetingSourceText, meetingStatusText } from "./meeting-texts";

/** The meetings that the service has notes of, or is writing them. */
export function MeetingList() {
  const { t } = useTranslation("meetings");
  // Asks once for at most this many meetings; nothing here loads further ones.
  const { data, isError, refetch } = useMeetingsList({ limit: MEETINGS_LIST_LIMIT });
  // Data is tested before the error, so a refetch that fails leaves a list that is already there
  // in place.
  if (!data) {
    return isError ? (
      <LoadError onRetry={() => void refetch()} />
    ) : (
      <ListPlaceholder label={t("title")} lines={3} />
    );
  }
  if (data.items.length === 0) return <p className="py-2 text-muted text-sm">{t("empty")}</p>;
  return (
    <RowList aria-label={t("title")} className="-mx-3">
      {data.items.map(({ status, ...meeting }) => (
        <li key={meeting.id}>
          <ListRow
            asChild
            title={meeting.title || t("untitled")}
            meta={formatShortDateTime(meeting.started_at)}
            // It begins with a name that may be foreign, and is no foreign text.
            text={
              <span>
                {[
                  meetingSourceText(t, meeting.source),
                  meetingDurationText(t, meeting),
                  ...(status === "ready" ? [] : [meetingStatusText(t, status)]),
                ].join(" · ")}
              </span>
            }
            preview={meeting.summary}
          >
            <Link to={screenPaths.meeting} params={{ meetingId: meeting.id }} />
          </ListRow>
        </li>
      ))}
    </RowList>
  );
}
