/*
 * Draws what stands between a Mac and its meeting notes, row by row, with a button or switch where
 * the user can act. Nothing is kept here: status, download progress and actions come in through
 * the one noteTaker object, and a press calls back into it. The new state then arrives with a
 * later render.
 */
import type { ComponentProps } from "react";
import { useTranslation } from "~/client/i18n/use-translation";
import { Button } from "~/client/ui/button";
import { SettingsGroup, SettingsRow } from "~/client/ui/settings-layout";
import { Switch } from "~/client/ui/switch";
import type { NoteTaker } from "./use-note-taker";

/** What a Mac needs to take notes: permissions, the programs beside the application, and the speech model. */
export function NoteTakerSetup({ noteTaker }: { noteTaker: NoteTaker }) {
  const { t } = useTranslation("meetings");
  const { status, setWatching, openSettings } = noteTaker;
  // There is no status until the first read has succeeded, nor in a browser, where that query is
  // off. Without this, permissions not yet read would show as refused.
  if (!status) return null;
  // The pane's type is taken from openSettings, so the two can't drift apart.
  const allowed = (isAllowed: boolean, pane: Parameters<typeof openSettings>[0]) =>
    isAllowed ? (
      <Done>{t("setup.allowed")}</Done>
    ) : (
      <Button variant="outline" size="sm" onClick={() => openSettings(pane)}>
        {t("setup.openSettings")}
      </Button>
    );
  // Either helper missing brings the warning, but the watch switch needs capture alone: without
  // whisper it can still be turned.
  return (
    <SettingsGroup label={t("setup.title")}>
      {!(status.captureReady && status.whisperReady) && (
        <p className="py-2 text-danger-text text-sm">{t("setup.helpersMissing")}</p>
      )}
      <SettingsRow label={t("setup.microphone")}>
        {allowed(status.microphone === "granted", "microphone")}
      </SettingsRow>
      <SettingsRow label={t("setup.screenRecording")} description={t("setup.screenRecordingHint")}>
        {allowed(status.screenRecording === "granted", "screen-recording")}
      </SettingsRow>
      <ModelRow model={status.model} noteTaker={noteTaker} />
      <SettingsRow label={t("setup.watch")} htmlFor="meetings-watch">
        <Switch
          id="meetings-watch"
          checked={status.watching}
          disabled={!status.captureReady}
          onCheckedChange={setWatching}
        />
      </SettingsRow>
    </SettingsGroup>
  );
}

interface ModelRowProps {
  /**
   * Status may be undefined in NoteTaker, but this row is drawn only past the null check above.
   */
  model: NonNullable<NoteTaker["status"]>["model"];
  noteTaker: NoteTaker;
}

function ModelRow({ model, noteTaker: { modelPercent, downloadFailed, downloadModel } }: ModelRowProps) {
  const { t } = useTranslation("meetings");
  // Megabytes are decimal: 574,000,000 bytes read as 574. A failed download puts its alert in
  // place of the size.
  const hint = downloadFailed ? (
    <span role="alert" className="text-danger-text">
      {t("setup.downloadFailed")}
    </span>
  ) : (
    t("setup.modelHint", { size: Math.round(model.sizeBytes / 1_000_000) })
  );
  // An installed model wins over leftover progress. The percent is compared with null because 0 is
  // a real value, set as the download starts. When only the status tells of a download, no percent
  // is known yet and 0 is shown.
  return (
    <SettingsRow label={t("setup.model")} description={hint}>
      {model.installed ? (
        <Done>{t("setup.modelReady")}</Done>
      ) : modelPercent !== null || model.downloading ? (
        <Done role="status">{t("setup.downloading", { percent: modelPercent ?? 0 })}</Done>
      ) : (
        <Button variant="outline" size="sm" onClick={() => void downloadModel()}>
          {t("setup.download")}
        </Button>
      )}
    </SettingsRow>
  );
}

/**
 * Props are spread last, so a className passed in would replace these classes, not add to them.
 */
const Done = (props: ComponentProps<"span">) => <span className="text-muted text-subtitle" {...props} />;
