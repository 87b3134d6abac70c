/*
 * Holds the state and the actions of a view of recovery codes, without any markup. Copying and
 * downloading build the same text from the codes, and each reports its own status.
 */
import { useState } from "react";
import { translate } from "~/client/i18n/i18n";
import { saveBlob } from "~/client/platform/save-file";
import { useCopyToClipboard } from "~/client/ui/copy-to-clipboard";
import { useAutoFocusRef } from "~/client/ui/use-auto-focus-ref";
import {
  RECOVERY_CODES_FILE_NAME,
  RECOVERY_CODES_FILE_TYPE,
  recoveryCodesFileText,
} from "../code-entry/two-factor";

export function useRecoveryCodesView(codes: readonly string[]) {
  const leadRef = useAutoFocusRef<HTMLParagraphElement>();
  // Only remembered here. Nothing in this hook waits for it, so the view has to hold back its own
  // way on.
  const [acknowledged, setAcknowledged] = useState(false);
  const [downloadStatus, setDownloadStatus] = useState<"idle" | "saving" | "failed">("idle");
  const { status: copyStatus, copy } = useCopyToClipboard();

  const text = () =>
    recoveryCodesFileText(
      codes,
      translate("auth:recoveryCodes.fileHeading"),
      translate("auth:recoveryCodes.fileNote"),
    );

  async function download(): Promise<void> {
    setDownloadStatus("saving");
    try {
      await saveBlob(new Blob([text()], { type: RECOVERY_CODES_FILE_TYPE }), RECOVERY_CODES_FILE_NAME);
      setDownloadStatus("idle");
    } catch {
      // The failure stays until the next download sets "saving".
      setDownloadStatus("failed");
    }
  }

  return {
    leadRef,
    acknowledged,
    setAcknowledged,
    copyStatus,
    copy: () => copy(text()),
    downloadStatus,
    download,
  };
}
