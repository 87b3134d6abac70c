import { ChevronDown } from "lucide-react";
import { type FormEvent, useRef, useState } from "react";
import { flushSync } from "react-dom";
import { PrepareForWords } from "~/client/features/circles/prepare-for-words";
import { SendsAsNote } from "~/client/features/circles/sends-as-note";
import { useTranslation } from "~/client/i18n/use-translation";
import { Button } from "~/client/ui/button";
import { mergeClasses } from "~/client/ui/classes";
import { CloseButton, Dialog, DialogClose, DialogPanel, DialogTitle } from "~/client/ui/dialog";
import { loadAttachedPicture } from "../files/attached-picture";
import { ComposeAttachments } from "./compose-attachments";
import { ComposeLine, SourceLine } from "./compose-lines";
import { MailEditor } from "./editor/mail-editor";
import { useCompose } from "./use-compose";
import type { ComposeSeed } from "./written-mail";

interface ComposeDialogProps {
  seed: ComposeSeed;
  onClose: () => void;
}

/** Writes a mail: a new one, an answer, a forward, or one that was begun before. */
export function ComposeDialog({ seed, onClose }: ComposeDialogProps) {
  const { t } = useTranslation("mail");
  const compose = useCompose(seed, onClose);
  const { mail, change, sources, isReply, isForward, isBusy, canSend, preparedFor, sendsAs } = compose;
  const [showsCopies, setShowsCopies] = useState(mail.cc !== "" || mail.bcc !== "");
  const panel = useRef<HTMLDivElement>(null);
  const title = isReply ? "reply" : isForward ? "forward" : seed.kind === "draft" ? "draft" : "new";
  const stayIfAtRisk = (event: Event) => {
    if (compose.isAtRisk) event.preventDefault();
  };
  const focus = (name: string) =>
    panel.current
      ?.querySelector<HTMLElement>(name === "message" ? "[role=textbox]" : `[name=${name}]`)
      ?.focus();
  const line = (name: "to" | "cc" | "bcc" | "subject") => ({
    name,
    label: t(`compose.${name}Label`),
    value: mail[name],
    readOnly: isBusy,
    onChange: (value: string) => change({ [name]: value }),
  });
  const people = { isAddresses: true, placeholder: t("compose.toPlaceholder") };

  return (
    <Dialog open onOpenChange={compose.close}>
      <DialogPanel
        ref={panel}
        showCloseButton={false}
        aria-describedby={undefined}
        className="max-w-[42rem] max-sm:inset-0 max-sm:max-h-none max-sm:w-full max-sm:translate-y-0 max-sm:rounded-none"
        onEscapeKeyDown={stayIfAtRisk}
        onInteractOutside={stayIfAtRisk}
        onOpenAutoFocus={(event) => {
          event.preventDefault();
          focus(mail.to === "" ? "to" : "message");
        }}
      >
        <header className="relative z-20 shrink-0 px-4 pt-4 pb-1.5 after:pointer-events-none after:absolute after:inset-x-0 after:top-full after:h-2.5 after:bg-linear-to-b after:from-surface-raised sm:px-6">
          <DialogTitle>{t(titleKeys[title])}</DialogTitle>
          <DialogClose asChild>
            <CloseButton className="absolute end-2 top-3 sm:end-4" disabled={isBusy} />
          </DialogClose>
          {seed.kind === "draft" && (
            <p className="pe-8 text-muted text-subtitle">{t("drafts.filesNotKept")}</p>
          )}
        </header>
        <form
          noValidate
          className="flex min-h-0 flex-1 flex-col"
          onSubmit={(event: FormEvent) => {
            event.preventDefault();
            compose.submit();
          }}
        >
          <div className="flex min-h-0 flex-1 flex-col overflow-y-auto overscroll-contain px-4 sm:px-6">
            {sources.length > 1 && !isReply && !isForward && (
              <SourceLine
                sources={sources}
                value={mail.source}
                disabled={isBusy}
                onChange={(source) => change({ source })}
              />
            )}
            <ComposeLine {...line("to")} {...people}>
              {!showsCopies && (
                <Button
                  variant="ghost"
                  size="sm"
                  className="-me-3 px-3 text-muted max-sm:-me-2 max-sm:size-9 max-sm:p-0"
                  onClick={() => {
                    flushSync(() => setShowsCopies(true));
                    focus("cc");
                  }}
                >
                  <ChevronDown aria-hidden className="sm:hidden" />
                  <span className="max-sm:sr-only">{t("compose.addCc")}</span>
                </Button>
              )}
            </ComposeLine>
            {showsCopies && (
              <div className="grid shrink-0 sm:grid-cols-2 sm:gap-x-6">
                <ComposeLine {...line("cc")} {...people} />
                <ComposeLine {...line("bcc")} {...people} />
              </div>
            )}
            <ComposeLine {...line("subject")} placeholder={t("compose.subjectPlaceholder")} />
            <MailEditor
              label={t("compose.bodyLabel")}
              placeholder={t("compose.bodyPlaceholder")}
              readOnly={isBusy}
              html={mail.html}
              onChange={(html) => change({ html })}
              loadPicture={(contentId) => loadAttachedPicture(mail.forwardAttachments, contentId)}
            />
          </div>
          <div className="flex shrink-0 flex-wrap items-center justify-between gap-x-6 gap-y-2 px-4 pt-2 pb-4 sm:px-6">
            <ComposeAttachments compose={compose} />
            {sendsAs && <SendsAsNote owner={sendsAs} />}
          </div>
          <footer
            className={mergeClasses(
              "flex shrink-0 justify-end gap-2 border-border-subtle border-t px-4 py-3.5 sm:px-6",
              // On a phone's line, the owner's name gives way.
              sendsAs || preparedFor ? "max-sm:*:px-3" : "max-sm:*:flex-1",
            )}
          >
            <Button variant="outline" disabled={isBusy} onClick={compose.close}>
              {t("compose.cancel")}
            </Button>
            {sendsAs && !isForward && (
              <Button
                variant="secondary"
                className={prepareClass}
                disabled={!canSend && !compose.isPreparing}
                busy={compose.isPreparing}
                onClick={compose.prepare}
              >
                <PrepareForWords owner={sendsAs} />
              </Button>
            )}
            <Button
              type="submit"
              className={preparedFor ? prepareClass : undefined}
              disabled={!canSend && !isBusy}
              busy={compose.isSending || (preparedFor !== null && compose.isPreparing)}
            >
              {preparedFor ? <PrepareForWords owner={preparedFor} /> : t("compose.send")}
            </Button>
          </footer>
        </form>
      </DialogPanel>
    </Dialog>
  );
}

const prepareClass = "min-w-0 shrink max-sm:grow";

const titleKeys = {
  new: "compose.title",
  reply: "compose.replyTitle",
  forward: "compose.forwardTitle",
  draft: "compose.draftTitle",
} as const;
