/*
 * Reads the user's own circle and draws its members and its pending invites as two lists, with the
 * access dialog and the removal dialog standing outside both. A member row only reports a press:
 * the page keeps the member as the subject of an opening and passes it to the dialog as a prop.
 * The mutations for inviting and changing belong to the page and go down as functions that return
 * promises, so the dialog's form can wait for them. A failed read takes the place of the lists
 * only if nothing was read before.
 */
import { UserPlus } from "lucide-react";
import type { ReactElement } from "react";
import { useTranslation } from "~/client/i18n/use-translation";
import { useOpening } from "~/client/shared/use-opening";
import { Alert, AlertAction, AlertTitle } from "~/client/ui/alert";
import { Button } from "~/client/ui/button";
import { focusRingClass } from "~/client/ui/classes";
import { ListPlaceholder } from "~/client/ui/list-placeholder";
import { LoadError } from "~/client/ui/load-error";
import { SettingsGroup } from "~/client/ui/settings-layout";
import { useLast } from "~/client/ui/use-last";
import { type CircleMember, useChangeMember, useCreateInvite, useOwnCircle } from "../circle-api";
import { CircleAccessDialog } from "./access-dialog";
import { CircleMemberRow } from "./member-row";
import { PendingInviteRow } from "./pending-invite-row";
import { RemoveMemberConfirm } from "./remove-member-confirm";

/** Whom the user has let into their circle and whom they have invited, with the ways to change both. */
export function CircleMembersPage() {
  const { t } = useTranslation("circle");
  const { data: circle, isError, refetch } = useOwnCircle();
  // Without a member it is an invite.
  const [access, openAccess, closeAccess] = useOpening<CircleMember | undefined>();
  // `access` turns null on closing and decides `isOpen`, while the member and the key come from
  // this value. Reading them from `access` would take the member away from a dialog that is still
  // closing, and its texts would turn into those of an invite.
  const shownAccess = useLast(access);
  const [removal, askToRemove, closeRemoval] = useOpening<CircleMember>();
  const shownRemoval = useLast(removal);

  // These stay with the page because the dialog is keyed: a new key makes React mount it afresh,
  // which drops what was typed there but not the pending state of a request held here.
  const createInvite = useCreateInvite();
  const changeMember = useChangeMember();

  // `isError` and `circle` are independent. Neither gives the placeholder, the circle alone gives
  // the lists, an error alone gives the large error, and both give an alert above the lists. An
  // invite opens with an undefined subject, so `access` is set while no row's id matches it and no
  // row is marked as current.
  return (
    <>
      {isError && <CircleLoadError isPartial={circle !== undefined} onRetry={() => void refetch()} />}
      {circle ? (
        <>
          <SettingsGroup label={t("members.group")}>
            <PeopleList emptyText={t("members.empty")}>
              {circle.members.map((member) => (
                <CircleMemberRow
                  key={member.id}
                  member={member}
                  isCurrent={access?.subject?.id === member.id}
                  onChange={() => openAccess(member)}
                  onRemove={() => askToRemove(member)}
                />
              ))}
            </PeopleList>
          </SettingsGroup>
          <SettingsGroup label={t("invite.group")}>
            <PeopleList emptyText={t("invite.empty")}>
              {circle.invites.map((invite) => (
                <PendingInviteRow key={invite.id} invite={invite} />
              ))}
            </PeopleList>
            <Button
              variant={access ? "outline" : "default"}
              size="sm"
              className="mt-3"
              onClick={() => openAccess(undefined)}
            >
              <UserPlus aria-hidden />
              {t("settings.inviteSomeone")}
            </Button>
          </SettingsGroup>
        </>
      ) : (
        !isError && <ListPlaceholder label={t("settings.title")} rows={2} leadingClassName="size-8" />
      )}
      <CircleAccessDialog
        key={shownAccess?.key}
        member={shownAccess?.subject}
        sendsEnabled={circle?.sends_enabled ?? false}
        isOpen={access !== null}
        onClose={closeAccess}
        invite={createInvite.mutateAsync}
        change={changeMember.mutateAsync}
        isSaving={createInvite.isPending || changeMember.isPending}
      />
      {shownRemoval && (
        <RemoveMemberConfirm member={shownRemoval.subject} isOpen={removal !== null} onClose={closeRemoval} />
      )}
    </>
  );
}

interface CircleLoadErrorProps {
  /** What was read before is still there. */
  isPartial: boolean;
  onRetry: () => void;
}

function CircleLoadError({ isPartial, onRetry }: CircleLoadErrorProps) {
  const { t } = useTranslation("circle");
  // With nothing else on the page the error may fill it. Once a circle was read, the smaller alert
  // leaves the lists usable.
  if (!isPartial) return <LoadError title={t("settings.loadFailed")} onRetry={onRetry} />;
  return (
    <Alert variant="destructive" className="mb-6">
      <AlertTitle>{t("settings.loadFailed")}</AlertTitle>
      <AlertAction>
        <Button variant="outline" size="sm" onClick={onRetry}>
          {t("errors:common.retry")}
        </Button>
      </AlertAction>
    </Alert>
  );
}

interface PeopleListProps {
  emptyText: string;
  children: readonly ReactElement[];
}

/**
 * `children` must be an array, as `map` gives it, because its length decides between text and
 * list. The focusable wrapper stands in both cases, so it outlives the removal of the last row;
 * the -1 keeps it out of the tab order.
 */
function PeopleList({ emptyText, children }: PeopleListProps) {
  return (
    <div tabIndex={-1} className={focusRingClass}>
      {children.length === 0 ? <p className="py-2 text-muted">{emptyText}</p> : <ul>{children}</ul>}
    </div>
  );
}
