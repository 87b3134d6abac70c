/*
 * Shows one form for both new and existing events and lets the circle's send mode decide where its
 * values go. Under "prepare" they become a draft for the owner, under "sendAs" they can be saved
 * or prepared, and under "send" an event of the service's own calendar can also be passed on to an
 * outside one. The form checks the values first; the editor hook then does the work and reports
 * which of its three actions is running.
 */
import { SendsAsNote } from "~/client/features/circles/sends-as-note";
import { EVENT_LOCATION_MAX, EVENT_TITLE_MAX } from "~/client/features/proposals/prepared-draft";
import { useTranslation } from "~/client/i18n/use-translation";
import { useCircleSendMode } from "~/client/shared/circle/active-circle";
import { EventTimeFields } from "~/client/shared/event-time-fields";
import { Badge } from "~/client/ui/badge";
import { BrandEyesMark } from "~/client/ui/brand";
import { Button } from "~/client/ui/button";
import { DialogFooter, focusPanel, TitledDialog } from "~/client/ui/dialog";
import { LabelledTextField } from "~/client/ui/labelled-text-field";
import { useFieldMessages, useSchemaForm } from "~/client/ui/schema-form";
import {
  type CalendarEvent,
  type CalendarProvider,
  EDITOR_CALENDAR_PROVIDERS,
  isOwnEvent,
} from "../calendar-api";
import { DeleteEvent } from "../events/delete-event";
import { guessedCategoryOf } from "../events/event-category";
import { ProviderPills } from "../toolbar/provider-pills";
import { CategorySelect } from "./category-select";
import { eventEditorSchema, eventToValues, newEventValues } from "./event-values";
import { useEventEditor } from "./use-event-editor";

/**
 * The same props serve the dialog and the form inside it, so the form's hooks live only as long as
 * the dialog is open.
 */
interface EventEditorProps {
  /** As it was when it was opened; null for a new one. */
  event: CalendarEvent | null;
  /** The day of a new one. */
  day: Date;
  /** The calendars that are connected. */
  providers: readonly CalendarProvider[];
  onClose: () => void;
}

/** Writes an event. In a circle it goes out in the owner's name, or waits for the owner. */
export function EventEditorDialog({ event, day, providers, onClose }: EventEditorProps) {
  const { t } = useTranslation("calendar");
  return (
    <TitledDialog
      isClear
      title={
        <span className="flex items-center gap-3">
          {t(event ? "editor.editTitle" : "editor.title")}
          {event && isOwnEvent(event) && (
            <Badge variant="secondary">
              <BrandEyesMark className="h-2 w-auto" />
              {t("editor.onlyInOrvik")}
            </Badge>
          )}
        </span>
      }
      onClose={onClose}
      // Who looks at an event doesn't write over it by a stray key.
      onOpenAutoFocus={event ? focusPanel : undefined}
      className="max-w-120"
    >
      <EventForm event={event} day={day} providers={providers} onClose={onClose} />
    </TitledDialog>
  );
}

