/*
 * Offers what can follow an answer: chips for replying, adding a contact or connecting a provider,
 * and a card when a provider is missing. Each suggestion is checked against what it carries and
 * what the user may do here, and is dropped without a word if either falls short. Pressing a reply
 * sends at once, while a contact only opens a card.
 */
import { Reply, UserPlus } from "lucide-react";
import { Suspense } from "react";
import {
  ConnectionRequiredCard,
  ConnectProviderButton,
} from "~/client/features/connections/connect-provider";
import { openNewContactCard } from "~/client/features/contacts/contact-card-store";
import { useTranslation } from "~/client/i18n/use-translation";
import { useCircleCapability } from "~/client/shared/circle/active-circle";
import { useSurface } from "~/client/shared/surface";
import { Button } from "~/client/ui/button";
import type { ChatSuggestion } from "../chat-records";
import type { SendMessage } from "../use-composer";
import type { NextSteps } from "./use-message-list";

/**
 * The contact of a suggestion is optional; this is its type once it is known to be there.
 */
type SuggestedContact = NonNullable<ChatSuggestion["contact"]>;

interface SuggestionsProps {
  next: NextSteps;
  /** Absent in a chat where the user can't write. */
  onSend: SendMessage | undefined;
}

/** What the user may do after an answer. */
export function Suggestions({ next: { suggestions, missingProvider }, onSend }: SuggestionsProps) {
  const { t } = useTranslation("chat");
  const canConnect = useCircleCapability("owner");
  const { fullApp } = useSurface();
  // Needs both the right to write contacts and a surface that isn't the full application.
  const canAddContact = useCircleCapability("contacts.write") && !fullApp;
  // An empty array adds nothing to the result, so chips holds only what can be used, and its
  // length tells whether the section is drawn. Labels serve as keys and should differ within one
  // list.
  const chips = suggestions.flatMap((suggestion) => {
    const { kind, label, text, provider, contact } = suggestion;
    // An empty text is dropped like a missing one, and without onSend no reply is offered.
    if (kind === "reply" && text && onSend) {
      return <ReplyChip key={label} label={label} text={text} onSend={onSend} />;
    }
    if (kind === "add_contact" && contact && canAddContact) {
      return <AddContactChip key={label} label={label} contact={contact} />;
    }
    // Whatever reaches this point and isn't a complete "connect" suggestion for an owner is left
    // out, a reply or contact that failed its own test included.
    return kind === "connect" && canConnect && provider ? (
      <ConnectProviderButton key={label} providerId={provider} label={label} />
    ) : (
      []
    );
  });
  return (
    <div className="flex flex-col gap-3">
      {missingProvider && canConnect && (
        <Suspense>
          <ConnectionRequiredCard providerId={missingProvider} />
        </Suspense>
      )}
      {chips.length > 0 && (
        <section aria-label={t("suggestions.title")} className="flex flex-wrap gap-2">
          {chips}
        </section>
      )}
    </div>
  );
}

/** Says beforehand what it will send in the user's name. */
const ReplyChip = ({ label, text, onSend }: { label: string; text: string; onSend: SendMessage }) => (
  <Button
    variant="outline"
    size="sm"
    className="max-w-full rounded-full font-normal"
    title={text}
    aria-description={text === label ? undefined : text}
    onClick={() => onSend(text, [], [])}
  >
    <Reply aria-hidden />
    <bdi className="truncate">{label}</bdi>
  </Button>
);

/** Opens a card with what is known already. It is saved only there. */
const AddContactChip = ({ label, contact }: { label: string; contact: SuggestedContact }) => (
  <Button
    variant="outline"
    size="sm"
    className="max-w-full rounded-full font-normal"
    onClick={() => openNewContactCard({ identities: [], ...contact })}
  >
    <UserPlus aria-hidden />
    <bdi className="truncate">{label}</bdi>
  </Button>
);
