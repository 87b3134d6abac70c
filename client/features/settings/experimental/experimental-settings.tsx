/*
 * Renders the experimental preferences from one table, in which an entry gives a group heading,
 * the preference row beneath it and, if needed, a note. The component walks the table in order and
 * hands the row descriptions to PreferenceRow, so the table holds no state. The note for the
 * feedback view reads the same preference that its row is named after, which lets it appear and go
 * with the choice.
 */
import { TriangleAlert } from "lucide-react";
import type { ComponentType } from "react";
import { usePreference } from "~/client/api/preference-settings";
import { MAPS_PROVIDERS, SLIDES_ENGINES, VOICE_INPUT_MODES } from "~/client/api/preference-values";
import type { KeyIn } from "~/client/i18n/catalogue";
import { useTranslation } from "~/client/i18n/use-translation";
import { PreferencesLoadError } from "~/client/shared/settings/preferences-load-error";
import { SectionHeader, SettingsGroup } from "~/client/ui/settings-layout";
import { type PreferenceEntry, PreferenceRow } from "../preference-row";
import { onOff } from "../setting-row";

/**
 * One entry of the table, drawn as a settings group of its own.
 */
interface Experiment {
  /**
   * Key of the heading within the settings texts, translated when it is drawn and not here, so
   * that the table can stand outside any component.
   */
  group: KeyIn<"settings">;
  /**
   * Spread into PreferenceRow as its props. Its name also serves as the React key of the group, so
   * no two entries may share one.
   */
  row: PreferenceEntry;
  /**
   * A component and not an element, so it can call hooks and decide for itself whether to show
   * anything.
   */
  Note?: ComponentType;
}

/**
 * The order here is the order on the page. A switch names the stored value for both of its
 * positions: the PDF engine is "html" when on and "native" when off. Where choices are mapped from
 * a list of values, the text keys are built from the value, so a new one in SLIDES_ENGINES,
 * VOICE_INPUT_MODES or MAPS_PROVIDERS needs two texts, one under its own name and one with "Hint"
 * added. ReasoningWarning can be named before it is declared because function declarations are
 * hoisted.
 */
const experiments: readonly Experiment[] = [
  {
    group: "groups.feedback",
    Note: ReasoningWarning,
    row: {
      name: "feedback_view",
      label: "experimental.feedbackLabel",
      control: {
        kind: "pills",
        choices: [
          {
            value: "default",
            text: "experimental.feedbackView.default",
            hint: "experimental.feedbackView.defaultHint",
          },
          {
            value: "extended",
            text: "experimental.feedbackView.extended",
            hint: "experimental.feedbackView.extendedHint",
          },
        ],
      },
    },
  },
  {
    group: "groups.pdf",
    row: {
      name: "documents_pdf_engine",
      label: "experimental.htmlPdfLabel",
      hint: "experimental.htmlPdfHint",
      control: { kind: "switch", on: "html", off: "native" },
    },
  },
  {
    group: "groups.slides",
    row: {
      name: "documents_slides_engine",
      label: "experimental.slidesLabel",
      control: {
        kind: "pills",
        choices: SLIDES_ENGINES.map((value) => ({
          value,
          text: `experimental.slides.${value}`,
          hint: `experimental.slides.${value}Hint`,
        })),
      },
    },
  },
  {
    group: "groups.sources",
    row: {
      name: "mcp_directory",
      label: "experimental.mcpDirectoryLabel",
      hint: "experimental.mcpDirectoryHint",
      control: { kind: "switch", on: "on", off: "off" },
    },
  },
  {
    group: "groups.mail",
    row: {
      name: "mail_spam_analysis",
      label: "experimental.spamLabel",
      hint: "experimental.spamHint",
      control: { kind: "switch", on: "on", off: "off" },
    },
  },
  {
    group: "groups.messenger",
    row: {
      name: "messenger_pin_scope",
      label: "experimental.pinScopeLabel",
      control: {
        kind: "pills",
        choices: [
          {
            value: "local",
            text: "experimental.pinScope.local",
            hint: "experimental.pinScope.localHint",
          },
          {
            value: "telegram",
            text: "experimental.pinScope.telegram",
            hint: "experimental.pinScope.telegramHint",
          },
        ],
      },
    },
  },
  {
    group: "groups.voice",
    row: {
      name: "voice_input_mode",
      label: "experimental.voiceModeLabel",
      control: {
        kind: "pills",
        choices: VOICE_INPUT_MODES.map((value) => ({
          value,
          text: `experimental.voiceMode.${value}`,
          hint: `experimental.voiceMode.${value}Hint`,
        })),
      },
    },
  },
  {
    group: "groups.maps",
    row: {
      name: "maps_provider",
      label: "experimental.mapsLabel",
      control: {
        kind: "pills",
        choices: MAPS_PROVIDERS.map((value) => ({
          value,
          text: `experimental.maps.${value}`,
          hint: `experimental.maps.${value}Hint`,
        })),
      },
    },
  },
  {
    group: "groups.recap",
    row: { name: "recap_wrapped", label: "experimental.recapWrappedLabel", control: onOff },
  },
];

/** What is still being tuned. */
export function ExperimentalSettings() {
  const { t } = useTranslation("settings");
  // The load error stands once above all groups, as the rows below all show preferences.
  return (
    <>
      <SectionHeader title={t("experimental.title")} description={t("experimental.description")} />
      <PreferencesLoadError />
      {experiments.map(({ group, row, Note }) => (
        <SettingsGroup key={row.name} label={t(group)}>
          <div>
            <PreferenceRow {...row} />
          </div>
          {Note && <Note />}
        </SettingsGroup>
      ))}
    </>
  );
}

/** Reasoning that is shown may be taken for an answer. */
function ReasoningWarning() {
  const { t } = useTranslation("settings");
  const { value: view } = usePreference("feedback_view");
  // With "default", or with no value at hand yet, there is no warning.
  if (view !== "extended") return null;
  return (
    <p role="note" className="flex gap-2 text-feed-status-awaiting-text text-subtitle leading-snug">
      <TriangleAlert aria-hidden className="mt-0.5 size-4 shrink-0" />
      {t("experimental.feedbackView.extendedWarning")}
    </p>
  );
}