function EventForm({ event, day, providers, onClose }: EventEditorProps) {
  const { t } = useTranslation("calendar");
  const { t: circle } = useTranslation("circle");
  const textOf = useFieldMessages();
  const mode = useCircleSendMode("calendar.write");
  const isPrepared = mode.kind === "prepare";
  // The order is that of EDITOR_CALENDAR_PROVIDERS, not of the connected list, and "orvik" drops
  // out. For example, ["orvik", "outlook", "google"] gives ["google", "outlook"].
  const targets = EDITOR_CALENDAR_PROVIDERS.filter((provider) => providers.includes(provider));
  // The form needs a provider even when no outside calendar is connected, hence the fallback. The
  // pills for choosing one show only for a new event with more than one target.
  const [firstTarget = "google"] = targets;
  const isOwn = event !== null && isOwnEvent(event);
  // There is no choice of target for passing an event on: the first connected one is used, and
  // without any the button is not shown.
  const sendTo = isOwn && mode.kind === "send" ? targets[0] : undefined;

  // The schema is built from the event as well, since its times are checked against those the
  // event had. For a new event, the current time decides which hour is proposed.
  const form = useSchemaForm(eventEditorSchema(event), {
    defaultValues: event ? eventToValues(event) : newEventValues(day, firstTarget, new Date()),
  });
  const { register, formState, watch, setValue, handleSubmit } = form;
  const editor = useEventEditor(event, onClose);
  // The three actions exclude each other. Each button below is disabled while another action runs
  // and shows itself busy during its own, so in "sendAs" mode preparing blocks saving but leaves
  // its own button marked as busy.
  const isBusy = editor.isSaving || editor.isPreparing || editor.isSending;

  // Submitting, also by the Enter key, follows the main button: it prepares under "prepare" and
  // saves in every other mode. The category shows only where it can be stored, so not for new
  // events, drafts or the service's own events. Deleting is hidden under "prepare". When the event
  // can be sent on, that button takes the default look and saving steps back to an outline.
  return (
    <form
      noValidate
      className="flex flex-col gap-4"
      onSubmit={handleSubmit((values) => (isPrepared ? editor.prepare(values) : editor.save(values)))}
    >
      <LabelledTextField
        dir="auto"
        label={t("editor.titleLabel")}
        placeholder={t("editor.titlePlaceholder")}
        maxLength={EVENT_TITLE_MAX}
        className="h-12 font-medium text-base"
        registration={register("title")}
        error={textOf(formState.errors.title)}
      />
      {!event && targets.length > 1 && (
        <ProviderPills
          options={targets}
          value={watch("provider")}
          onChange={(provider) => setValue("provider", provider)}
        />
      )}
      <EventTimeFields
        labels={{
          date: t("editor.dateLabel"),
          allDay: t("editor.allDayLabel"),
          start: t("editor.startLabel"),
          end: t("editor.endLabel"),
        }}
        form={form}
        before={event}
        errorOf={(name) => textOf(formState.errors[name])}
      />
      <LabelledTextField
        dir="auto"
        label={t("editor.locationLabel")}
        placeholder={t("editor.locationPlaceholder")}
        maxLength={EVENT_LOCATION_MAX}
        registration={register("location")}
      />
      {event && !isPrepared && !isOwn && (
        <CategorySelect
          value={watch("category")}
          guessed={guessedCategoryOf(event)}
          onChange={(category) => setValue("category", category)}
        />
      )}
      {mode.kind === "sendAs" && <SendsAsNote owner={mode.ownerName} />}
      <DialogFooter className="sm:flex-wrap">
        {event && !isPrepared && (
          <div className="me-auto -ms-3">
            <DeleteEvent event={event} onDelete={onClose} />
          </div>
        )}
        <Button variant="outline" onClick={onClose}>
          {t("editor.cancel")}
        </Button>
        {mode.kind === "sendAs" && (
          <Button
            variant="secondary"
            disabled={isBusy && !editor.isPreparing}
            busy={editor.isPreparing}
            onClick={handleSubmit(editor.prepare)}
          >
            {circle("prepare.button", { owner: mode.ownerName })}
          </Button>
        )}
        <Button
          type="submit"
          variant={sendTo ? "outline" : "default"}
          disabled={isBusy && !editor.isSaving && !(isPrepared && editor.isPreparing)}
          busy={editor.isSaving || (isPrepared && editor.isPreparing)}
        >
          {isPrepared
            ? circle("prepare.button", { owner: mode.ownerName })
            : t(event ? "editor.saveChanges" : "editor.save")}
        </Button>
        {sendTo && (
          <Button
            disabled={isBusy && !editor.isSending}
            busy={editor.isSending}
            onClick={handleSubmit((values) => editor.sendOn(values, sendTo))}
          >
            {t(`editor.sendTo.${sendTo}`)}
          </Button>
        )}
      </DialogFooter>
    </form>
  );
}
