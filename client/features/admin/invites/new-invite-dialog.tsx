/*
 * Creates one invite code in a dialog that has two faces. The form comes first, and its terms go
 * to the mutation with a count of 1. Once the mutation has data, the result replaces the form and
 * offers the code and its link for copying. No step is stored: which face shows follows from the
 * mutation's data alone.
 */
import { apiErrorHasField } from "~/client/api/errors";
import { showFailure } from "~/client/api/notices";
import { formatIsoDate } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import { useSubmission } from "~/client/shared/use-submission";
import { Button } from "~/client/ui/button";
import { DialogFooter, TitledDialog } from "~/client/ui/dialog";
import { singlePress } from "~/client/ui/stray-presses";
import { type Invite, useCreateInvitesMutation } from "../endpoints/accounts";
import { NewInviteForm } from "./new-invite-form";
import { useInviteCopy } from "./use-invite-copy";

/** Asks for the terms of a new code, and then shows it. Each opening begins anew. */
export function NewInviteDialog({ onClose }: { onClose: () => void }) {
  const { t } = useTranslation("admin");
  const { data, mutateAsync, isPending } = useCreateInvitesMutation();
  // A refusal that concerns expires_at is told as an end in the past, since the form's own check
  // can pass and the service still refuse the day. Other errors are passed on without a message of
  // their own. The form stays in place, as there is no created code to show.
  const { submit } = useSubmission(mutateAsync, undefined, (error) => {
    void showFailure(error, apiErrorHasField(error, "expires_at") ? "admin:invites.expiryInPast" : undefined);
    return null;
  });
  // The mutation answers with a list. With a count of 1 its first entry is the new code, and
  // before an answer this is undefined.
  const created = data?.[0];
  return (
    <TitledDialog title={t("invites.dialogTitle")} onClose={onClose}>
      {created ? (
        <NewInviteResult invite={created} onDone={onClose} />
      ) : (
        <NewInviteForm
          isCreating={isPending}
          onCancel={onClose}
          onSubmit={(terms) => submit({ count: 1, ...terms })}
        />
      )}
    </TitledDialog>
  );
}

interface NewInviteResultProps {
  invite: Invite;
  onDone: () => void;
}

function NewInviteResult({ invite: { code, max_uses, expires_at }, onDone }: NewInviteResultProps) {
  const { t } = useTranslation("admin");
  const { copyCode, copyLink } = useInviteCopy();
  // Only the day is taken from the text, with no shift into the user's time zone:
  // "2026-10-21T00:00:00Z" is shown as the 21st everywhere. A code without an end gets its own
  // wording.
  const expiry = expires_at
    ? t("invites.terms.until", { date: formatIsoDate(expires_at.slice(0, 10)) })
    : t("invites.terms.noExpiry");
  return (
    <>
      <div className="flex flex-col items-center gap-1 rounded-xl bg-surface-sunken px-4 py-6">
        <code className="select-all font-mono text-2xl tracking-widest">{code}</code>
        <p className="text-muted text-subtitle">
          {t("invites.terms.line", { uses: t("invites.terms.uses", { count: max_uses }), expiry })}
        </p>
      </div>
      <div className="grid gap-2 sm:flex sm:*:flex-auto">
        <Button variant="secondary" onClick={() => void copyCode(code)}>
          {t("invites.copyCode")}
        </Button>
        <Button variant="secondary" onClick={() => void copyLink(code)}>
          {t("invites.copyLink")}
        </Button>
      </div>
      <DialogFooter>
        <Button onClick={singlePress(onDone)}>{t("invites.done")}</Button>
      </DialogFooter>
    </>
  );
}
