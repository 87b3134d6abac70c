/*
 * Lets the user set how often and when a saved ask is repeated, or that it isn't. The form keeps
 * choice, weekday and time as separate state and combines them into one repeat, or null, on
 * saving. changeRepeat then sets or clears it on the server and, after setting one, sees to it
 * that push notifications for asks are switched on.
 */
import { useMutation } from "@tanstack/react-query";
import { type FormEvent, useState } from "react";
import { showFailure } from "~/client/api/notices";
import { parseUserPreferences, pushKindsOf, withPushKind } from "~/client/api/preference-values";
import { preferencesQueryOptions, updatePreferences } from "~/client/api/preferences";
import { AskRepeat } from "~/client/api/value-sets";
import { queryClient } from "~/client/base/query-cache";
import { formatWeekday, isolated } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import { refusalByNotice, useSubmission } from "~/client/shared/use-submission";
import { Button } from "~/client/ui/button";
import { DialogFooter, TitledDialog } from "~/client/ui/dialog";
import { LabelledField } from "~/client/ui/labelled-field";
import { LabelledTextField } from "~/client/ui/labelled-text-field";
import { NavPill, SegmentedGroup } from "~/client/ui/nav-pill";
import { OptionSelect } from "~/client/ui/option-select";
import { clearAskRepeat, type Repeat, setAskRepeat } from "../asks-api";
import type { AskDialogProps } from "./ask-dialogs";
import { isTimeOfDay } from "./ask-texts";

const ASK_DEFAULT_TIME = "09:00";
/**
 * The name under which asks appear among the push kinds in the user's preferences.
 */
const ASK_PUSH_KIND = "ask";

/**
 * "never" exists only in this dialog and is saved as the absence of a repeat. Any option added to
 * AskRepeat turns up here by itself and needs a text under asks.repeat.choices.
 */
const choices = [...AskRepeat.options, "never"] as const;
type Choice = (typeof choices)[number];

/**
 * Numbered as in the repeat itself, from 0 for Monday to 6 for Sunday.
 */
const weekdays = [0, 1, 2, 3, 4, 5, 6];

async function changeRepeat({ id, repeat }: { id: string; repeat: Repeat | null }): Promise<void> {
  // Null clears the repeat and returns early, so the notification preferences aren't touched in
  // that case.
  if (!repeat) return void (await clearAskRepeat(id));
  await setAskRepeat({ id, repeat });
  // Runs only after the repeat has been saved, and isn't awaited: the dialog needn't wait for the
  // preferences, and trouble with them doesn't make the saved repeat look failed.
  void ensureAskPushes();
}

/** Whoever has chosen what they are notified of gets these answers from now on, too. */
async function ensureAskPushes(): Promise<void> {
  // With a staleTime of 0 the preferences are fetched anew instead of taken from the cache, so the
  // decision rests on the current choice of kinds. A failed fetch becomes null and ends the matter
  // silently.
  const stored = await queryClient
    .fetchQuery(preferencesQueryOptions({ query: { staleTime: 0 } }))
    .catch(() => null);
  // Nothing is written without stored preferences or when the kind is already included.
  if (!stored || pushKindsOf(parseUserPreferences(stored)).includes(ASK_PUSH_KIND)) return;
  await updatePreferences(withPushKind(ASK_PUSH_KIND, true)).catch((error) =>
    showFailure(error, "settings:notifications.pushFailed"),
  );
}

/** The first choice would look chosen if the focus stood there. */
function focusChosen(event: Event) {
  // If there's no element to search in, the dialog's default focus is left as it is.
  if (!(event.currentTarget instanceof HTMLElement)) return;
  // Stops the dialog from focusing its first control, so that the next line can move the focus to
  // the pressed choice.
  event.preventDefault();
  event.currentTarget.querySelector<HTMLElement>("[aria-pressed=true]")?.focus();
}

export function AskRepeatDialog({ ask: { id, label, repeat }, onClose }: AskDialogProps) {
  const { t } = useTranslation("chat");
  const [choice, setChoice] = useState<Choice>(repeat?.every ?? "never");
  // Monday is preselected when the ask has no weekday yet. The state outlives a switch to another
  // choice, so going back to weekly finds the same day.
  const [weekday, setWeekday] = useState(repeat?.weekday ?? 0);
  const [time, setTime] = useState(repeat?.time ?? ASK_DEFAULT_TIME);
  const { mutateAsync, isPending } = useMutation({ mutationFn: changeRepeat });
  const { submit } = useSubmission(mutateAsync, onClose, refusalByNotice);
  // The time field is hidden for "never", so its content mustn't block saving then.
  const canSave = choice === "never" || isTimeOfDay(time);

  function save(event: FormEvent) {
    event.preventDefault();
    if (!canSave) return;
    // Weekly on day 2 gives { every: "week", time: "09:00", weekday: 2 }. For the other repeats
    // the weekday is left out, even though the state still holds one, and "never" gives null.
    const chosen = choice === "never" ? null : { every: choice, time, ...(choice === "week" && { weekday }) };
    void submit({ id, repeat: chosen });
  }

  return (
    <TitledDialog
      title={t("asks.repeat.title", { label: isolated(label) })}
      onClose={onClose}
      onOpenAutoFocus={focusChosen}
    >
      <form onSubmit={save} className="flex flex-col gap-4">
        <SegmentedGroup label={t("asks.repeat.choiceLabel")} wraps>
          {choices.map((one) => (
            <NavPill key={one} active={one === choice} onClick={() => setChoice(one)}>
              {t(`asks.repeat.choices.${one}`)}
            </NavPill>
          ))}
        </SegmentedGroup>
        {choice === "week" && (
          <LabelledField label={t("asks.repeat.day")}>
            {(control) => (
              <OptionSelect
                {...control}
                value={weekday}
                options={weekdays.map((day) => [day, formatWeekday(day)] as const)}
                size="lg"
                className="w-full"
                onChange={setWeekday}
              />
            )}
          </LabelledField>
        )}
        {choice !== "never" && (
          <LabelledTextField
            label={t("asks.repeat.time")}
            type="time"
            value={time}
            onChange={({ target }) => setTime(target.value)}
          />
        )}
        <p className="text-muted text-subtitle">{t("asks.repeat.footnote")}</p>
        <DialogFooter>
          <Button variant="outline" onClick={onClose}>
            {t("asks.repeat.cancel")}
          </Button>
          <Button type="submit" busy={isPending} disabled={!canSave}>
            {t("asks.repeat.save")}
          </Button>
        </DialogFooter>
      </form>
    </TitledDialog>
  );
}
