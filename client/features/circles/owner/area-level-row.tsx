/*
 * Shows one area with its level, a menu to choose another and, where the level calls for it, a
 * warning. The row keeps no level itself: a choice goes out through onChange, and the level that
 * comes back as a prop sets the text, the menu's value and the warning.
 */
import { Info } from "lucide-react";
import { isolated } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import {
  ACCESS_LEVELS,
  type AccessLevel,
  areaCanSend,
  areaLabelKey,
  type CircleArea,
} from "~/client/shared/circle/levels";
import { Select, SelectContent, SelectItem, SelectTrigger, SelectValue } from "~/client/ui/select";
import { sendWarningKey } from "./access-form";

interface CircleAreaLevelRowProps {
  area: CircleArea;
  level: AccessLevel;
  /** The member whom the levels are for; nobody yet for an invite. */
  name: string | undefined;
  /** Whether members may act as the user. Until then "send" can be chosen, but only lets them prepare. */
  sendsEnabled: boolean;
  /**
   * Called with known levels only. The row changes once the caller passes the new level back in.
   */
  onChange: (level: AccessLevel) => void;
}

export function CircleAreaLevelRow({ area, level, name, sendsEnabled, onChange }: CircleAreaLevelRowProps) {
  const { t } = useTranslation("circle");
  const label = t(areaLabelKey(area));
  // For a member at "send", in an area that can send, this is the area's sendWarning.named with
  // sending enabled and levels.sendPending.named without. An invite has no name yet and gets the
  // "unnamed" texts. Other levels give null, and no note is drawn.
  const warningKey = sendWarningKey(area, level, { isNamed: name !== undefined, sendsEnabled });
  function choose(value: string) {
    // The menu gives a plain string. Finding it among ACCESS_LEVELS yields a typed level without a
    // cast, and an unknown value is dropped.
    const chosen = ACCESS_LEVELS.find((known) => known === value);
    if (chosen) onChange(chosen);
  }
  return (
    <div className="border-border-subtle py-1.25 not-first-of-type:border-t">
      <div className="flex items-center gap-4">
        <div className="min-w-0 flex-1">
          <p className="font-medium text-row-title">{label}</p>
          <p className="text-faint text-subtitle leading-snug">{t(`areas.${area}.levels.${level}`)}</p>
        </div>
        <Select value={level} onValueChange={choose}>
          <SelectTrigger
            aria-label={t("invite.dialog.levelFor", { area: label })}
            className="min-w-28 shrink-0 data-[size=default]:h-8.5"
          >
            <SelectValue>{t(`levels.${level}`)}</SelectValue>
          </SelectTrigger>
          <SelectContent position="popper" align="end" className="w-72">
            {ACCESS_LEVELS.map((option) => {
              // Pending isn't the same as disabled. Where the area can send but sending is off,
              // "send" is marked as not available yet and can still be chosen. Where the area
              // can't send at all, it is disabled and carries no such mark.
              const isPending = option === "send" && areaCanSend(area) && !sendsEnabled;
              return (
                <SelectItem key={option} value={option} disabled={option === "send" && !areaCanSend(area)}>
                  <span className="block font-medium">
                    {t(`levels.${option}`)}{" "}
                    {isPending && (
                      <span className="ms-1 font-normal text-faint">{t("levels.notAvailableYet")}</span>
                    )}
                  </span>
                  <span className="block text-faint text-subtitle">
                    {t(`areas.${area}.levels.${option}`)}
                  </span>
                </SelectItem>
              );
            })}
          </SelectContent>
        </Select>
      </div>
      {warningKey && (
        <p
          role="note"
          className="mt-1.5 mb-1 flex gap-2 text-feed-status-awaiting-text text-subtitle leading-snug"
        >
          <Info aria-hidden className="mt-0.5 size-4 shrink-0" />
          {t(warningKey, { name: name && isolated(name) })}
        </p>
      )}
    </div>
  );
}
