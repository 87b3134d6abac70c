/*
 * Draws the controls above the chat list: the messenger pills, the snoozed toggle and up to two
 * ticks. The filters keep no state here; they are read from the address and written back with
 * show, so the list, which reads the same address, follows. The mark-as-read tick is different: it
 * changes a preference and not what is listed.
 */
import { useId } from "react";
import { useMessengerMarkRead } from "~/client/api/preference-settings";
import { SnoozedFilterToggle } from "~/client/features/follow-ups/snoozed-filter-toggle";
import { useTranslation } from "~/client/i18n/use-translation";
import { MESSENGER_SOURCES } from "~/client/shared/chats/chats-api";
import { useCircleCapability } from "~/client/shared/circle/active-circle";
import { Checkbox } from "~/client/ui/checkbox";
import { NavPill, SegmentedGroup } from "~/client/ui/nav-pill";
import { SourceMark } from "~/client/ui/source-mark";
import { useMessengerStatus } from "../messenger-api";
import { useMessengerAddress } from "./messenger-address";
import { sourceMarkClasses } from "./source-looks";

interface ChatFiltersProps {
  /** How many chats the filters leave out. */
  hiddenCount: number;
}

/** Which of the chats are listed, and who hears that they were read. */
export function ChatFilters({ hiddenCount }: ChatFiltersProps) {
  const { t } = useTranslation("messenger");
  // Switching a filter off writes undefined instead of false, and a missing value is read as false
  // here, so both mean the same.
  const { source, muted = false, snoozed = false, show } = useMessengerAddress();
  // Until the status is there, the pill of each messenger is disabled, and afterwards so is one
  // whose source isn't set in it. The pill for all sources stays usable.
  const { data: status } = useMessengerStatus();
  // Governs the mark-as-read tick alone; the filters don't ask for it.
  const mayChange = useCircleCapability("messengers.change");
  const marking = useMessengerMarkRead();
  // The tick for muted chats stays while it is on, even with nothing hidden. With no source chosen
  // and 3 muted chats the count is 3; ticking brings it to 0, and without the check on muted the
  // tick would vanish and couldn't be undone.
  return (
    <>
      {/* Russian words fill the line without the clock. */}
      <div className="mt-2 flex flex-wrap items-center gap-y-1 [&:lang(ru)>button>svg]:hidden">
        <SegmentedGroup label={t("list.sourceLabel")} bare>
          <NavPill active={!source} className="px-2" onClick={() => show({ source: undefined })}>
            {t("sources.all")}
          </NavPill>
          {MESSENGER_SOURCES.map((option) => (
            <NavPill
              key={option}
              active={source === option}
              className="px-2"
              disabled={!status?.sources?.[option]}
              onClick={() => show({ source: option })}
            >
              <SourceMark className={`h-3 ${sourceMarkClasses[option]}`} />
              {t(`sources.${option}`)}
            </NavPill>
          ))}
        </SegmentedGroup>
        <span className="ms-auto" />
        <SnoozedFilterToggle
          pressed={snoozed}
          onPressedChange={(isOn) => show({ snoozed: isOn || undefined })}
        />
      </div>
      <div className="mt-1.5 flex flex-col px-3">
        {(muted || hiddenCount > 0) && (
          <Tick
            label={t("list.showMuted", { count: hiddenCount })}
            checked={muted}
            onCheckedChange={(isOn) => show({ muted: isOn || undefined })}
          />
        )}
        {mayChange && (
          <Tick
            label={t("list.markReadTelegram")}
            checked={marking.isEnabled}
            onCheckedChange={marking.setEnabled}
          />
        )}
      </div>
    </>
  );
}

interface TickProps {
  label: string;
  checked: boolean;
  /**
   * Gets a plain boolean: whatever the checkbox reports other than true arrives as false.
   */
  onCheckedChange: (isOn: boolean) => void;
}

function Tick({ label, checked, onCheckedChange }: TickProps) {
  // Ties the label to its own checkbox; a fixed id would clash when both ticks are shown.
  const id = useId();
  return (
    <label htmlFor={id} className="flex min-h-6.5 items-center gap-2.5 text-faint text-subtitle">
      <Checkbox
        id={id}
        className="size-4"
        checked={checked}
        onCheckedChange={(isOn) => onCheckedChange(isOn === true)}
      />
      {label}
    </label>
  );
}
