import { useMutation } from "@tanstack/react-query";
import { type CircleScope, currentCircleScope } from "~/client/api/circle-header";
import { isUnanswered } from "~/client/api/errors";
import { toast } from "~/client/base/toast";
import { useCircleSendRefusal, usePrepareForOwner } from "~/client/features/circles/prepare-for-owner";
import { useTranslation } from "~/client/i18n/use-translation";
import { eventSpan, fromTypedTimes } from "~/client/shared/event-times";
import { refusalByNotice, useSubmission } from "~/client/shared/use-submission";
import {
  type CalendarEvent,
  createEvent,
  type EditorProvider,
  findEvents,
  sendOrvikEvent,
  updateWholeEvent,
} from "../calendar-api";
import { windowOf } from "../toolbar/calendar-search";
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
  return {
    save: (values: EventValues) => save({ event, values }),
    sendOn: (values: EventValues, sendTo: EditorProvider) => save({ event, values, sendTo }),
    async prepare(values: EventValues) {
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
  const circle = currentCircleScope();
  if (!event) return createEventOnce(values, circle);
  const data = eventChanges(event, values);
  if (!sendTo || Object.keys(data).length > 0) await updateWholeEvent({ event, data }, { circle });
  if (sendTo) await sendOrvikEvent({ eventId: event.id, provider: sendTo }, { circle });
}

/** An event whose answer was lost may be in the calendar all the same. Then it isn't asked for again. */
async function createEventOnce(values: EventValues, circle: CircleScope): Promise<void> {
  const { provider, title, location } = values;
  const times = fromTypedTimes(values, null);
  try {
    await createEvent({ provider, title, location, ...times }, { circle });
  } catch (error) {
    if (!isUnanswered(error)) throw error;
    const day = windowOf("day", eventSpan(times)?.start ?? new Date());
    const { items } = await findEvents(day, { circle }).catch(() => ({ items: [] }));
    const isThere = items.some(
      (event) =>
        event.provider === provider &&
        event.title === title &&
        Date.parse(event.start) === Date.parse(times.start),
    );
    if (!isThere) throw error;
  }
}
