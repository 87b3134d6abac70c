/*
 * Shows the recent chats and the button that deletes them all. The list asks the service for the
 * conversations and shows placeholders, a retry or an empty note while there is nothing to list.
 * Otherwise it splits them by member into groups, which draw one linked row for each chat. A row
 * without a title takes its label from the messages in ChatStore, so service records and local
 * state meet here. The delete button clears that same store after its service call and then leaves
 * the open chat.
 */
import { Link, useNavigate, useParams } from "@tanstack/react-router";
import { Trash2 } from "lucide-react";
import { useId, useState } from "react";
import { getActiveCircleId } from "~/client/api/circle-header";
import { screenPaths } from "~/client/base/paths";
import { useTranslation } from "~/client/i18n/use-translation";
import { useCircleCapability } from "~/client/shared/circle/active-circle";
import { useSubmission } from "~/client/shared/use-submission";
import { Button } from "~/client/ui/button";
import { focusRingInsideClass, mergeClasses } from "~/client/ui/classes";
import { ConfirmDialog } from "~/client/ui/confirm-dialog";
import { ForeignText } from "~/client/ui/foreign-text";
import { IconButton } from "~/client/ui/icon-button";
import { Skeleton } from "~/client/ui/skeleton";
import { useKeptInSight } from "~/client/ui/use-kept-in-sight";
import { type Conversation, useConversations, useDeleteAllConversations } from "./chat-api";
import { circleIdOf, isDraftSession, sessionOf } from "./chat-records";
import { ChatStore } from "./chat-store";
import { SessionActionsMenu } from "./sessions/session-actions";
import { groupSessionsByMember, sessionLabel } from "./sessions/session-rows";

interface SessionListProps {
  onNavigate: () => void;
}

/** The recent chats, the user's own and those of their circle's members. */
export function SessionList({ onNavigate }: SessionListProps) {
  const { t } = useTranslation("chat");
  const { state, items, isLoadingMore, retry } = useConversations();
  // Loading and failure are ruled out before the items are counted, so neither is mistaken for
  // having no chats.
  if (state === "loading") {
    return (
      <div role="status" className="flex flex-col gap-3 px-2.5 py-2">
        <span className="sr-only">{t("session.loading")}</span>
        {["w-4/5", "w-3/5", "w-2/3"].map((width) => (
          <Skeleton key={width} className={mergeClasses("h-3.5", width)} />
        ))}
      </div>
    );
  }
  if (state === "error") {
    return (
      <div role="alert" className="flex flex-col items-start gap-2 px-2.5 py-2 text-muted text-subtitle">
        {t("session.loadFailed")}
        <Button variant="outline" size="sm" busy={isLoadingMore} onClick={retry}>
          {t(isLoadingMore ? "session.retrying" : "session.retry")}
        </Button>
      </div>
    );
  }
  if (items.length === 0) return <p className="px-2.5 py-2 text-faint text-subtitle">{t("session.empty")}</p>;
  // The user's own group has no memberName and takes the key "", which can't clash: a blank member
  // name is counted among the user's own. Members follow in the order of their newest chat. With
  // own chats from Monday, member A's from Tuesday and member B's from Wednesday, the order is
  // own, B, A.
  return groupSessionsByMember(items).map(({ memberName, sessions }) => (
    <SessionGroupRows
      key={memberName ?? ""}
      memberName={memberName}
      sessions={sessions}
      onNavigate={onNavigate}
    />
  ));
}

interface SessionGroupRowsProps extends SessionListProps {
  memberName: string | undefined;
  sessions: readonly Conversation[];
}

function SessionGroupRows({ memberName, sessions, onNavigate }: SessionGroupRowsProps) {
  const { t } = useTranslation("chat");
  // Ties the list to its heading for screen readers. Without a member there is no heading, so
  // aria-labelledby is left out instead of pointing at a missing element.
  const headingId = useId();
  return (
    <>
      {memberName && (
        <p id={headingId} className="mt-3 mb-1 px-2.5 text-faint text-group-label">
          {t("session.memberGroup", { name: memberName })}
        </p>
      )}
      <ol aria-labelledby={memberName && headingId} className="flex flex-col">
        {sessions.map((session) => (
          <SessionRow
            key={session.id}
            session={session}
            isMembers={memberName !== undefined}
            onNavigate={onNavigate}
          />
        ))}
      </ol>
    </>
  );
}

