import type { TextKey } from "~/client/i18n/catalogue";
import { isTextKey } from "~/client/i18n/i18n";

/** What a card is, in a word or two. */
export function proposalKindKey(kind: string | undefined): TextKey {
  const key = `feed:proactivity.proposals.kinds.${kind}`;
  return isTextKey(key) ? key : "feed:proactivity.proposals.kinds.other";
}
