import { errorMessageKey } from "~/client/api/error-texts";
import { isUnanswered } from "~/client/api/errors";
import { abortableDelay } from "~/client/api/event-stream";
import { openHttpsPage } from "~/client/api/outside-pages";
import { whenRead } from "~/client/base/query-cache";
import { createSteps } from "~/client/base/steps";
import type { TextKey } from "~/client/i18n/catalogue";
import { isTrustedConsentUrl } from "./consent-url";
import { authorizeMcpServer, type McpServer, mcpServersPath } from "./mcp-api";

/** A connect that is under way or has failed. Whether a server is connected, only the directory says. */
export type ServerConnect =
  /** The page of the consent is known once it has been opened. */
  { kind: "connecting"; consentUrl?: string } | { kind: "failed"; errorKey: TextKey };

const consentLimitMs = 180_000;

/** Connects servers, each on its own. */
export function createServerConnects() {
  const { store, begin, leave } = createSteps<ServerConnect | undefined>();
  return {
    store,
    leave,
    async connect(server: McpServer): Promise<void> {
      const { signal, go } = begin(server.id, { kind: "connecting" });
      const next = await authorize(server, signal);
      go(next);
      if (next?.kind !== "connecting") return;
      await abortableDelay(consentLimitMs, signal).catch(() => undefined);
      go({ kind: "failed", errorKey: "integrations:errors.consentTimedOut" });
    },
    /** Whatever was begun for a server is over. */
    end: (id: string) => void begin(id, undefined),
  };
}

/** Gives nothing for a server that lets everybody in: the directory has it by then. */
async function authorize(server: McpServer, signal: AbortSignal): Promise<ServerConnect | undefined> {
  let consentUrl: string;
  try {
    const answer = await authorizeMcpServer({ id: server.id });
    if (answer.method === "none") return void (await whenRead(mcpServersPath));
    consentUrl = answer.authorize_url;
  } catch (error) {
    const isAway = isUnanswered(error);
    return {
      kind: "failed",
      errorKey: isAway ? "integrations:errors.authorizeUnreachable" : errorMessageKey(error),
    };
  }
  if (!isTrustedConsentUrl(consentUrl, server)) {
    return { kind: "failed", errorKey: "integrations:errors.untrustedConsentUrl" };
  }
  try {
    if (!signal.aborted) await openHttpsPage(consentUrl);
    return { kind: "connecting", consentUrl };
  } catch {
    return { kind: "failed", errorKey: "integrations:errors.consentOpenFailed" };
  }
}
