import { Hono } from "hono";
import { z } from "zod";
import type { SignedInEnv } from "~/service/auth/signed-in";
import { pageOf, pageQuery } from "~/service/core/pages";
import { Refusal } from "~/service/core/refusal";
import { readBody, readQuery } from "~/service/core/request";
import { createSearch, excerptOf } from "~/service/core/search";
import type { MediaFile } from "~/service/media/routes";
import type { World } from "~/service/world";
import { sendRoutes } from "./send-routes";
import { judge } from "./spam";

const source = z.enum(["gmail", "outlook"]);

export type Mail = {
  id: string;
  thread_id: string;
  source: z.infer<typeof source>;
  sender_name: string;
  sender_email: string;
  recipients: string;
  subject: string;
  date: string;
  unread: boolean;
  body_text: string;
  body_html?: string;
  /** A picture within the text has a name by which the text asks for it. */
  attachments: (MediaFile & { content_id?: string })[];
};

const limit = z.coerce.number().int().min(1).max(200);
const searchQuery = z.strictObject({ q: z.string().trim().min(1), limit, source: source.optional() });
const listQuery = z.strictObject({
  ...pageQuery,
  unread: z.stringbool().optional(),
  source: source.optional(),
});
const filesQuery = z.strictObject({
  q: z.string(),
  limit,
  source: source.optional(),
  kind: z.string().optional(),
});

