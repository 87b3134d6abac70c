import { Link } from "@tanstack/react-router";
import { Plug, Reply } from "lucide-react";
import { useTranslation } from "~/client/i18n/use-translation";
import { useCircleCapability } from "~/client/shared/circle/active-circle";
import { screenPaths } from "~/client/shared/circle/screens";
import { Button } from "~/client/ui/button";
import { rtlMirrorClass } from "~/client/ui/classes";
import type { ChatSuggestion } from "../chat-records";
import { moveOnToComposer } from "../composer/composer-field";
import type { SendMessage } from "../use-composer";
import type { NextSteps } from "./use-message-list";

/** Brands, the same in every language. */
const providerNames = new Map([
  ["google", "Google"],
  ["outlook", "Outlook"],
  ["telegram", "Telegram"],
  ["whatsapp", "WhatsApp"],
  ["notion", "Notion"],
  ["github", "GitHub"],
]);

interface SuggestionsProps {
  next: NextSteps;
  /** Absent in a chat where the user can't write. */
  onSend: SendMessage | undefined;
}

/** What the user may do after an answer. */
export function Suggestions({ next: { suggestions, missingProvider }, onSend }: SuggestionsProps) {
  const { t } = useTranslation("chat");
  const canConnect = useCircleCapability("owner");
  const chips = suggestions.flatMap((suggestion) => {
    const { kind, label, text, provider } = suggestion;
    if (kind === "reply" && text && onSend) {
      return <ReplyChip key={label} label={label} text={text} onSend={onSend} />;
    }
    return kind === "connect" && canConnect && providerNames.has(provider ?? "") ? (
      <ConnectLink key={label} label={label} />
    ) : (
      []
    );
  });
  const provider = canConnect && providerNames.get(missingProvider ?? "");
  return (
    <>
      {provider && (
        <section
          aria-label={t("connection.required")}
          className="flex w-full max-w-96 items-center gap-3 rounded-2xl bg-surface-raised p-3 ps-4 ring-1 ring-border-default"
        >
          <div className="min-w-0 flex-1">
            <p className="font-medium text-row-title">{t("connection.required")}</p>
            <p className="text-muted text-subtitle">{t("connection.toContinue")}</p>
          </div>
          <ConnectLink label={t("connection.connect", { provider })} />
        </section>
      )}
      {chips.length > 0 && (
        <section aria-label={t("suggestions.title")} className="flex flex-wrap gap-2">
          {chips}
        </section>
      )}
    </>
  );
}

const ConnectLink = ({ label }: Pick<ChatSuggestion, "label">) => (
  <Button asChild variant="outline" size="sm">
    <Link to={screenPaths.integrations}>
      <Plug aria-hidden />
      {label}
    </Link>
  </Button>
);

/** Says beforehand what it will send in the user's name. */
const ReplyChip = ({ label, text, onSend }: { label: string; text: string; onSend: SendMessage }) => (
  <Button
    variant="outline"
    size="sm"
    className="max-w-full rounded-full font-normal"
    title={text}
    aria-description={text === label ? undefined : text}
    onClick={(event) => {
      onSend(text, [], []);
      moveOnToComposer(event);
    }}
  >
    <Reply aria-hidden className={rtlMirrorClass} />
    <bdi className="truncate">{label}</bdi>
  </Button>
);
