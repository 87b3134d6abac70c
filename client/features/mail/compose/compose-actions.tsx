/*
 * Offers the buttons that start a mail, and passes each press to openCompose with the kind of mail
 * wanted. What is shown follows from the circle's send mode, its capabilities and whether a mail
 * source is connected. A reply also needs to know the user's own addresses, which are gathered
 * from the circle's owner and the connected accounts.
 */
import { Forward, Reply, SquarePen } from "lucide-react";
import { useConnectionList } from "~/client/features/connections/connections-api";
import { useTranslation } from "~/client/i18n/use-translation";
import {
  useActiveCircleId,
  useCircleCapability,
  useCircleSendMode,
} from "~/client/shared/circle/active-circle";
import { useCircles } from "~/client/shared/circle/circles-api";
import { Button } from "~/client/ui/button";
import { IconButton } from "~/client/ui/icon-button";
import { useSidebarTier } from "~/client/ui/use-sidebar-tier";
import { MailDraftsMenu } from "../drafts/mail-drafts-menu";
import { useConnectedSources, type WholeMail } from "../mail-api";
import { openCompose } from "./compose-host";
import { answerTo } from "./written-mail";

/** In the mail's head: what waits to be finished, and something new. */
export function ComposeActions() {
  const { t } = useTranslation("mail");
  const mode = useCircleSendMode("mail.write");
  const isConnected = useConnectedSources().length > 0;
  const isPhone = useSidebarTier() === "phone";
  // Stands below the hooks on purpose: React needs them called in the same order on each render,
  // whatever the mode is.
  if (mode.kind === "absent") return null;
  // Shared by the phone's icon button and the wide one, so both act alike. Without a connected
  // source the button stays in place but disabled, while the drafts menu is left out.
  const compose = { disabled: !isConnected, onClick: () => openCompose({ kind: "new" }) };
  return (
    <>
      {isConnected && mode.kind === "send" && (
        <MailDraftsMenu onOpen={(draft) => openCompose({ kind: "draft", draft })} />
      )}
      {isPhone ? (
        <IconButton icon={SquarePen} label={t("toolbar.compose")} size="icon-md" {...compose} />
      ) : (
        <Button variant="secondary" size="sm" {...compose}>
          <SquarePen aria-hidden />
          {t("toolbar.compose")}
        </Button>
      )}
    </>
  );
}

/** Where the mailboxes' owner writes from, as far as that is known. */
function useOwnAddresses(): string[] {
  // Picks the active circle out of the list; the other circles' owners add nothing.
  const circleId = useActiveCircleId();
  const { data: circles = [] } = useCircles();
  const { data: connections } = useConnectionList();
  // An empty array inside flatMap adds no entry, which is how other circles and accounts without a
  // label drop out. With an owner a@x and two connections, one labelled b@x and one without a
  // label, the result is a@x and b@x. Until the queries have answered, the list is shorter or
  // empty. An address found in both places appears twice.
  return [
    ...circles.flatMap(({ id, owner }) => (id === circleId ? owner.email : [])),
    ...(connections?.items.flatMap(({ account_label }) => account_label ?? []) ?? []),
  ];
}

/** In an open mail's head. */
export function AnswerActions({ mail }: { mail: WholeMail }) {
  const { t } = useTranslation("mail");
  const mode = useCircleSendMode("mail.write");
  // A forward goes out at once or not at all: nobody can prepare it.
  const ownAddresses = useOwnAddresses();
  // The capability hook has to stay on the left of &&: on the right it would be skipped in prepare
  // mode, and the number of hooks would change between renders. Forwarding doesn't depend on the
  // reply button: where the mode is absent but the capability is there, only Forward shows.
  const mayForward = useCircleCapability("mail.change") && mode.kind !== "prepare";
  return (
    <>
      {mode.kind !== "absent" && (
        <Button
          variant="outline"
          size="sm"
          onClick={() => openCompose({ kind: "reply", mail, to: answerTo(mail, ownAddresses) })}
        >
          <Reply aria-hidden />
          {t("reader.reply")}
        </Button>
      )}
      {mayForward && (
        <Button variant="outline" size="sm" onClick={() => openCompose({ kind: "forward", mail })}>
          <Forward aria-hidden />
          {/* All three stand in one line where the mail is narrow. */}
          <span className="@max-[26rem]:[&:lang(ru)]:sr-only">{t("reader.forward")}</span>
        </Button>
      )}
    </>
  );
}
