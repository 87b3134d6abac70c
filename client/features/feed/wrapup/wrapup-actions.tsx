/*
 * Draws the buttons that settle a row of the wrap-up, one set for tasks and one for promises, each
 * left out without its capability. Most presses start a request and hand its promise to `rows.act`
 * together with the outcome to show, so progress and failures are kept by useWrapupRows and not
 * here. Dropping a task goes through `rows.dropTask` instead, which delays the deletion so that it
 * can be undone.
 */
import {
  SNOOZE_PRESETS,
  useDismissProposal,
  useSnoozeProposal,
} from "~/client/features/proposals/proposals-api";
import { SnoozeMenu } from "~/client/features/proposals/snooze-menu";
import { useTranslation } from "~/client/i18n/use-translation";
import { useCircleCapability } from "~/client/shared/circle/active-circle";
import { DayPopover } from "~/client/shared/day-popover";
import { addDays, dateKey } from "~/client/shared/times";
import { Button } from "~/client/ui/button";
import type { WrapupEntry } from "../brief/brief";
import { amendTask } from "../tasks-api";
import type { useWrapupRows } from "./use-wrapup-rows";

export interface RowButtons {
  busy: boolean;
  /** The title, which says what the row's buttons are about. */
  describedBy: string;
}

interface WrapupActionsProps extends RowButtons {
  entry: WrapupEntry;
  rows: ReturnType<typeof useWrapupRows>;
}

/**
 * Busy becomes aria-disabled, which unlike the disabled attribute doesn't take the focus from a
 * button that was just pressed.
 */
const buttonProps = ({ busy, describedBy }: RowButtons) =>
  ({ variant: "secondary", size: "sm", "aria-describedby": describedBy, "aria-disabled": busy }) as const;

/** Moves a task to another day, or drops it. */
export function TaskWrapupActions({ entry, rows, busy, describedBy }: WrapupActionsProps) {
  const { t } = useTranslation("feed");
  const mayEdit = useCircleCapability("tasks.write");
  if (!mayEdit) return null;
  const button = buttonProps({ busy, describedBy });
  // Starts the request at once and returns its promise. The day for "tomorrow" is worked out in
  // the click handler, so a page left open past midnight counts from the new day: a press on 30
  // April moves the task to 1 May.
  const moveTo = (day: string) => amendTask({ taskId: entry.id, data: { due_date: day } });
  return (
    <>
      <Button
        {...button}
        onClick={() => rows.act(entry, moveTo(dateKey(addDays(new Date(), 1))), { kind: "movedTomorrow" })}
      >
        {t("wrapup.actions.tomorrow")}
      </Button>
      <DayPopover
        label={t("wrapup.actions.pickDay")}
        align="end"
        onPick={(date) => rows.act(entry, moveTo(date), { kind: "movedTo", date })}
      >
        <Button {...button}>{t("wrapup.actions.pickDay")}</Button>
      </DayPopover>
      <Button {...button} onClick={() => rows.dropTask(entry)}>
        {t("wrapup.actions.drop")}
      </Button>
    </>
  );
}

/** The evening is over. */
const WRAPUP_SNOOZE_PRESETS = SNOOZE_PRESETS.filter((preset) => preset !== "tonight");

/** Puts a promise off, or drops it. */
export function PromiseWrapupActions({ entry, rows, busy, describedBy }: WrapupActionsProps) {
  const { t } = useTranslation("feed");
  const mayAct = useCircleCapability("needsYou.act");
  const { mutateAsync: snooze } = useSnoozeProposal();
  const { mutateAsync: dismiss } = useDismissProposal();
  // The hooks stand above this return because React needs them in the same order on every render,
  // also when the capability changes.
  if (!mayAct) return null;
  const button = buttonProps({ busy, describedBy });
  // Both snooze and dismiss are the mutateAsync variants, as `rows.act` needs a promise that
  // rejects to note a failure. The data is a preset or a chosen time. The button for tomorrow is
  // noted as "movedTomorrow", whatever is chosen in the menu as "snoozed".
  const putOff = (data: Parameters<typeof snooze>[0]["data"]) => snooze({ proposalId: entry.id, data });
  return (
    <>
      <Button
        {...button}
        onClick={() => rows.act(entry, putOff({ preset: "tomorrow" }), { kind: "movedTomorrow" })}
      >
        {t("wrapup.actions.tomorrow")}
      </Button>
      <SnoozeMenu
        disabled={busy}
        presets={WRAPUP_SNOOZE_PRESETS}
        triggerLabel={t("wrapup.actions.snooze")}
        triggerDescribedBy={describedBy}
        onPreset={(preset) => rows.act(entry, putOff({ preset }), { kind: "snoozed" })}
        onPick={(until) => rows.act(entry, putOff({ until }), { kind: "snoozed" })}
      />
      <Button
        {...button}
        onClick={() => rows.act(entry, dismiss({ proposalId: entry.id, data: {} }), { kind: "dropped" })}
      >
        {t("wrapup.actions.drop")}
      </Button>
    </>
  );
}
