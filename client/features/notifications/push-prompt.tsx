import { useState } from "react";
import { useMe } from "~/client/api/me";
import {
  hasDeclinedPush,
  isPushPromptAnswered,
  notePushPromptAnswer,
} from "~/client/base/push-prompt-answers";
import { hasPendingConsentPrompt } from "~/client/features/auth/landing";
import { notificationPermission, pushSupport } from "~/client/platform/web-push";
import { lazyLayer } from "~/client/shared/lazy-layer";
import { useMayAsk } from "~/client/shared/use-may-ask";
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
  if (!isDue || !me || hasPendingConsentPrompt(me) || hasDeclinedPush(me.id)) return null;
  return <Offer accountId={me.id} onClose={() => setDue(false)} />;
}

interface OfferProps {
  accountId: string;
  onClose: () => void;
}

function Offer({ accountId, onClose }: OfferProps) {
  const push = usePushSettings();
  const mayAsk = useMayAsk(push.isKnown && push.blocker === null && !push.enabled);
  return (
    mayAsk && (
      <PushPromptDialog
        push={push}
        onAnswer={(answer) => notePushPromptAnswer(answer, accountId)}
        onClose={onClose}
      />
    )
  );
}
