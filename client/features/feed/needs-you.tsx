/*
 * Shows the proposals in a column that grows with the room it has. It supplies the placeholders
 * for loading and the message for an empty list, and ProposalList decides when each of them
 * appears.
 */
import { CircleCheck } from "lucide-react";
import { CardRoom } from "~/client/features/proposals/card-frame";
import { ProposalList } from "~/client/features/proposals/proposal-list";
import { useTranslation } from "~/client/i18n/use-translation";
import { EmptyMessage } from "~/client/ui/empty-state";
import { CardPlaceholders } from "./board/feed-placeholder";

/** The list of proposals, or what there is to say instead. */
export function NeedsYou() {
  const { t } = useTranslation("feed");
  return (
    <CardRoom className="flex flex-1 flex-col">
      <ProposalList
        loading={<CardPlaceholders />}
        empty={<EmptyMessage icon={CircleCheck} title={t("proactivity.proposals.empty")} />}
      />
    </CardRoom>
  );
}
