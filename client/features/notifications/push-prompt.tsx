import { useSearch } from "@tanstack/react-router";
import { useEffect, useState } from "react";
import { useMe } from "~/client/api/me";
import {
  hasDeclinedPush,
  isPushPromptAnswered,
  notePushPromptAnswer,
} from "~/client/base/push-prompt-answers";
import { hasPendingConsentPrompt } from "~/client/features/auth/landing";
import { notificationPermission, pushSupport } from "~/client/platform/web-push";
import { lazyLayer } from "~/client/shared/lazy-layer";
import { quietMoment } from "~/client/shared/quiet-moment";
import { usePushSettings } from "./use-push-settings";

const PushPromptDialog = lazyLayer(
  ["settings"],
  async () => (await import("./prompt/push-prompt-dialog")).PushPromptDialog,
);

const isWorthAsking = () =>
  !isPushPromptAnswered() && pushSupport() === "supported" && notificationPermission() !== "denied";

/** Offers notifications in this browser, once in each of its sessions, to whoever hasn't refused them for good. */
export function PushPrompt() {
  const [isDue, setDue] = useState(isWorthAsking);
  const { data: me } = useMe({ query: { enabled: isDue } });
  if (!isDue || !me || hasDeclinedPush(me.id)) return null;
  return <Offer isHeld={hasPendingConsentPrompt(me)} accountId={me.id} onClose={() => setDue(false)} />;
}

interface OfferProps {
  accountId: string;
  /** Something else has to be answered first. */
  isHeld: boolean;
  onClose: () => void;
}

function Offer({ accountId, isHeld, onClose }: OfferProps) {
  const push = usePushSettings();
  const isCovered = useSearch({
    strict: false,
    select: ({ settings, proactivity, onboard }) => [settings, proactivity, onboard].some(Boolean),
  });
  const [isOpen, setOpen] = useState(false);
  const isFree = !isHeld && !isCovered;
  const isDue = isFree && !isOpen && push.isKnown && push.blocker === null && !push.enabled;
  useEffect(() => {
    if (!isDue) return;
    const waiting = new AbortController();
    quietMoment(waiting.signal).then(
      () => setOpen(true),
      () => undefined,
    );
    return () => waiting.abort();
  }, [isDue]);

  return (
    isOpen &&
    isFree && (
      <PushPromptDialog
        push={push}
        onAnswer={(answer) => notePushPromptAnswer(answer, accountId)}
        onClose={onClose}
      />
    )
  );
}
