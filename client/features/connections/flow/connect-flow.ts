import { isUnanswered } from "~/client/api/errors";
import { abortableDelay } from "~/client/api/event-stream";
import { openHttpsPage } from "~/client/api/outside-pages";
import { queryClient, readAnew } from "~/client/base/query-cache";
import { createSteps } from "~/client/base/steps";
import type { TextKey } from "~/client/i18n/catalogue";
import {
  authorizeConnection,
  type ConnectionRecord,
  type CredentialField,
  completeConnection,
  connectionsPath,
  connectionsQueryKey,
} from "../connections-api";
import type { IntegrationProviderId } from "../providers";
import { type AuthorizeChallenge, parseAuthorizeAnswer } from "./challenge";
import { refusalKey, startFailureKey } from "./connect-failure";
import { type CredentialValues, codePasswordFields, connectProofOf } from "./connect-proof";
import { isTrustedConnectionConsentUrl } from "./consent-url";
import { TelegramBotPromptStore } from "./telegram-bot-prompt";

/** How far the connect of a provider has come. Whether the account is connected, only the list of connections says. */
export type ConnectFlowState =
  | { kind: "idle" | "authorizing" }
  | { kind: "challenge" | "completing"; challenge: AuthorizeChallenge }
  /** The answer was refused, or came too late: the challenge stands as before. */
  | { kind: "rejected"; challenge: AuthorizeChallenge; errorKey: TextKey }
  | { kind: "failed"; errorKey: TextKey };

export const idleFlow: ConnectFlowState = { kind: "idle" };

const waits = {
  oauth: { intervalMs: 2_000, limitMs: 180_000 },
  qr: { intervalMs: 3_000, limitMs: 180_000 },
};

const recordOf = (providerId: IntegrationProviderId) =>
  queryClient.getQueryData(connectionsQueryKey())?.items.find(({ provider }) => provider === providerId);

/** Reads the list anew and waits for it. Without an answer, what was known before still counts. */
export const readConnections = (): Promise<void> => readAnew(connectionsPath);

