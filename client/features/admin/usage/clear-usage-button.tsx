/*
 * A bin button that asks for confirmation and then deletes the usage figures of a period. The
 * period is turned into request parameters by usageParams, just as for the report, so what is
 * deleted matches what was queried.
 */
import { Trash2 } from "lucide-react";
import { useState } from "react";
import { showFailure } from "~/client/api/notices";
import { toast } from "~/client/base/toast";
import { useTranslation } from "~/client/i18n/use-translation";
import { IconButton } from "~/client/ui/icon-button";
import { useClearUsageMutation } from "../endpoints/usage";
import { FinalQuestion } from "../parts/final-question";
import { type UsageSearch, usageParams, usagePeriodLabel } from "./usage-period";

/** Deletes the statistics of the period on screen. */
export function ClearUsageButton({ search }: { search: UsageSearch }) {
  const { t } = useTranslation("admin");
  // Holds the period as it was when the bin was pressed; the text of the question and the deletion
  // both use this one, not whatever search is current by then.
  const [doomed, setDoomed] = useState<UsageSearch | null>(null);
  const { mutate: clear, isPending } = useClearUsageMutation({
    mutation: {
      onSuccess: ({ deleted }) => toast.success(t("usage.cleared", { count: deleted })),
      onError: (error) => void showFailure(error),
    },
  });
  return (
    <>
      <IconButton
        icon={Trash2}
        label={t("usage.clear")}
        variant="ghost"
        size="icon-sm"
        className="text-faint hover:text-danger-text"
        onClick={() => setDoomed(search)}
      />
      <FinalQuestion
        subject={doomed}
        onClose={() => setDoomed(null)}
        title={() => t("usage.clearConfirmTitle")}
        text={(period) => t("usage.clearConfirmBody", { period: usagePeriodLabel(period, t) })}
        cancelLabel={t("usage.cancel")}
        confirmLabel={t("usage.clearConfirm")}
        busy={isPending}
        onConfirm={(period) => {
          // The question closes before the request starts, and the outcome arrives as a toast or a
          // notice. Clearing the state doesn't affect the next line, which works with the period
          // passed in as an argument.
          setDoomed(null);
          clear(usageParams(period));
        }}
      />
    </>
  );
}
