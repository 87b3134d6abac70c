/*
 * Shows the dialog for whatever question stands in FollowUpPickerStore, and nothing while there is
 * none. A menu or button puts the question there; the answer, a preset or a typed time, is joined
 * to it and sent through useFollowUpActions. Only success closes the dialog from here, so after a
 * failure it stays open for another try.
 */
import { type FormEvent, useEffect, useId } from "react";
import { isolated } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import { minuteMs } from "~/client/shared/times";
import { useTypedTime } from "~/client/shared/typed-time";
import { TypedTimeFields } from "~/client/shared/typed-time-fields";
import { Button } from "~/client/ui/button";
import { DialogFooter, TitledDialog } from "~/client/ui/dialog";
import { FollowUpPickerStore, type FollowUpQuestion } from "./follow-up-picker-store";
import { FOLLOW_UP_PRESETS, type FollowUpRequest } from "./follow-ups-api";
import { useFollowUpActions } from "./use-follow-up-actions";

/** Asks when something should come back. Mounted once on each screen whose menus ask it. */
export function FollowUpPicker() {
  const { request, close } = FollowUpPickerStore();
  const { set, isSetting } = useFollowUpActions();
  // Leaving the screen clears the question. The store outlives its screens, so otherwise the next
  // picker to mount would open with the old one.
  useEffect(() => close, [close]);
  if (!request) return null;
  // Both ways to answer end here: the time, either a preset or an until, completes the stored
  // question into a request.
  const setFor = (time: FollowUpRequest["time"]) =>
    set({ ...request, time }, () => {
      request.onSet?.();
      // While the request runs, the user may close the dialog and open it for something else.
      // Comparing the objects themselves makes a late success close only its own question, not the
      // newer one.
      if (FollowUpPickerStore.getState().request === request) close();
    });
  return <FollowUpPickerDialog question={request} busy={isSetting} onPick={setFor} onClose={close} />;
}

interface FollowUpPickerDialogProps {
  question: FollowUpQuestion;
  busy: boolean;
  onPick: (time: FollowUpRequest["time"]) => void;
  onClose: () => void;
}

/**
 * 24 * 60 minutes make a day, so the lead is one day and the shortest allowed lead one minute.
 * Kept outside the component, it is the same object on each render.
 */
const leads = { leadMs: 24 * 60 * minuteMs, shortestLeadMs: minuteMs };

function FollowUpPickerDialog({
  question: { kind, target },
  busy,
  onPick,
  onClose,
}: FollowUpPickerDialogProps) {
  const { t } = useTranslation("followUps");
  const customId = useId();
  // Lives in the dialog, which is unmounted while there is no question, so a time typed and then
  // given up is gone at the next opening.
  const time = useTypedTime(leads);

  function submit(event: FormEvent) {
    // Without this the browser would submit the form itself and load the page anew.
    event.preventDefault();
    const until = time.take();
    // Nothing is sent when take yields no time, nor while an earlier pick is still under way.
    if (until && !busy) onPick({ until });
  }

  return (
    <TitledDialog
      title={t(`picker.title.${kind}`)}
      description={t(`picker.description.${kind}`, { name: isolated(target.label) })}
      onClose={onClose}
    >
      {/* biome-ignore lint/a11y/useSemanticElements: these are buttons, not fields */}
      <div
        role="group"
        aria-label={t("picker.presets")}
        className="grid grid-cols-2 gap-2 *:last:col-span-2 sm:grid-cols-6 sm:*:col-span-2 sm:*:nth-[n+4]:col-span-3"
      >
        {FOLLOW_UP_PRESETS.map((preset) => (
          <Button key={preset} variant="outline" size="sm" disabled={busy} onClick={() => onPick({ preset })}>
            {t(`presets.${preset}`)}
          </Button>
        ))}
      </div>
      <form noValidate aria-labelledby={customId} onSubmit={submit} className="flex flex-col gap-4">
        <h3 id={customId} className="font-medium text-sm">
          {t("picker.custom")}
        </h3>
        <TypedTimeFields
          value={time}
          labels={{ date: t("picker.date"), time: t("picker.time"), past: t("picker.past") }}
        />
        <DialogFooter>
          <Button variant="outline" onClick={onClose}>
            {t("picker.cancel")}
          </Button>
          <Button type="submit" busy={busy}>
            {t(`picker.submit.${kind}`)}
          </Button>
        </DialogFooter>
      </form>
    </TitledDialog>
  );
}
