import { CircleCheck } from "lucide-react";
import { CardRoom } from "~/client/features/proposals/card-frame";
import { ProposalList } from "~/client/features/proposals/proposal-list";
import { useRecentProposals } from "~/client/features/proposals/proposals-api";
import { useTranslation } from "~/client/i18n/use-translation";
import { EmptyMessage } from "~/client/ui/empty-state";
import { LoadError } from "~/client/ui/load-error";
import { CardPlaceholders } from "./board/feed-placeholder";

/** The list of proposals, or what there is to say instead. */
export function NeedsYou() {
  const { t } = useTranslation("feed");
  const { data, isError, refetch } = useRecentProposals();
  if (data && data.length > 0) {
    return (
      <CardRoom>
        <ProposalList />
      </CardRoom>
    );
  }
  if (data) {
    return <EmptyMessage icon={CircleCheck} title={t("proactivity.proposals.empty")} />;
  }
  if (isError) {
    return (
      <LoadError
        title={t("proactivity.proposals.loadError.title")}
        description={t("proactivity.proposals.loadError.description")}
        onRetry={() => void refetch()}
      />
    );
  }
  return <CardPlaceholders />;
}
