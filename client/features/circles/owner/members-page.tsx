import { UserPlus } from "lucide-react";
import { type ReactElement, useState } from "react";
import { useTranslation } from "~/client/i18n/use-translation";
import { Alert, AlertAction, AlertTitle } from "~/client/ui/alert";
import { Button } from "~/client/ui/button";
import { focusRingClass } from "~/client/ui/classes";
import { ListPlaceholder } from "~/client/ui/list-placeholder";
import { LoadError } from "~/client/ui/load-error";
import { SettingsGroup } from "~/client/ui/settings-layout";
import { useKeptFocus } from "~/client/ui/use-kept-focus";
import { type CircleMember, useChangeMember, useCreateInvite, useOwnCircle } from "../circle-api";
import { CircleAccessDialog } from "./access-dialog";
import { CircleMemberRow } from "./member-row";
import { PendingInviteRow } from "./pending-invite-row";
import { RemoveMemberConfirm } from "./remove-member-confirm";

/** What a dialog is about stays while the closed dialog fades away. */
interface AccessDialog {
  /** The member whose access changes; nobody for an invite. */
  member: CircleMember | undefined;
  /** Counts the openings, each of which begins with a new form. */
  opening: number;
  isOpen: boolean;
}

/** Whom the user has let into their circle and whom they have invited, with the ways to change both. */
export function CircleMembersPage() {
  const { t } = useTranslation("circle");
  const { data: circle, isError, refetch } = useOwnCircle();
  const [access, setAccess] = useState<AccessDialog>({ member: undefined, opening: 0, isOpen: false });
  const [removal, setRemoval] = useState<{ member: CircleMember; isOpen: boolean } | null>(null);

  const createInvite = useCreateInvite();
  const changeMember = useChangeMember();

  const openAccess = (member?: CircleMember) =>
    setAccess(({ opening }) => ({ member, opening: opening + 1, isOpen: true }));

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
                  isCurrent={access.isOpen && access.member?.id === member.id}
                  onChange={() => openAccess(member)}
                  onRemove={() => setRemoval({ member, isOpen: true })}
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
              variant={access.isOpen ? "outline" : "default"}
              size="sm"
              className="mt-3"
              onClick={() => openAccess()}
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
        key={access.opening}
        member={access.member}
        sendsEnabled={circle?.sends_enabled ?? false}
        isOpen={access.isOpen}
        onClose={() => setAccess((current) => ({ ...current, isOpen: false }))}
        save={({ email, ...choice }) =>
          access.member
            ? changeMember.mutateAsync({ id: access.member.id, ...choice })
            : createInvite.mutateAsync({ email, ...choice })
        }
        isSaving={createInvite.isPending || changeMember.isPending}
      />
      {removal && (
        <RemoveMemberConfirm
          {...removal}
          onClose={() => setRemoval((current) => current && { ...current, isOpen: false })}
        />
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

function PeopleList({ emptyText, children }: PeopleListProps) {
  const keptFocus = useKeptFocus<HTMLDivElement>();
  return (
    <div {...keptFocus} className={focusRingClass}>
      {children.length === 0 ? <p className="py-2 text-muted">{emptyText}</p> : <ul>{children}</ul>}
    </div>
  );
}
