/*
 * Declares the requests of the mail area as hooks and functions, each beside the schema through
 * which its answer passes. The schemas are strict about what identifies an entry and give lesser
 * fields a fallback, so components can draw them without checking each one. All paths begin with
 * the same prefix, which the mutations name to say what they refresh. Lists, searches and
 * conversations share one mail shape, and a few hooks at the status query draw conclusions from
 * the mailboxes.
 */
import { z } from "zod";
import { defineMutation, defineQuery } from "~/client/api/endpoint";
import { fetchFile } from "~/client/api/fetch-file";
import { fileFormRequest, formOf } from "~/client/api/file-form";
import { fileNameSchema } from "~/client/api/file-name";
import { definePages } from "~/client/api/pages";
import { apiPath } from "~/client/api/path";
import { answerList, listOf } from "~/client/api/valid-items";
import type { Language } from "~/client/base/language";
import { snoozeMarkSchema } from "~/client/shared/snooze-mark";
import { type MailFileKind, type MailSource, mailSourceSchema } from "./mail-params";

/**
 * The common start of all paths below. Naming it as what to refresh covers lists, single mails and
 * the mailboxes' status together, so a new request belongs under it as well.
 */
export const mailPath = "/v1/mail";

/**
 * The staleTime of every query here. A mail that a row fetches ahead through mailOptions is under
 * the same limit of one minute.
 */
const MAIL_STALE_TIME_MS = 60_000;
const MAIL_PAGE_LIMIT = 50;
/**
 * A search answers without a cursor, so this bounds all that it can find, whereas the limit for
 * the list is only the size of one page.
 */
const MAIL_SEARCH_LIMIT = 50;
const MAIL_FILES_LIMIT = 60;

/**
 * A value of the wrong type becomes null, but a field that is left out may stay undefined. Test
 * such a field for truth or use ??, and don't compare it with null alone.
 */
const text = z.string().nullish().catch(null);

/**
 * Among the fields spelled out here, only id and source can make a mail invalid, and an empty id
 * does so too. The others fall back: an unread of "yes" is read as false, and a missing subject
 * becomes an empty text.
 */
const mailSchema = z.object({
  id: z.string().min(1),
  /** The conversation that it belongs to. */
  thread_id: text,
  source: mailSourceSchema,
  sender_name: z.string().catch(""),
  sender_email: z.string().catch(""),
  subject: z.string().catch(""),
  snippet: z.string().catch(""),
  date: z.string().catch(""),
  unread: z.boolean().catch(false),
  attachment_count: z.number().catch(0),
  /** Its owner keeps it from ORVIK. */
  off_limits: z.boolean().catch(false),
  snooze: snoozeMarkSchema,
});
export type Mail = z.infer<typeof mailSchema>;

/**
 * Without a usable name the filename is empty, and mailFileKind then has only the mime type to go
 * by.
 */
export const attachmentSchema = z.object({
  id: z.string().min(1),
  filename: fileNameSchema.catch(""),
  mime: z.string().catch(""),
  size_bytes: z.number().catch(0),
  /** By which the mail's text shows it, as `cid:`. */
  content_id: text,
});
export type MailAttachment = z.infer<typeof attachmentSchema>;

/**
 * Text and attachments come only with a single mail. The entries of lists, searches and
 * conversations carry no more than the snippet and attachment_count.
 */
const wholeMailSchema = mailSchema.extend({
  recipients: z.string().catch(""),
  body_html: text,
  body_text: z.string().catch(""),
  attachments: listOf(attachmentSchema),
});
export type WholeMail = z.infer<typeof wholeMailSchema>;

const mailList = answerList(mailSchema);

/**
 * Each key has to be given, even as undefined. An undefined source stands for all mailboxes
 * together, and snoozed is true or absent, just as the address holds it.
 */
interface MailFilter {
  source: MailSource | undefined;
  unread: boolean;
  snoozed: true | undefined;
}

