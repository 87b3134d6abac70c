import { isApiError } from "~/client/api/errors";
import { showFailure } from "~/client/api/notices";
import type { TextKey } from "~/client/i18n/catalogue";
import { type PreSendFinding, parsePreSendFindings } from "~/client/shared/pre-send/finding-schema";

const closedCodes = ["proposal_closed", "http_409"];

/** Tells that a card could not be changed, in words that fit a card. */
export function showProposalFailure(error: unknown): Promise<void> {
  return showFailure(error, proposalErrorKey(error));
}

/** Undefined where the error's own words say it best. */
function proposalErrorKey(error: unknown): TextKey | undefined {
  if (!isApiError(error)) return;
  if (error.status === 404) return "errors:api.proposalGone";
  if (closedCodes.includes(error.code)) return "errors:api.proposalClosed";
}

/** What the check before sending found, where that is why a reply was held. */
export function readPreSendFindings(error: unknown): PreSendFinding[] {
  if (!isApiError(error) || error.code !== "pre_send_findings") return [];
  const { body } = error;
  return typeof body === "object" && body && "findings" in body ? parsePreSendFindings(body.findings) : [];
}
