import { Check, Copy, Download } from "lucide-react";
import { useTranslation } from "~/client/i18n/use-translation";
import { FormAlert } from "~/client/ui/alert";
import { Button } from "~/client/ui/button";
import { Checkbox } from "~/client/ui/checkbox";
import { Label } from "~/client/ui/field";
import { useRecoveryCodesView } from "./use-recovery-codes-view";

interface RecoveryCodesViewProps {
  codes: readonly string[];
  onDone: () => void;
}

/** Shows new recovery codes, which is the only time that they can be seen. */
export function RecoveryCodesView({ codes, onDone }: RecoveryCodesViewProps) {
  const { t } = useTranslation("auth");
  const view = useRecoveryCodesView(codes);
  return (
    <div className="flex flex-col gap-5">
      <p ref={view.leadRef} tabIndex={-1} className="text-muted outline-none">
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
      <div className="grid gap-2.5 sm:grid-cols-2">
        <Button type="button" variant="outline" onClick={() => void view.copy()}>
          {view.copyStatus === "copied" ? <Check aria-hidden /> : <Copy aria-hidden />}
          {t("recoveryCodes.copy")}
        </Button>
        <Button
          type="button"
          variant="outline"
          busy={view.downloadStatus === "saving"}
          onClick={() => void view.download()}
        >
          <Download aria-hidden />
          {t("recoveryCodes.download")}
        </Button>
      </div>
      <p role="status" className="sr-only">
        {view.copyStatus === "copied" && t("recoveryCodes.copied")}
      </p>
      <FormAlert message={view.copyStatus === "failed" ? t("recoveryCodes.copyFailed") : null} />
      <FormAlert message={view.downloadStatus === "failed" ? t("recoveryCodes.downloadFailed") : null} />
      <Label className="font-normal">
        <Checkbox
          checked={view.acknowledged}
          onCheckedChange={(checked) => view.setAcknowledged(checked === true)}
        />
        {t("recoveryCodes.acknowledge")}
      </Label>
      <Button type="button" size="lg" className="w-full" disabled={!view.acknowledged} onClick={onDone}>
        {t("recoveryCodes.done")}
      </Button>
    </div>
  );
}