/**
 * The filter goes into the request's parameters, so another filter is another list. The function
 * handed to changeListedMails returns null for a mail that is to go, and the mail itself where
 * nothing changes.
 */
export const { useList: useMailList, changeItems: changeListedMails } = definePages({
  path: (filter: MailFilter) => ["/v1/mail/messages", { limit: MAIL_PAGE_LIMIT, ...filter }],
  answer: z.object({ items: mailList, next_cursor: text }),
  staleTime: MAIL_STALE_TIME_MS,
  growsAtStart: true,
});

interface MailSearch {
  q: string;
  limit?: number;
  source?: MailSource | undefined;
}

/** By words or by meaning. The service puts the best first. */
export const { useQuery: useMailSearch } = defineQuery({
  path: ({ q, limit = MAIL_SEARCH_LIMIT, source }: MailSearch) =>
    ["/v1/mail/search", { q, limit, source }] as const,
  answer: mailList,
  staleTime: MAIL_STALE_TIME_MS,
});

/** All mails of a conversation. */
export const { useQuery: useMailThread } = defineQuery({
  path: (threadId: string) => apiPath`/v1/mail/threads/${threadId}`,
  answer: mailList,
  staleTime: MAIL_STALE_TIME_MS,
});

/**
 * The options are exported beside the hook so that a row can fetch a mail before the reader asks
 * for it, both from one definition.
 */
export const { useQuery: useMailMessage, queryOptions: mailOptions } = defineQuery({
  path: (id: string) => apiPath`/v1/mail/messages/${id}`,
  answer: wholeMailSchema,
  staleTime: MAIL_STALE_TIME_MS,
});

/**
 * Works in both directions, as unread is the wanted state and not a switch. Unlike most mutations
 * here it names nothing to refresh: a mail read under the unread filter stays in the loaded items,
 * and useMailThreads hides it there.
 */
export const { useMutation: useMarkMailMessage } = defineMutation({
  name: "markMessage",
  path: ({ id }: { id: string; unread: boolean }) => apiPath`/v1/mail/messages/${id}/read`,
  body: ({ unread }) => ({ unread }),
  answer: z.unknown(),
  shows: ({ id, unread }) => ({ path: mailPath, id, change: { unread } }),
});

export const { useMutation: useMarkAllMailRead } = defineMutation({
  name: "markAllRead",
  path: "/v1/mail/read-all",
  // No source means all mailboxes. It is sent as null because JSON would leave an undefined key
  // out.
  body: ({ source }: { source: MailSource | undefined }) => ({ source: source ?? null }),
  answer: z.unknown(),
  // A search holds its own copies of mails, so both paths are named. Without a source, where is
  // undefined and the change isn't limited to one mailbox.
  shows: ({ source }) =>
    ["/v1/mail/messages", "/v1/mail/search"].map((path) => ({
      path,
      where: source && { source },
      change: { unread: false },
    })),
  refreshes: [mailPath],
});

/** A mail as it goes out; lists of people as they were typed. */
interface OutgoingMail {
  source: MailSource;
  to: string;
  cc: string;
  bcc: string;
  subject: string;
  /** Its plain words. */
  text: string;
  html: string;
  replyToMessageId: string | null;
  /**
   * Only their ids are sent, whereas the entries of files go along as files.
   */
  forwardAttachments: readonly MailAttachment[];
  files: readonly File[];
}

/** Sends a mail, once for each idempotency key. */
export const { fetch: sendMail } = defineMutation({
  name: "sendMessage",
  path: "/v1/mail/send",
  // Source, subject and the three lists of people pass through head under their own names, and the
  // rest is renamed for the service. Attachments with the ids "a1" and "a2" become "a1,a2". A
  // field added to OutgoingMail would slip into head and be sent as it is called.
  body: ({ text, html, replyToMessageId, forwardAttachments, files, ...head }: OutgoingMail) =>
    formOf({
      ...head,
      body: text,
      body_html: html,
      reply_to_message_id: replyToMessageId,
      forward_attachment_ids: forwardAttachments.map(({ id }) => id).join(),
      files,
    }),
  answer: z.unknown(),
  request: fileFormRequest,
  refreshes: [mailPath],
});

