/*
 * Shows a list of recovery codes and holds back the way on until the user ticks that they are
 * kept. The codes can be copied or saved, and both ways use one text from the hook at the end, so
 * the clipboard and the file get the same content. Each way has a status of its own, so a failed
 * download leaves the result of copying as it was.
 */
import { Check, Copy, Download } from "lucide-react";
import { useState } from "react";
import { translate } from "~/client/i18n/i18n";
import { useTranslation } from "~/client/i18n/use-translation";
import { saveBlob } from "~/client/platform/save-file";
import { FormAlert } from "~/client/ui/alert";
import { Button } from "~/client/ui/button";
import { Checkbox } from "~/client/ui/checkbox";
import { useCopyToClipboard } from "~/client/ui/copy-to-clipboard";
import { Label } from "~/client/ui/field";
import { useAutoFocusRef } from "~/client/ui/use-auto-focus-ref";

interface RecoveryCodesViewProps {
  /**
   * Each code is also the React key of its list item, so the codes must differ from one another.
   */
  codes: readonly string[];
  onDone: () => void;
}

/** Shows new recovery codes, which is the only time that they can be seen. */
export function RecoveryCodesView({ codes, onDone }: RecoveryCodesViewProps) {
  const { t } = useTranslation("auth");
  const leadRef = useAutoFocusRef<HTMLParagraphElement>();
  // Only the checkbox sets this. Copying or downloading does not tick it, and a new mount starts
  // unticked.
  const [isKept, setKept] = useState(false);
  const { copyStatus, copy, downloadStatus, download } = useCodesAsText(codes);
  return (
    <div className="flex flex-col gap-5">
      {/* The dialog may have been scrolled to the end by now: the focus takes it back, past the title above. */}
      <p ref={leadRef} tabIndex={-1} className="scroll-mt-28 text-muted outline-none">
        {t("recoveryCodes.description")}
      </p>
      <ol
        aria-label={t("recoveryCodes.listLabel")}
        dir="ltr"
        translate="no"
        className="grid gap-x-6 gap-y-2.5 rounded-xl border border-border-default bg-surface-inset px-5 py-4 text-center font-mono sm:grid-cols-2"
      >
        {codes.map((code) => (
          <li key={code}>{code}</li>
        ))}
      </ol>
      <div className="flex flex-wrap gap-2.5 *:grow *:basis-40">
        <Button variant="outline" onClick={() => void copy()}>
          {copyStatus === "copied" ? <Check aria-hidden /> : <Copy aria-hidden />}
          {t("recoveryCodes.copy")}
        </Button>
        <Button variant="outline" busy={downloadStatus === "saving"} onClick={() => void download()}>
          <Download aria-hidden />
          {t("recoveryCodes.download")}
        </Button>
      </div>
      <p role="status" className="sr-only">
        {copyStatus === "copied" && t("recoveryCodes.copied")}
      </p>
      <FormAlert message={copyStatus === "failed" ? t("recoveryCodes.copyFailed") : null} />
      <FormAlert message={downloadStatus === "failed" ? t("recoveryCodes.downloadFailed") : null} />
      <Label className="font-normal">
        <Checkbox checked={isKept} onCheckedChange={(checked) => setKept(checked === true)} />
        {t("recoveryCodes.acknowledge")}
      </Label>
      <Button size="lg" className="w-full" disabled={!isKept} onClick={onDone}>
        {t("recoveryCodes.done")}
      </Button>
    </div>
  );
}

/** The codes to copy or to save as a file, with a word on what they are. */
function useCodesAsText(codes: readonly string[]) {
  const [downloadStatus, setDownloadStatus] = useState<"idle" | "saving" | "failed">("idle");
  const { status: copyStatus, copy } = useCopyToClipboard();

  // Put together when the user asks for it, not on render, with the heading and the note first and
  // then one code to a line.
  const text = () =>
    [
      translate("auth:recoveryCodes.fileHeading"),
      translate("auth:recoveryCodes.fileNote"),
      "",
      ...codes,
      "",
    ].join("\n");

  async function download(): Promise<void> {
    // This also takes away the alert of an earlier failure, since the status is no longer "failed"
    // once a new try begins.
    setDownloadStatus("saving");
    try {
      // The text is built inside the try as well, so an error there or in saving ends as "failed"
      // and the button does not stay busy. The promise itself does not reject, which is why the
      // click handler can drop it.
      await saveBlob(new Blob([text()], { type: "text/plain;charset=utf-8" }), "orvik-recovery-codes.txt");
      setDownloadStatus("idle");
    } catch {
      setDownloadStatus("failed");
    }
  }

  return { copyStatus, copy: () => copy(text()), downloadStatus, download };
}