interface SessionRowProps extends SessionListProps {
  session: Conversation;
  /**
   * Passed on to the row's menu, which then offers deletion but no renaming.
   */
  isMembers: boolean;
}

function SessionRow({ session, isMembers, onNavigate }: SessionRowProps) {
  const { t } = useTranslation("chat");
  const messages = ChatStore((state) => sessionOf(state, session.id).messages);
  // The title wins, then the user's first message, cut to 48 characters, then the untitled text.
  // Messages come from the store, so an untitled chat with none there is shown as untitled.
  const label = sessionLabel(session, messages) ?? t("session.untitled");
  // The list isn't tied to one route, hence strict: false; where the address has no sessionId this
  // is false. Selecting a boolean spares the row a render when the address moves between two other
  // chats.
  const isOpen = useParams({ strict: false, select: ({ sessionId }) => sessionId === session.id });
  // The menu is a sibling of the link, so using it doesn't follow the link. It lies over the row's
  // end, 7 units wide and 1 from the edge; the link's padding of 9 keeps the label clear of those
  // 8 whenever the button shows.
  return (
    <li className="group/session relative flex items-center">
      <Link
        ref={useKeptInSight(isOpen)}
        to={screenPaths.chatSession}
        params={{ sessionId: session.id }}
        onClick={onNavigate}
        data-focus-next
        activeProps={{ className: "bg-surface-hover font-medium text-foreground" }}
        inactiveProps={{ className: "text-muted" }}
        className={mergeClasses(
          focusRingInsideClass,
          "flex h-8 min-w-0 flex-1 items-center rounded-lg px-2.5 text-subtitle transition-colors duration-fast hover:bg-surface-hover",
          "group-focus-within/session:pe-9 group-hover/session:pe-9 pointer-coarse:pe-9",
        )}
      >
        <ForeignText>{label}</ForeignText>
      </Link>
      <SessionActionsMenu
        id={session.id}
        label={label}
        isMembers={isMembers}
        className="absolute end-1 size-7 text-muted opacity-0 focus-visible:opacity-100 group-focus-within/session:opacity-100 group-hover/session:opacity-100 aria-expanded:opacity-100 pointer-coarse:opacity-100"
      />
    </li>
  );
}

/** Stands beside the heading of the recent chats. */
export function DeleteAllSessionsButton() {
  const { t } = useTranslation("chat");
  const navigate = useNavigate();
  const [isOpen, setOpen] = useState(false);
  const { mutateAsync, isPending } = useDeleteAllConversations();
  // Follow-up to the deletion. Drafts stay, as the service has no conversation for them. Chats
  // kept under another circle's space stay too, while those with no space recorded go along with
  // the active circle's.
  const { submit, errorKey } = useSubmission(mutateAsync, () => {
    setOpen(false);
    const openCircleId = getActiveCircleId();
    ChatStore.getState().forget(
      (chat, space) => !isDraftSession(chat) && (!space || circleIdOf(space) === openCircleId),
    );
    // Replaces the history entry, so that going back doesn't lead to the address of a deleted
    // chat.
    return navigate({ to: screenPaths.chat, replace: true });
  });
  // Stands below the other hooks, so that they run in the same order on each render, whatever the
  // capability says.
  if (!useCircleCapability("chat.manage")) return null;
  return (
    <>
      <IconButton
        icon={Trash2}
        label={t("session.deleteAll")}
        variant="ghost"
        size="icon-sm"
        className="size-7 text-faint hover:text-danger-text"
        iconClassName="size-3.5"
        onClick={() => setOpen(true)}
      />
      <ConfirmDialog
        open={isOpen}
        onClose={() => setOpen(false)}
        title={t("session.deleteAllConfirmTitle")}
        cancelLabel={t("session.cancel")}
        confirmLabel={t("session.deleteAllConfirm")}
        onConfirm={() => void submit()}
        busy={isPending}
        error={errorKey && t(errorKey)}
      >
        {t("session.deleteAllConfirmBody")}
      </ConfirmDialog>
    </>
  );
}
