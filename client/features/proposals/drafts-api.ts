import { z } from "zod";
import { defineMutation } from "~/client/api/endpoint";
import { apiPath } from "~/client/api/path";
import type { EventTimes } from "~/client/shared/event-times";
import { type MAIL_DRAFT_CHANNELS, type OfProposal, proposalsPath } from "./proposals-api";

/** The fields that the user changed. Start, end and "all day" change together. */
export interface DraftChanges {
  to?: string;
  cc?: string;
  bcc?: string;
  subject?: string;
  body?: string;
  /** The files that stay. */
  attachments?: readonly string[];
  title?: string;
  location?: string;
  description?: string;
  start?: string;
  end?: string;
  all_day?: boolean;
}

export const { useMutation: useEditDraft } = defineMutation({
  name: "editDraft",
  method: "PATCH",
  path: ({ proposalId }: OfProposal<DraftChanges & { action: number }>) =>
    apiPath`/v1/proposals/${proposalId}/draft`,
  body: ({ data }) => data,
  answer: z.unknown(),
  refreshes: [proposalsPath],
});

interface FindingFix {
  action: number;
  finding: string;
  /** An uploaded file that the finding missed. */
  file?: string | undefined;
}

/** Has something mended that the check before sending has found. */
export const { fetch: fixProposal } = defineMutation({
  name: "fixProposal",
  path: ({ proposalId }: OfProposal<FindingFix>) => apiPath`/v1/proposals/${proposalId}/fix`,
  body: ({ data }) => data,
  answer: z.unknown(),
  refreshes: [proposalsPath],
});

/** What a circle's member writes for the owner, who then sends it or turns it down. */
export type PreparedDraft =
  | {
      kind: "mail";
      source: (typeof MAIL_DRAFT_CHANNELS)[number];
      to: string;
      cc: string;
      bcc: string;
      subject: string;
      body: string;
      /** The message that is answered. */
      reply_to: string | null;
      /** Uploaded files. */
      attachments?: readonly string[];
    }
  | { kind: "message"; chat: string; text: string; reply_to: number | null }
  | ({ kind: "event_create"; provider: string; title: string; location: string } & EventTimes)
  /** Only what changed; start, end and "all day" together. */
  | ({
      kind: "event_update";
      provider: string;
      event_id: string;
      title?: string;
      location?: string;
    } & Partial<EventTimes>);

export const { fetch: prepareProposal } = defineMutation({
  name: "prepareProposal",
  path: "/v1/proposals/prepare",
  body: (draft: PreparedDraft) => draft,
  answer: z.unknown(),
  refreshes: [proposalsPath],
});
