import { useMutation } from "@tanstack/react-query";
import { isUnanswered } from "~/client/api/errors";
import { showFailure } from "~/client/api/notices";
import { queryClient } from "~/client/base/query-cache";
import { toast } from "~/client/base/toast";
import { useCircleSendRefusal, usePrepareForOwner } from "~/client/features/circles/prepare-for-owner";
import { useTranslation } from "~/client/i18n/use-translation";
import { eventSpan } from "~/client/shared/event-times";
import {
  type CalendarEvent,
  calendarEventsOptions,
  createEvent,
  type EditorProvider,
  isOwnEvent,
  sendOrvikEvent,
  updateEvent,
} from "../calendar-api";
import { windowOf } from "../toolbar/calendar-search";
import { type EventValues, eventBody, eventToValues, preparedEvent } from "./event-values";

/** What can be done with what was typed. A failure leaves the editor open, with all of it. */
export function useEventEditor(event: CalendarEvent | null, onDone: () => void) {
  const { t } = useTranslation("circle");
  const isRefusal = useCircleSendRefusal("calendar.write");
  const preparing = usePrepareForOwner();
  const saving = useMutation({
    mutationKey: ["saveEvent"],
    mutationFn: ({ values, sendTo }: { values: EventValues; sendTo?: EditorProvider }) =>
      saveEvent(event, values, sendTo),
    onSuccess: onDone,
    onError(error) {
      if (!isRefusal(error)) void showFailure(error);
    },
  });
  return {
    save: (values: EventValues) => saving.mutate({ values }),
    sendOn: (values: EventValues, sendTo: EditorProvider) => saving.mutate({ values, sendTo }),
    prepare(values: EventValues) {
      const body = preparedEvent(event, values);
      // Also when the editor was closed meanwhile: what it had kept is done with.
      if (body) preparing.mutateAsync({ body }).then(onDone, () => undefined);
      else toast.info(t("errors.nothingToChange"));
    },
    isPreparing: preparing.isPending,
    isSaving: saving.isPending && !saving.variables.sendTo,
    isSending: saving.isPending && saving.variables.sendTo !== undefined,
  };
}

async function saveEvent(event: CalendarEvent | null, values: EventValues, sendTo?: EditorProvider) {
  const body = eventBody(event, values);
  if (!event) return createEventOnce({ ...body, provider: values.provider });
  const isUntouched = JSON.stringify(body) === JSON.stringify(eventBody(event, eventToValues(event)));
  if (!sendTo || !isUntouched) {
    await updateEvent({ event, data: isOwnEvent(event) ? body : { ...body, category: values.category } });
  }
  if (sendTo) await sendOrvikEvent({ eventId: event.id, provider: sendTo });
}

/** An event whose answer was lost may be in the calendar all the same. Then it isn't asked for again. */
async function createEventOnce(body: Parameters<typeof createEvent>[0]) {
  try {
    await createEvent(body);
  } catch (error) {
    if (!isUnanswered(error)) throw error;
    const day = windowOf("day", eventSpan(body)?.start ?? new Date());
    const { items } = await queryClient
      .fetchQuery(calendarEventsOptions(day, { query: { staleTime: 0 } }))
      .catch(() => ({ items: [] }));
    const isThere = items.some(
      (event) => event.title === body.title && Date.parse(event.start) === Date.parse(body.start),
    );
    if (!isThere) throw error;
  }
}