const mailboxSchema = z.object({
  source: mailSourceSchema,
  /** Any other word than "not_connected" tells of a connected one. */
  status: z.string(),
  message_count: z.number().catch(0),
  last_synced_at: text,
});

export const { useQuery: useMailStatus } = defineQuery({
  path: "/v1/mail/status",
  answer: answerList(mailboxSchema),
  staleTime: MAIL_STALE_TIME_MS,
});

/** The mailboxes from which one can write. */
export function useConnectedSources(): MailSource[] {
  // Empty also while the answer is pending or has failed, so an empty result doesn't prove that no
  // mailbox is connected. Ask useHasNoMailbox for that.
  const { data: mailboxes = [] } = useMailStatus();
  return mailboxes.filter(({ status }) => status !== "not_connected").map(({ source }) => source);
}

/** Known for certain: while the mailboxes are being asked for, there may be one. */
export function useHasNoMailbox(): boolean {
  const { data: mailboxes } = useMailStatus();
  // With no answer yet this is false. An answer without any mailbox gives true, since every holds
  // for an empty list.
  return mailboxes?.every(({ status }) => status === "not_connected") ?? false;
}

/** Has the service look into the mailboxes. */
export const { useMutation: useSyncMail, mutationKey: mailSyncKey } = defineMutation({
  name: "mailSync",
  path: "/v1/mail/sync",
  body: () => ({ limit: 200 }),
  answer: z.unknown(),
  request: { timeoutMs: 120_000 },
  refreshes: [mailPath],
});

/**
 * Carries id, subject and date of its mail, so a file can be listed without that mail being
 * loaded. The message_id has no fallback, as it is the way back to the mail.
 */
const mailFileSchema = attachmentSchema.extend({
  message_id: z.string(),
  message_subject: z.string().catch(""),
  message_date: z.string().catch(""),
  /** What it says where it was found. */
  excerpt: z.string().catch(""),
});
export type MailFile = z.infer<typeof mailFileSchema>;

interface MailFilesSearch {
  q: string;
  kind: MailFileKind | undefined;
  source: MailSource | undefined;
}

export const { useQuery: useMailFiles } = defineQuery({
  path: (search: MailFilesSearch) =>
    ["/v1/mail/attachments", { limit: MAIL_FILES_LIMIT, ...search }] as const,
  answer: answerList(mailFileSchema),
  staleTime: MAIL_STALE_TIME_MS,
});

/**
 * Not a query: each call fetches anew and hands the Blob to the caller, who can stop it through
 * the signal.
 */
export const downloadMailAttachment = (id: string, signal?: AbortSignal): Promise<Blob> =>
  fetchFile(apiPath`/v1/mail/attachments/${id}/download`, { signal });

/**
 * The verdict has no fallback, so an unknown word makes the entry invalid and can't pass for "ok".
 */
const verdictSchema = z.object({
  message_id: z.string(),
  verdict: z.enum(["spam", "suspicious", "ok"]),
  subject: z.string().catch(""),
  date: z.string().catch(""),
  sender_name: z.string().catch(""),
  sender_email: z.string().catch(""),
  source: mailSourceSchema,
  /** Why, in the language that was asked for. */
  reason: z.string().catch(""),
});
export type SpamVerdict = z.infer<typeof verdictSchema>;

const spamReportSchema = z.object({
  analyzed: z.number().catch(0),
  verdicts: answerList(verdictSchema),
});
export type SpamReport = z.infer<typeof spamReportSchema>;

/** Reading many mails takes the service long. */
export const { useMutation: useMailSpamAnalysis } = defineMutation({
  name: "spamAnalysis",
  path: "/v1/mail/spam-analysis",
  body: ({ source, language }: { source: MailSource | undefined; language: Language }) => ({
    source: source ?? null,
    limit: 50,
    language,
  }),
  answer: spamReportSchema,
  request: { timeoutMs: 180_000 },
});