/** Connects accounts, each provider on its own. */
export function createConnectFlow() {
  const { store, begin, leave } = createSteps<ConnectFlowState>();
  /** The last number that was entered, for a code that is sent again. */
  const phones = new Map<IntegrationProviderId, string>();

  function end(providerId: IntegrationProviderId): void {
    phones.delete(providerId);
    begin(providerId, idleFlow);
  }

  async function start(providerId: IntegrationProviderId): Promise<void> {
    const { signal, go } = begin(providerId, { kind: "authorizing" });
    let challenge: AuthorizeChallenge;
    try {
      challenge = parseAuthorizeAnswer(await authorizeConnection({ providerId }), recordOf(providerId)?.auth);
    } catch (error) {
      const errorKey = startFailureKey(error);
      go(errorKey ? { kind: "failed", errorKey } : { kind: "challenge", challenge: { kind: "unsupported" } });
      return;
    }
    if (signal.aborted) return;
    if (challenge.kind === "linked") await readConnections();
    if (challenge.kind === "oauth") {
      const errorKey = await openConsentPage(challenge.authorizeUrl, providerId);
      if (errorKey) return void go({ kind: "failed", errorKey });
    }
    go({ kind: "challenge", challenge });
    if (challenge.kind !== "oauth" && challenge.kind !== "qr") return;
    const errorKey = await waitForConnection(providerId, challenge.kind, signal);
    if (!errorKey) return;
    go(challenge.kind === "qr" ? { kind: "rejected", challenge, errorKey } : { kind: "failed", errorKey });
  }

  /** Looks into the list until the account is there. Gives the reason if it won't come any more. */
  async function waitForConnection(
    providerId: IntegrationProviderId,
    by: keyof typeof waits,
    signal: AbortSignal,
  ): Promise<TextKey | null> {
    const { intervalMs, limitMs } = waits[by];
    const deadline = Date.now() + limitMs;
    const hadLapsed = recordOf(providerId)?.reauth_required ?? false;
    do {
      await abortableDelay(intervalMs, signal).catch(() => undefined);
      if (signal.aborted) return null;
      await readConnections();
      if (signal.aborted) return null;
      const record = recordOf(providerId);
      if (record?.connected) {
        end(providerId);
        return null;
      }
      if (record?.reauth_required && !hadLapsed) {
        return by === "qr" ? "integrations:errors.qrSessionDropped" : "integrations:errors.consentTimedOut";
      }
    } while (Date.now() < deadline);
    return by === "qr" ? "integrations:errors.qrExpired" : "integrations:errors.consentTimedOut";
  }

  async function submitPhone(
    providerId: IntegrationProviderId,
    challenge: AuthorizeChallenge,
    phone: string,
  ): Promise<boolean> {
    phones.set(providerId, phone);
    const { go } = begin(providerId, { kind: "completing", challenge });
    try {
      const answer = await authorizeConnection({ providerId, phone });
      const next = parseAuthorizeAnswer(answer, recordOf(providerId)?.auth, "after-phone");
      go({ kind: "challenge", challenge: next });
      return true;
    } catch (error) {
      go({ kind: "rejected", challenge, errorKey: refusalKey(error) });
      return false;
    }
  }

  async function complete(
    providerId: IntegrationProviderId,
    challenge: AuthorizeChallenge,
    fields: readonly CredentialField[],
    values: CredentialValues,
  ): Promise<boolean> {
    const { signal, go } = begin(providerId, { kind: "completing", challenge });
    try {
      await completeConnection({ providerId, proof: connectProofOf(fields, values) });
      await readConnections();
    } catch (error) {
      // The answer may have been lost on the way, but not what it answered.
      if (isUnanswered(error)) await readConnections();
      if (!isUnanswered(error) || !recordOf(providerId)?.connected) {
        go({ kind: "rejected", challenge, errorKey: refusalKey(error) });
        return false;
      }
    }
    if (!signal.aborted) end(providerId);
    if (providerId === "telegram") TelegramBotPromptStore.getState().show();
    return true;
  }

  return {
    store,
    leave,
    start,
    submitPhone,
    /** Does nothing while no number was entered. */
    async resendCode(providerId: IntegrationProviderId, challenge: AuthorizeChallenge): Promise<boolean> {
      const phone = phones.get(providerId);
      return phone !== undefined && submitPhone(providerId, challenge, phone);
    },
    submitCode: (
      providerId: IntegrationProviderId,
      challenge: AuthorizeChallenge,
      code: string,
      password: string,
    ): Promise<boolean> => complete(providerId, challenge, codePasswordFields, { code, password }),
    submitCredentials: (
      providerId: IntegrationProviderId,
      challenge: Extract<AuthorizeChallenge, { kind: "credentials" }>,
      values: CredentialValues,
    ): Promise<boolean> => complete(providerId, challenge, challenge.fields, values),
    /** The user turns to something else. A provider that can't be connected goes on saying so. */
    dismiss(providerId: IntegrationProviderId): void {
      const state = store.getState()[providerId] ?? idleFlow;
      if (state.kind !== "challenge" || state.challenge.kind !== "unsupported") end(providerId);
    },
    /** Whatever a connect last heard: an account that the list has as connected is, however that came about. */
    follow(records: readonly ConnectionRecord[]): void {
      for (const { provider, connected } of records) {
        if (connected && isOpen(store.getState()[provider])) end(provider);
      }
    },
  };
}

/** Whether a connect waits for something, or has given up. A step under way ends by itself. */
function isOpen(state = idleFlow): boolean {
  if (state.kind === "failed" || state.kind === "rejected") return true;
  return state.kind === "challenge" && state.challenge.kind !== "linked";
}

/** Opens the page on which the provider asks for the consent. Gives the reason if it can't. */
async function openConsentPage(address: string, providerId: IntegrationProviderId): Promise<TextKey | null> {
  if (!isTrustedConnectionConsentUrl(address, providerId)) return "integrations:errors.untrustedConsentUrl";
  try {
    await openHttpsPage(address);
    return null;
  } catch {
    return "integrations:errors.consentOpenFailed";
  }
}
