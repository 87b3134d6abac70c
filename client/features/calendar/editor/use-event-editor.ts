/*
 * Saves, hands over or prepares what was typed in the event editor. Each action wraps the typed
 * values into variables for a React Query mutation and runs it through `useSubmission` together
 * with `onClose`. Saving and handing over share one mutation, `saveEvent`, which creates, updates
 * or sends on depending on `event` and `sendTo`.
 */
import { useMutation } from "@tanstack/react-query";
import { currentCircleScope } from "~/client/api/circle-header";
import { toast } from "~/client/base/toast";
import { useCircleSendRefusal, usePrepareForOwner } from "~/client/features/circles/prepare-for-owner";
import { useTranslation } from "~/client/i18n/use-translation";
import { fromTypedTimes } from "~/client/shared/event-times";
import { refusalByNotice, useSubmission } from "~/client/shared/use-submission";
import {
  type CalendarEvent,
  createEvent,
  type EditorProvider,
  sendOrvikEvent,
  updateWholeEvent,
} from "../calendar-api";
import { type EventValues, eventChanges, preparedEvent } from "./event-values";

/** What can be done with what was typed. A failure leaves the editor open, with all of it. */
export function useEventEditor(event: CalendarEvent | null, onClose: () => void) {
  const { t } = useTranslation("circle");
  const isRefusal = useCircleSendRefusal("calendar.write");
  const saving = useMutation({ mutationKey: ["saveEvent"], mutationFn: saveEvent });
  const { submit: save } = useSubmission(saving.mutateAsync, onClose, (error) =>
    isRefusal(error) ? null : refusalByNotice(error),
  );
  const preparing = usePrepareForOwner();
  // It has said by then why it was refused.
  const { submit: prepare } = useSubmission(preparing.mutateAsync, onClose, () => null);
  // `isSaving` and `isSending` read the same pending mutation and are told apart by `sendTo` in
  // its variables, so at most one of them is true.
  return {
    save: (values: EventValues) => save({ event, values }),
    sendOn: (values: EventValues, sendTo: EditorProvider) => save({ event, values, sendTo }),
    async prepare(values: EventValues) {
      // Without a body nothing is submitted: the user gets a notice and the editor isn't closed
      // from here.
      const body = preparedEvent(event, values);
      if (body) await prepare({ body });
      else toast.info(t("errors.nothingToChange"));
    },
    isPreparing: preparing.isPending,
    isSaving: saving.isPending && !saving.variables.sendTo,
    isSending: saving.isPending && saving.variables.sendTo !== undefined,
  };
}

interface SavedEvent {
  /** Null for a new one. */
  event: CalendarEvent | null;
  values: EventValues;
  /** The calendar that takes it over. */
  sendTo?: EditorProvider;
}

async function saveEvent({ event, values, sendTo }: SavedEvent): Promise<void> {
  // Read once before the first await, so that an update and the handover after it carry the same
  // scope.
  const circle = currentCircleScope();
  if (!event) {
    const { provider, title, location } = values;
    await createEvent({ provider, title, location, ...fromTypedTimes(values, null) }, { circle });
    return;
  }
  const data = eventChanges(event, values);
  // A handover without changes skips the update, while a plain save makes it even with empty
  // `data`. It is awaited before the handover, so a failed update throws and nothing is sent on.
  if (!sendTo || Object.keys(data).length > 0) await updateWholeEvent({ event, data }, { circle });
  if (sendTo) await sendOrvikEvent({ eventId: event.id, provider: sendTo }, { circle });
}
