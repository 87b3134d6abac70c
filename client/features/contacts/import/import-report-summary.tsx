/*
 * Shows the outcome of an import as one status region: a headline with the total and the source's
 * name, then a badge for each kind of count. The same markup serves the preview and the finished
 * import, since the step's kind only picks the headline's translation key.
 */
import { isolated } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import { Badge } from "~/client/ui/badge";
import type { ImportReport } from "../contacts-api";
import type { ImportSource } from "./sources";

/**
 * Each name is both a field of the report and the end of a translation key, so a new one needs
 * both.
 */
const counts = ["created", "merged", "skipped"] as const;

interface ImportReportSummaryProps {
  step: { kind: "preview" | "done"; source: ImportSource; report: ImportReport };
}

/** What the import will have done, or has. */
export function ImportReportSummary({ step: { kind, source, report } }: ImportReportSummaryProps) {
  const { t } = useTranslation("memory");
  const values = { count: report.total, source: isolated(t(`contacts.import.sources.${source}`)) };
  return (
    <div role="status" className="flex flex-col gap-2.5">
      <p>{t(`contacts.import.${kind}.headline`, values)}</p>
      <p className="flex flex-wrap gap-1.5">
        {counts.map((name) => (
          <Badge key={name} variant="secondary">
            {t(`contacts.import.counts.${name}`, { count: report[name] })}
          </Badge>
        ))}
      </p>
    </div>
  );
}
