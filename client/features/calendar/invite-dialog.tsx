/*
 * Shows the guests of one event and offers one of two ways on: connecting a calendar, or sending
 * the event through a provider. The event is fetched by its id, and its invites decide which offer
 * appears, or that nothing does. In the connect offer the buttons record an answer and close at
 * once, while sending closes the dialog only after it has succeeded.
 */
import { Link } from "@tanstack/react-router";
import { CalendarClock } from "lucide-react";
import { showFailure } from "~/client/api/notices";
import { screenPaths } from "~/client/base/paths";
import { allIntegrationsCategory } from "~/client/features/connections/providers";
import { useTranslation } from "~/client/i18n/use-translation";
import { Avatar, AvatarFallback, firstLetter } from "~/client/ui/avatar";
import { Button } from "~/client/ui/button";
import {
  Dialog,
  DialogContent,
  DialogFooter,
  DialogHeader,
  DialogTitle,
  focusPanel,
} from "~/client/ui/dialog";
import { ForeignText } from "~/client/ui/foreign-text";
import { useOrvikEvent, useSendOrvikEvent } from "./calendar-api";
import { useAnswerConnectPrompt } from "./connect-prompt-api";

interface InviteDialogProps {
  eventId: string;
  /**
   * Called on dismissal, after an answer and after a successful send. The dialog is drawn with
   * open fixed to true, so it goes away only when the parent stops rendering it.
   */
  onClose: () => void;
}

/** The assistant wrote an event whose guests have no invitation yet. Offers what is missing for that. */
export function CalendarInviteDialog({ eventId, onClose }: InviteDialogProps) {
  const { t } = useTranslation("calendar");
  const { data: event } = useOrvikEvent(eventId);
  // The dialog does not wait for this answer, so a failure is shown as a notice.
  const { mutate: answer } = useAnswerConnectPrompt({
    mutation: { onError: (error) => showFailure(error) },
  });
  // A failed send leaves the dialog open, and the button can be pressed again.
  const sending = useSendOrvikEvent({
    mutation: { onSuccess: onClose, onError: (error) => showFailure(error) },
  });
  // Takes the first provider and ignores the others. Until the event has loaded, the empty
  // defaults leave both names undefined.
  const { offer, providers: [provider] = [] } = event?.invites ?? {};
  // Sending needs a provider, both for the request and for the button's label. Connecting does
  // not, so that offer appears even when the list is empty.
  if (!event || !offer || (offer === "send" && !provider)) return null;
  // Without a choice nothing is recorded. That is the case when the dialog is dismissed, and for
  // the later button of the send offer; the later button of the connect offer does record its
  // answer.
  const close = (choice?: "connect" | "later" | "never") => {
    if (choice) answer({ answer: choice });
    onClose();
  };
  return (
    <Dialog open onOpenChange={(stays) => !stays && close()}>
      <DialogContent aria-describedby={undefined} className="max-w-dialog-sm" onOpenAutoFocus={focusPanel}>
        <DialogHeader>
          <CalendarClock aria-hidden className="mb-2 size-6 text-primary" strokeWidth={1.5} />
          <DialogTitle>{t(offer === "connect" ? "invite.connectTitle" : "invite.sendTitle")}</DialogTitle>
        </DialogHeader>
        <ul aria-label={t("invite.guests")} className="flex flex-col gap-2">
          {event.attendees.map((guest) => (
            <li key={guest} className="flex min-w-0 items-center gap-3">
              <Avatar aria-hidden>
                <AvatarFallback>{firstLetter(guestDisplayName(guest))}</AvatarFallback>
              </Avatar>
              <ForeignText>{guestDisplayName(guest)}</ForeignText>
            </li>
          ))}
        </ul>
        <DialogFooter>
          {offer === "connect" ? (
            <>
              <Button variant="ghost" className="me-auto -ms-3 text-muted" onClick={() => close("never")}>
                {t("invite.never")}
              </Button>
              <Button variant="outline" onClick={() => close("later")}>
                {t("invite.later")}
              </Button>
              <Button asChild>
                <Link
                  to={screenPaths.integrations}
                  search={{ category: allIntegrationsCategory }}
                  onClick={() => close("connect")}
                >
                  {t("invite.connect")}
                </Link>
              </Button>
            </>
          ) : (
            provider && (
              <>
                <Button variant="outline" onClick={() => close()}>
                  {t("invite.later")}
                </Button>
                <Button busy={sending.isPending} onClick={() => sending.mutate({ eventId, provider })}>
                  {t(`editor.sendTo.${provider}`)}
                </Button>
              </>
            )
          )}
        </DialogFooter>
      </DialogContent>
    </Dialog>
  );
}

/** The name of a guest who is written as "Name <address>". */
function guestDisplayName(guest: string): string {
  // Cuts the text at a bracketed address that ends it. Text without one does not match, and the
  // empty list leaves both parts undefined.
  const [, name, address] = /^(.*?)\s*<([^<>]*)>$/.exec(guest.trim()) ?? [];
  // An empty name is still a string, so the fallbacks need || and not ??. Ann followed by a
  // bracketed address gives Ann, a bracketed address alone gives the address, and plain text comes
  // back trimmed.
  return name?.trim() || address?.trim() || guest.trim();
}
