/*
 * Turns the state of one provider's connect into what the user can do next: press a button, wait,
 * fill in a form, scan a picture or try again. `InlineStep` reads that state from the flow on each
 * render and keeps none itself. It answers idle, authorizing and failed on its own; the other
 * states carry a challenge, which `InlineChallenge` shows according to its kind. Connect and retry
 * both lead back to `flow.start`, and the outcome returns as a new state of the flow.
 */
import { isTextKey } from "~/client/i18n/i18n";
import { useTranslation } from "~/client/i18n/use-translation";
import { FormAlert } from "~/client/ui/alert";
import { Button, type ButtonProps } from "~/client/ui/button";
import { Spinner } from "~/client/ui/spinner";
import { isPasswordNeededKey } from "../flow/connect-failure";
import type { ConnectFlow } from "../flow/use-connect-flow";
import { ProviderMark } from "../provider-mark";
import type { IntegrationProviderId } from "../providers";
import { ChallengeForm, type ChallengeProps } from "./challenge-form";
import { ConsentLink } from "./consent-link";
import { QrPicture } from "./qr-picture";

/** Whose button says what their own sign-in pages say. */
const continueWithProviders: readonly IntegrationProviderId[] = ["google"];

interface InlineStepProps {
  providerId: IntegrationProviderId;
  flow: ConnectFlow;
  /** The connect begins without a press. */
  startsOnEntry: boolean;
}

/** What the user can do next for an account, in a column of another screen. */
export function InlineStep({ providerId, flow, startsOnEntry }: InlineStepProps) {
  const { t } = useTranslation("integrations");
  const state = flow.flowFor(providerId);
  // The result is dropped on purpose, because success and failure are both read from `state`.
  const start = () => void flow.start(providerId);

  switch (state.kind) {
    case "idle":
    case "authorizing":
      // With a start on entry, idle lasts only until the caller's own start has run. A button here
      // would appear for a moment and invite a second start.
      if (startsOnEntry) return <Waiting text={t("card.connecting")} />;
      return <ConnectButton providerId={providerId} busy={state.kind === "authorizing"} onClick={start} />;
    case "failed":
      return (
        <>
          <Refusal text={t(state.errorKey)} />
          <WideButton onClick={start}>{t("card.retry")}</WideButton>
        </>
      );
    // A rejected challenge stays on screen with the reason next to it, so the user can correct the
    // entry. The failed state above has no challenge to show and offers only a new start.
    default: {
      const errorKey = state.kind === "rejected" ? state.errorKey : null;
      return (
        <InlineChallenge
          providerId={providerId}
          challenge={state.challenge}
          isBusy={state.kind === "completing"}
          error={errorKey && t(errorKey)}
          needsPassword={isPasswordNeededKey(errorKey)}
          flow={flow}
          onRetry={start}
        />
      );
    }
  }
}

/**
 * `challenge` and `onRetry` are taken out, so that what remains in `form` can be spread into
 * `ChallengeForm` as it is.
 */
function InlineChallenge({ challenge, onRetry, ...form }: ChallengeProps) {
  const { providerId, isBusy, error } = form;
  const { t } = useTranslation("integrations");
  const provider = t(`providers.${providerId}.name`);
  switch (challenge.kind) {
    case "phone":
    case "code":
    case "credentials":
      return (
        <ChallengeForm
          {...form}
          isBrief
          challenge={challenge}
          buttons={(sendLabel, isComplete) => (
            <WideButton type="submit" busy={isBusy} disabled={!isComplete}>
              {sendLabel}
            </WideButton>
          )}
        />
      );
    case "oauth":
      return (
        <>
          <Waiting text={t("card.awaitingInput")} isSeen />
          <ConsentLink providerId={providerId} href={challenge.authorizeUrl} />
        </>
      );
    case "qr": {
      // The key is put together from the provider's id, and a text need not exist for it.
      // `isTextKey` decides that, and without a text the line under the picture is left out.
      const whereKey = `integrations:inline.qrWhere.${providerId}`;
      // An error takes the picture's place instead of joining it, so nobody scans the refused code
      // while being asked to renew it.
      return error ? (
        <>
          <Refusal text={error} />
          <WideButton onClick={onRetry}>{t("connect.qrRenew")}</WideButton>
        </>
      ) : (
        <>
          <QrPicture picture={challenge.payload} provider={provider} />
          {isTextKey(whereKey) && <p className="text-center text-muted text-subtitle">{t(whereKey)}</p>}
        </>
      );
    }
    case "linked":
      // The list will say so as well. Until it can be read, one may ask again.
      return (
        <>
          <p role="status" className="text-balance text-center">
            {t("connect.linkedTitle", { provider })}
          </p>
          <WideButton onClick={onRetry}>{t("card.retry")}</WideButton>
        </>
      );
    case "unsupported":
      return <p className="text-balance text-center text-muted">{t("connect.unsupportedBody")}</p>;
  }
}

/**
 * The caller's props are spread last, so a `className` passed in replaces `w-full` and does not
 * add to it. Whoever passes one has to repeat the width, as `ConnectButton` does.
 */
const WideButton = (props: ButtonProps) => <Button size="lg" className="w-full" {...props} />;

interface ConnectButtonProps {
  providerId: IntegrationProviderId;
  busy: boolean;
  onClick: () => void;
}

function ConnectButton({ providerId, ...props }: ConnectButtonProps) {
  const { t } = useTranslation("integrations");
  // Providers outside the list get the plain connect button; the others get their mark and the
  // same wording as `ConsentLink`.
  if (!continueWithProviders.includes(providerId)) {
    return <WideButton {...props}>{t("card.connect")}</WideButton>;
  }
  return (
    <WideButton {...props} variant="inset" className="w-full text-foreground">
      <ProviderMark providerId={providerId} className="size-auto bg-transparent" iconClassName="size-4.5" />
      {t("inline.continueWith", { provider: t(`providers.${providerId}.name`) })}
    </WideButton>
  );
}

function Refusal({ text }: { text: string }) {
  return (
    <div className="text-balance text-center">
      <FormAlert message={text} />
    </div>
  );
}

/**
 * The text is there for screen readers in either case; `isSeen` decides whether it is visible
 * beside the spinner too.
 */
function Waiting({ text, isSeen = false }: { text: string; isSeen?: boolean }) {
  return (
    <p role="status" className="flex items-center justify-center gap-2.5 py-4 text-muted">
      <Spinner />
      <span className={isSeen ? undefined : "sr-only"}>{text}</span>
    </p>
  );
}
