import { CheckCheck, ShieldAlert } from "lucide-react";
import { toast } from "sonner";
import { showFailure } from "~/client/api/notices";
import { SnoozedFilterToggle } from "~/client/features/follow-ups/snoozed-filter-toggle";
import { useTranslation } from "~/client/i18n/use-translation";
import { useCircleCapability } from "~/client/shared/circle/active-circle";
import { Button } from "~/client/ui/button";
import { IconButton } from "~/client/ui/icon-button";
import { ListPlaceholder } from "~/client/ui/list-placeholder";
import { LoadError } from "~/client/ui/load-error";
import { NavPill } from "~/client/ui/nav-pill";
import { VirtualList } from "~/client/ui/virtual-list";
import { useMailAddress } from "../mail-address";
import { useMarkAllMailRead } from "../mail-api";
import { MailRow } from "./mail-row";
import { useMailThreads } from "./use-mail-threads";

const ROW_PX = 74;

interface MailListProps {
  /** Checks the latest mails for spam; undefined where that isn't offered. */
  spamCheck: { run: () => void; isRunning: boolean } | undefined;
}

export function MailList({ spamCheck }: MailListProps) {
  const { t } = useTranslation("mail");
  const { source, unread, snoozed, show } = useMailAddress();
  const mayChange = useCircleCapability("mail.change");
  const marking = useMarkAllMailRead({
    mutation: {
      onSuccess: () => toast.success(t("toolbar.allRead")),
      onError: (error) => showFailure(error),
    },
  });
  return (
    <>
      <div className="flex h-13 shrink-0 items-center gap-0.5 ps-2 pe-3 md:ps-3.5">
        <NavPill active={unread === true} onClick={() => show({ unread: unread ? undefined : true })}>
          {t("toolbar.unreadOnly")}
        </NavPill>
        <SnoozedFilterToggle
          pressed={snoozed === true}
          onPressedChange={(pressed) => show({ snoozed: pressed || undefined })}
        />
        <span className="ms-auto" />
        {mayChange && (
          <IconButton
            icon={CheckCheck}
            variant="ghost"
            size="icon-sm"
            className="text-muted"
            label={t("toolbar.markAllRead")}
            busy={marking.isPending}
            onClick={() => marking.mutate({ source })}
          />
        )}
        {spamCheck && (
          <IconButton
            icon={ShieldAlert}
            variant="ghost"
            size="icon-sm"
            className="text-muted"
            label={t("toolbar.spam")}
            busy={spamCheck.isRunning}
            onClick={spamCheck.run}
          />
        )}
      </div>
      <div className="min-h-0 flex-1 overflow-y-auto overscroll-contain px-1 pb-4 md:px-2">
        <MailRows />
      </div>
    </>
  );
}

function MailRows() {
  const { t } = useTranslation("mail");
  const { threads, state, isSearch, retry, hasMore, isLoadingMore, loadMore } = useMailThreads();
  if (state === "loading") {
    return <ListPlaceholder label={t("list.label")} lines={3} leadingClassName="size-8" />;
  }
  if (state === "error") {
    return <LoadError title={t("empty.errorTitle")} description={t("empty.errorBody")} onRetry={retry} />;
  }
  if (threads.length === 0) {
    return (
      <p className="px-6 py-12 text-balance text-center text-muted text-sm">
        {t(isSearch ? "list.noMatches" : "list.empty")}
      </p>
    );
  }
  return (
    <>
      <VirtualList
        hasRowKeys
        aria-label={t("list.label")}
        items={threads}
        itemKey={threadKey}
        estimatedHeight={ROW_PX}
      >
        {row}
      </VirtualList>
      {hasMore && (
        <div className="flex justify-center pt-3">
          <Button variant="outline" size="sm" busy={isLoadingMore} onClick={loadMore}>
            {t("list.loadMore")}
          </Button>
        </div>
      )}
    </>
  );
}

type Thread = ReturnType<typeof useMailThreads>["threads"][number];
const threadKey = ({ mail }: Thread) => mail.id;
const row = (thread: Thread) => <MailRow thread={thread} />;