export function mailRoutes(world: World) {
  const routes = new Hono<SignedInEnv>();

  /** What the account's mailboxes hold, the newest first, without what is off-limits. */
  function readable(accountId: string): Mail[] {
    const offLimits = world.offLimits.all(accountId).map(({ value }) => value);
    return world.mail
      .all(accountId)
      .filter(({ sender_email }) => !offLimits.includes(sender_email))
      .reverse();
  }

  function readableMail(accountId: string, id: string): Mail {
    const mail = readable(accountId).find((one) => one.id === id);
    if (!mail) throw new Refusal(404);
    return mail;
  }

  function attachment(accountId: string, id: string) {
    const [mailId = "", place = ""] = id.split("~");
    const file = readableMail(accountId, mailId).attachments[Number(place)];
    if (!file) throw new Refusal(404);
    return file;
  }

  /** Without what the account's person wrote. */
  function inbox(accountId: string): Mail[] {
    const name = world.accounts.get(accountId)?.displayName;
    return readable(accountId).filter(({ sender_name }) => sender_name !== name);
  }

  const mailboxes = (accountId: string) =>
    source.options.map((name) => {
      const mails = inbox(accountId).filter((mail) => mail.source === name);
      const isConnected = mails.length > 0;
      return {
        source: name,
        status: isConnected ? "ok" : "not_connected",
        message_count: mails.length,
        last_synced_at: isConnected ? new Date(world.clock.now()).toISOString() : null,
      };
    });

  routes.get("/v1/mail/status", (c) => c.json(mailboxes(c.var.account.id)));

  routes.post("/v1/mail/sync", async (c) => {
    await readBody(c, z.strictObject({ limit: z.number() }));
    return c.json(mailboxes(c.var.account.id));
  });

  routes.get("/v1/mail/messages", (c) => {
    const { unread, source, ...page } = readQuery(c, listQuery);
    const mails = inbox(c.var.account.id).filter(
      (mail) => (!source || mail.source === source) && (!unread || mail.unread),
    );
    const { items, next_cursor } = pageOf(mails, page);
    return c.json({
      items: items.map((mail) => listRecordOf(mail, excerptOf(mail.body_text))),
      next_cursor,
    });
  });

  routes.get("/v1/mail/search", (c) => {
    const { q, limit, source } = readQuery(c, searchQuery);
    const { finds, excerpt } = createSearch(q);
    const found = readable(c.var.account.id).filter(
      (mail) =>
        (!source || mail.source === source) &&
        finds(mail.sender_name, mail.sender_email, mail.recipients, mail.subject, mail.body_text),
    );
    return c.json(found.slice(0, limit).map((mail) => listRecordOf(mail, excerpt(mail.body_text))));
  });

  routes.get("/v1/mail/threads/:id", (c) => {
    const mails = readable(c.var.account.id).filter(({ thread_id }) => thread_id === c.req.param("id"));
    return c.json(mails.map((mail) => listRecordOf(mail, excerptOf(mail.body_text))));
  });

  routes.get("/v1/mail/messages/:id", (c) => {
    const mail = readableMail(c.var.account.id, c.req.param("id"));
    return c.json({
      ...listRecordOf(mail, excerptOf(mail.body_text)),
      recipients: mail.recipients,
      body_text: mail.body_text,
      body_html: mail.body_html ?? null,
      attachments: mail.attachments.map((_, place) => attachmentOf(mail, place)),
    });
  });

  routes.post("/v1/mail/messages/:id/read", async (c) => {
    const { unread } = await readBody(c, z.strictObject({ unread: z.boolean() }));
    const mail = readableMail(c.var.account.id, c.req.param("id"));
    world.mail.put(c.var.account.id, { ...mail, unread });
    return c.json({ id: mail.id, unread });
  });

  routes.post("/v1/mail/read-all", async (c) => {
    const { source: only } = await readBody(c, z.strictObject({ source: source.nullable() }));
    for (const mail of readable(c.var.account.id)) {
      if (mail.unread && (only === null || mail.source === only)) {
        world.mail.put(c.var.account.id, { ...mail, unread: false });
      }
    }
    return c.body(null, 204);
  });

  routes.get("/v1/mail/attachments", (c) => {
    const { q, limit, source, kind } = readQuery(c, filesQuery);
    const { finds } = createSearch(q);
    const files = readable(c.var.account.id)
      .filter((mail) => !source || mail.source === source)
      .flatMap((mail) => mail.attachments.map((_, place) => ({ mail, ...attachmentOf(mail, place) })))
      .filter(({ filename, mime }) => finds(filename) && (!kind || kindOf(mime) === kind));
    return c.json(
      files.slice(0, limit).map(({ mail, ...file }) => ({
        ...file,
        message_id: mail.id,
        message_subject: mail.subject,
        message_date: mail.date,
        excerpt: "",
      })),
    );
  });

  routes.get("/v1/mail/attachments/:id/download", (c) => {
    const file = attachment(c.var.account.id, c.req.param("id"));
    return c.body(file.bytes, 200, {
      "Content-Type": file.mime,
      "Content-Disposition": `attachment; filename*=UTF-8''${encodeURIComponent(file.filename)}`,
    });
  });

  const spamBody = z.strictObject({
    source: source.nullable(),
    limit: z.number(),
    language: z.enum(["en", "ru", "ar"]),
  });

  routes.post("/v1/mail/spam-analysis", async (c) => {
    const { source, limit, language } = await readBody(c, spamBody);
    const mails = inbox(c.var.account.id)
      .filter((mail) => source === null || mail.source === source)
      .slice(0, limit);
    return c.json({ analyzed: mails.length, verdicts: mails.map((mail) => judge(mail, language)) });
  });

  return routes.route("/", sendRoutes(world, { mail: readableMail, attachment }));
}

/** A mail as lists show it: without its body and its attachments. */
function listRecordOf({ recipients, body_text, body_html, attachments, ...mail }: Mail, snippet: string) {
  const files = attachments.filter(({ content_id }) => !content_id);
  return { ...mail, snippet, attachment_count: files.length };
}

function attachmentOf({ id, attachments }: Mail, place: number) {
  const { filename = "", mime = "", bytes, content_id } = attachments[place] ?? {};
  return { id: `${id}~${place}`, filename, mime, size_bytes: bytes?.length ?? 0, content_id };
}

const kinds: readonly (readonly [string, RegExp])[] = [
  ["image", /^image\//],
  ["pdf", /pdf/],
  ["document", /word|^text\/(plain|markdown)/],
  ["sheet", /sheet|excel|csv/],
  ["slides", /presentation/],
  ["media", /^(audio|video)\//],
  ["archive", /zip|tar/],
];
const kindOf = (mime: string) => kinds.find(([, types]) => types.test(mime))?.[0] ?? "other";
