import { useMutation } from "@tanstack/react-query";
import { useState } from "react";
import { currentCircleScope } from "~/client/api/circle-header";
import { isUnanswered } from "~/client/api/errors";
import { showFailure } from "~/client/api/notices";
import { fingerprintOf } from "~/client/base/fingerprint";
import { toast } from "~/client/base/toast";
import { useCircleSendRefusal, usePrepareForOwner } from "~/client/features/circles/prepare-for-owner";
import { formatLongMoment } from "~/client/i18n/formats";
import { type Translate, useTranslation } from "~/client/i18n/use-translation";
import { useCircleSendMode } from "~/client/shared/circle/active-circle";
import { sanitizeHtml } from "~/client/shared/mail-sanitiser";
import { keepTyped } from "~/client/shared/typed-values";
import { MailDraftStore, useOnTheirWay, whileOnItsWay } from "../drafts/mail-drafts";
import { useKeptDraft } from "../drafts/use-kept-draft";
import { sendMail, useConnectedSources } from "../mail-api";
import { forwardQuoteHtml } from "./forward-quote";
import { letterFrom } from "./letter";
import {
  type ComposeSeed,
  hasContent,
  isChanged,
  isComplete,
  isWithinLimit,
  mailFromSeed,
  type WrittenMail,
} from "./written-mail";

/** What a member writes for others stays on no device, but as long as the page lives. */
const useMemberMails = keepTyped<readonly WrittenMail[]>();

/** The mail that is being written, and what can be done with it. It stays until the service has taken it. */
export function useCompose(seed: ComposeSeed, onClose: () => void) {
  const { t } = useTranslation("mail");
  const mode = useCircleSendMode("mail.write");
  const isOwn = mode.kind === "send";
  const sources = useConnectedSources();
  const [start] = useState(() => mailFromSeed(seed, sources, sanitizeHtml(quoteOf(seed, t))));
  const [unsent = [], setUnsent] = useMemberMails(nameOf(seed));
  const onTheirWay = useOnTheirWay();
  const [mail, setMail] = useState(() => unsent.findLast(({ id }) => !onTheirWay.has(id)) ?? start);
  const withoutMail = (mails: readonly WrittenMail[] = []) => mails.filter(({ id }) => id !== mail.id);

  function change(changes: Partial<WrittenMail>): void {
    const changed = { ...mail, ...changes };
    setMail(changed);
    if (!isOwn) setUnsent((mails) => [...withoutMail(mails), changed]);
  }

  const isDirty = hasContent(mail) && (seed.kind === "draft" || isChanged(mail, start));
  const draft = useKeptDraft({
    mail,
    isWorthKeeping: isOwn && isDirty,
    isChanged: isChanged(mail, start),
    knownAt: seed.kind === "draft" ? seed.draft.updatedAt : null,
    onMoved: (id) => change({ id }),
  });

  const isRefusal = useCircleSendRefusal("mail.write");
  const sending = useMutation({
    mutationKey: ["sendMessage"],
    mutationFn: sendOnce,
    onSuccess() {
      toast.success(t("compose.sent"));
      end();
    },
    onError(error) {
      // A forward can't be prepared instead.
      if (!isForward && isRefusal(error)) return;
      void showFailure(error, isUnanswered(error) ? "mail:compose.unanswered" : undefined);
    },
  });
  const preparing = usePrepareForOwner();
  const isBusy = sending.isPending || preparing.isPending;
  const isForward = mail.forwardOfMessageId !== null;
  const isPrepared = mode.kind === "prepare" && !isForward;
  const canSend = !isBusy && isComplete(mail);

  /** It is done with, wherever it was kept. */
  function end(): void {
    draft.stop();
    if (isOwn) MailDraftStore.drop(mail.id);
    else setUnsent(withoutMail);
    onClose();
  }

  /** Once, though a second press may come before the dialog is drawn as busy. */
  function goOut(send: () => Promise<void>): void {
    if (!canSend || useOnTheirWay.getState().has(mail.id)) return;
    // Either way says what went wrong.
    whileOnItsWay(mail.id, send).catch(() => undefined);
  }

  async function prepare(): Promise<void> {
    const { source, files, replyToMessageId } = mail;
    const body = {
      kind: "mail",
      source,
      ...headOf(mail),
      body: letterFrom(mail.html).text,
      reply_to: replyToMessageId,
    } as const;
    await preparing.mutateAsync({ body, files });
    end();
  }

  return {
    mail,
    change,
    addFiles(picked: readonly File[]) {
      const files = [...mail.files, ...picked];
      if (isWithinLimit(files)) change({ files });
      else toast.error(t("compose.tooLarge"));
    },
    sources,
    isForward,
    isReply: mail.replyToMessageId !== null,
    /** Who sends it after having read it. */
    preparedFor: isPrepared ? mode.ownerName : null,
    /** In whose name it goes out. */
    sendsAs: mode.kind === "sendAs" ? mode.ownerName : null,
    canSend,
    isSending: sending.isPending,
    isPreparing: preparing.isPending,
    isBusy,
    /** Whether it would be lost with the dialog. */
    isAtRisk: !isOwn && isDirty,
    prepare: () => goOut(prepare),
    submit: () => goOut(isPrepared ? prepare : () => sending.mutateAsync(mail)),
    close() {
      if (isBusy) return;
      if (!isOwn || !isDirty) {
        end();
        return;
      }
      void draft.save().then((isKept) => {
        if (isKept) toast.success(t("drafts.saved"));
        else toast.warning(t("drafts.notKept"));
      });
      draft.stop();
      onClose();
    },
  };
}

const nameOf = (seed: ComposeSeed): string =>
  seed.kind === "new" || seed.kind === "draft" ? seed.kind : `${seed.kind} ${seed.mail.id}`;

const headOf = ({ to, cc, bcc, subject }: WrittenMail) => ({
  to: to.trim(),
  cc: cc.trim(),
  bcc: bcc.trim(),
  subject: subject.trim(),
});

/** The HTML that one begins with, as it came. */
function quoteOf(seed: ComposeSeed, t: Translate<"mail">): string {
  if (seed.kind === "draft") return seed.draft.html;
  if (seed.kind !== "forward") return "";
  const labels = {
    header: t("forward.header"),
    from: t("forward.from"),
    date: t("forward.date"),
    subject: t("forward.subject"),
    to: t("forward.to"),
  };
  return forwardQuoteHtml(seed.mail, formatLongMoment(seed.mail.date) || seed.mail.date, labels);
}

/** The same mail goes out once, however often it is sent: also after an answer that was lost, and from its draft. */
async function sendOnce(mail: WrittenMail): Promise<void> {
  const circle = currentCircleScope();
  const { id, source, html, replyToMessageId, forwardAttachments, files } = mail;
  const content = { source, ...headOf(mail), ...letterFrom(html), replyToMessageId, forwardAttachments };
  const fileMarks = files.map(({ name, size, lastModified }) => [name, size, lastModified]);
  const key = await fingerprintOf([id, content, fileMarks]);
  await sendMail({ ...content, files }, { circle, headers: { "Idempotency-Key": key } });
}
