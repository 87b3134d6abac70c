/*
 * Lists the areas an invite opens with their levels, and below them the masked address it was sent
 * to and the date it expires. It takes the fields of the preview as its props and has no state of
 * its own.
 */
import { useId } from "react";
import { formatShortDate, isolated } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import { areaLabelKey } from "~/client/shared/circle/levels";
import { TextWithAddress } from "~/client/ui/text-with-address";
import type { CircleInvitePreview } from "../circle-api";

/** Everything that the invite lets one into, before one accepts it. */
export function InviteAreasPanel({ areas, ownerName, invitedEmail, expiresAt }: CircleInvitePreview) {
  const { t } = useTranslation("circle");
  // Ties the section to its heading for screen readers, with an id that stays unique on the page.
  const headingId = useId();
  // Areas that are off were dropped when the preview was parsed, so an empty list means that
  // nothing is open and a sentence says so. The text keys are put together from area and level:
  // calendar with send needs both levels.send and join.areas.calendar.send.
  return (
    <>
      <section aria-labelledby={headingId}>
        <h2 id={headingId} className="mb-1 text-faint text-group-label">
          {t("join.canDo")}
        </h2>
        {areas.length === 0 && <p>{t("join.nothingOpen", { owner: isolated(ownerName) })}</p>}
        <ul className="divide-y divide-border-subtle">
          {areas.map(({ area, level }) => (
            <li key={area} className="grid grid-cols-[1fr_auto] gap-x-3 py-2">
              <span className="font-medium text-row-title">{t(areaLabelKey(area))}</span>
              <span className="text-subtitle">{t(`levels.${level}`)}</span>
              <span className="col-span-2 text-muted text-subtitle">{t(`join.areas.${area}.${level}`)}</span>
            </li>
          ))}
        </ul>
      </section>
      <p className="mt-4 text-center text-faint text-xs">
        <TextWithAddress>
          {t("join.sentTo", { email: invitedEmail, date: formatShortDate(expiresAt) })}
        </TextWithAddress>
      </p>
    </>
  );
}
