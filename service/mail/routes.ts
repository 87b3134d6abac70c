/*
 * Answers the requests about mail: lists, search, conversations, files, read marks and spam
 * verdicts. Lists start from shown, which keeps to connected mailboxes and to what the asker may
 * see, and are narrowed by received or searched. Single mails and files go through mailOf, which
 * refuses where shown leaves out. recordsFor then turns mails into what is answered. All state
 * lives in the world, and sendRoutes is handed the same checks for its own routes.
 */
import { type Context, Hono } from "hono";
import { z } from "zod";
import type { SignedInEnv } from "~/service/auth/signed-in";
import { pageOf, pageQuery } from "~/service/core/pages";
import { Refusal } from "~/service/core/refusal";
import { readBody, readQuery } from "~/service/core/request";
import { createSearch, excerptOf } from "~/service/core/search";
import { placeInList, snoozeMark } from "~/service/follow-ups/store";
import type { MediaFile } from "~/service/media/routes";
import { expectInSight, seesOffLimits } from "~/service/off-limits/sight";
import type { World } from "~/service/world";
import { withAddresses } from "./send";
import { sendRoutes } from "./send-routes";
import { judge } from "./spam";

/**
 * The order here is also that of the mailboxes in the status.
 */
const source = z.enum(["gmail", "outlook"]);

/** The outside account that each mailbox belongs to. */
const mailAccounts = { gmail: "google", outlook: "outlook" } as const;

export type Mail = {
  id: string;
  /**
   * Snoozes are looked up by this and not by the mail's own id, so they hold for the whole
   * conversation.
   */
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

type MailContext = Context<SignedInEnv>;

/**
 * A query holds text, hence the coercion: "50" becomes 50, while "0", "2.5", "201" and a missing
 * value fail.
 */
const limit = z.coerce.number().int().min(1).max(200);
/**
 * Trimmed before its length is checked, so a query of nothing but blanks fails.
 */
const searchQuery = z.strictObject({ q: z.string().trim().min(1), limit, source: source.optional() });
const listQuery = z.strictObject({
  ...pageQuery,
  unread: z.stringbool().optional(),
  snoozed: z.stringbool().default(false),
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

  const isConnected = (ownerId: string, source: Mail["source"]) =>
    world.connections.isConnected(ownerId, mailAccounts[source]);

  /** What the space's connected mailboxes hold, the newest first, as far as lists show it to whoever asks. */
  function shown({ var: space }: MailContext): Mail[] {
    const ownerId = space.account.id;
    const open = source.options.filter((name) => isConnected(ownerId, name));
    // filter makes a new array, so reverse leaves the store's order alone. The newest come first
    // only if the store gives the oldest first.
    const mails = world.mail
      .all(ownerId)
      .filter((mail) => open.includes(mail.source))
      .reverse();
    // Whoever may see what is off-limits gets it along with the rest, marked by off_limits in
    // recordsFor.
    return seesOffLimits(space) ? mails : withinLimits(space.account.id, mails);
  }

  /** What is off-limits is neither searched nor judged, whoever may see it. */
  function withinLimits(ownerId: string, mails: Mail[]): Mail[] {
    const isOffLimits = world.offLimits.mailTest(ownerId);
    return mails.filter((mail) => !isOffLimits(mail));
  }

  // Filters again what shown let through for those who may see everything; for others this changes
  // nothing.
  const searched = (c: MailContext) => withinLimits(c.var.account.id, shown(c));

  function mailOf(c: MailContext, id = c.req.param("id") ?? ""): Mail {
    const mail = world.mail.get(c.var.account.id, id);
    // Answers as if the mail didn't exist, just as lists leave it out.
    if (!isConnected(c.var.account.id, mail.source)) throw new Refusal(404);
    expectInSight(c.var, world.offLimits.mailTest(c.var.account.id)(mail));
    return mail;
  }

  // Takes apart the ids that attachmentOf makes: "m1~2" is the third attachment of mail "m1". A
  // place beyond the last one, or one that is no number, finds nothing and gives 404.
  function attachmentNamed(c: MailContext, id: string) {
    const [mailId = "", place = ""] = id.split("~");
    const file = mailOf(c, mailId).attachments[Number(place)];
    if (!file) throw new Refusal(404);
    return file;
  }

  /** Makes mails what lists show. */
  function recordsFor({ var: { account } }: MailContext) {
    // Test and snoozes are fetched once for the whole answer, not again for each mail.
    const isOffLimits = world.offLimits.mailTest(account.id);
    const snoozes = world.followUps.snoozes(account.id);
    return (mail: Mail, snippet = excerptOf(mail.body_text)) => ({
      ...listRecordOf(mail, snippet),
      off_limits: isOffLimits(mail),
      snooze: snoozeMark(snoozes.get(mail.thread_id)),
    });
  }

  // Compares names, since Maya writes from a different address in Outlook than in Gmail.
  const isOwn = ({ var: { account } }: MailContext, { sender_name }: Mail) =>
    sender_name === account.displayName;

  /** Without what the account's person wrote. */
  const received = (c: MailContext, mails: Mail[]): Mail[] => mails.filter((mail) => !isOwn(c, mail));

  const mailboxes = (c: MailContext) =>
    source.options.map((name) => {
      // A closed mailbox counts 0 mails, because shown leaves them out. An open one passes as
      // synced at the moment of the request.
      const isOpen = isConnected(c.var.account.id, name);
      return {
        source: name,
        status: isOpen ? "ok" : "not_connected",
        message_count: received(c, shown(c)).filter((mail) => mail.source === name).length,
        last_synced_at: isOpen ? new Date(world.clock.now()).toISOString() : null,
      };
    });

  routes.get("/v1/mail/status", (c) => c.json(mailboxes(c)));

  routes.post("/v1/mail/sync", async (c) => {
    // Nothing has to be fetched, but a body of the wrong shape is still refused.
    await readBody(c, z.strictObject({ limit: z.number() }));
    return c.json(mailboxes(c));
  });

  routes.get("/v1/mail/messages", (c) => {
    const { unread, snoozed, source, ...page } = readQuery(c, listQuery);
    const snoozes = world.followUps.snoozes(c.var.account.id);
    // Without a snooze this compares undefined, and after its return true. Only a snooze that is
    // still running makes a mail away.
    const isAway = ({ thread_id }: Mail) => snoozes.get(thread_id)?.returned === false;
    const placeOf = ({ thread_id, date }: Mail) => placeInList(snoozes.get(thread_id), date);
    // A list holds either what is in place or what is put off, as snoozed says. Leaving out source
    // or unread doesn't narrow it, and neither does unread=false.
    const mails = received(c, shown(c))
      .filter(
        (mail) => (!source || mail.source === source) && (!unread || mail.unread) && isAway(mail) === snoozed,
      )
      .sort((one, other) => Date.parse(placeOf(other)) - Date.parse(placeOf(one)));
    const { items, next_cursor } = pageOf(mails, page);
    const recordOf = recordsFor(c);
    // recordOf can't go to map directly: its second parameter would take the index for the
    // snippet.
    return c.json({ items: items.map((mail) => recordOf(mail)), next_cursor });
  });

  routes.get("/v1/mail/search", (c) => {
    const { q, limit, source } = readQuery(c, searchQuery);
    const { finds, excerpt } = createSearch(q);
    // Unlike the list, this also finds the person's own mails and those put off.
    const found = searched(c).filter(
      (mail) =>
        (!source || mail.source === source) &&
        finds(mail.sender_name, mail.sender_email, mail.recipients, mail.subject, mail.body_text),
    );
    const recordOf = recordsFor(c);
    return c.json(found.slice(0, limit).map((mail) => recordOf(mail, excerpt(mail.body_text))));
  });

  routes.get("/v1/mail/threads/:id", (c) => {
    const recordOf = recordsFor(c);
    // Own mails belong to a conversation, so received isn't applied. An unknown id gives an empty
    // list, not a 404.
    const mails = shown(c).filter(({ thread_id }) => thread_id === c.req.param("id"));
    return c.json(mails.map((mail) => recordOf(mail)));
  });

  routes.get("/v1/mail/messages/:id", (c) => {
    const mail = mailOf(c);
    return c.json({
      ...recordsFor(c)(mail),
      // Whoever goes on from there writes to the same people again.
      recipients: isOwn(c, mail) ? withAddresses(mail.recipients) : mail.recipients,
      body_text: mail.body_text,
      body_html: mail.body_html ?? null,
      attachments: mail.attachments.map((_, place) => attachmentOf(mail, place)),
    });
  });

  /** Marks mails, and tells the owner if a member did it. */
  function mark({ var: { account, user } }: MailContext, mails: Mail[], unread: boolean) {
    // A mail that already has the mark is neither written nor reported, so repeating a request
    // leaves no second note.
    const changed = mails.filter((mail) => mail.unread !== unread);
    for (const mail of changed) world.mail.put(account.id, { ...mail, unread });
    if (changed.length === 0) return;
    // One mail is named by its subject; three become "3 mails".
    const summary = changed.length === 1 ? (changed[0]?.subject ?? "") : `${changed.length} mails`;
    world.circles.note(account.id, user.id, { verb: "changed", area: "mail", action: "mail.read", summary });
  }

  routes.post("/v1/mail/messages/:id/read", async (c) => {
    const { unread } = await readBody(c, z.strictObject({ unread: z.boolean() }));
    const mail = mailOf(c);
    mark(c, [mail], unread);
    return c.json({ id: mail.id, unread });
  });

  routes.post("/v1/mail/read-all", async (c) => {
    // Renamed because a constant called source would hide the schema used in the same statement,
    // and reading it there would throw.
    const { source: only } = await readBody(c, z.strictObject({ source: source.nullable() }));
    // null means all connected mailboxes. What is hidden from the asker keeps its mark.
    const mails = shown(c).filter(({ source }) => only === null || source === only);
    mark(c, mails, false);
    return c.body(null, 204);
  });

  routes.get("/v1/mail/attachments", (c) => {
    const { q, limit, source, kind } = readQuery(c, filesQuery);
    const { finds } = createSearch(q);
    // Whoever may see off-limits files finds them in the plain list, but not by a search.
    const files = (q ? searched(c) : shown(c))
      .filter((mail) => !source || mail.source === source)
      .flatMap((mail) => mail.attachments.map((_, place) => ({ mail, ...attachmentOf(mail, place) })))
      .filter(({ filename, mime }) => finds(filename) && (!kind || kindOf(mime) === kind));
    // Takes the mail out of each entry, which would otherwise be answered whole, with the bytes of
    // its attachments.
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
    const file = attachmentNamed(c, c.req.param("id"));
    // This form of the name is percent-encoded UTF-8, so Arabic and Cyrillic names fit into a
    // header.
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
    // The limit applies after the filters: of 12 suitable mails, a limit of 50 judges 12, and
    // analyzed says 12.
    const mails = received(c, searched(c))
      .filter((mail) => source === null || mail.source === source)
      .slice(0, limit);
    return c.json({ analyzed: mails.length, verdicts: mails.map((mail) => judge(mail, language)) });
  });

  return routes.route("/", sendRoutes(world, { isConnected, mail: mailOf, attachment: attachmentNamed }));
}

/** A mail as lists show it: without its body and its attachments. */
function listRecordOf({ recipients, body_text, body_html, attachments, ...mail }: Mail, snippet: string) {
  // Pictures within the text don't count: two PDFs and one such picture make 2.
  const files = attachments.filter(({ content_id }) => !content_id);
  return { ...mail, snippet, attachment_count: files.length };
}

/**
 * Describes a file without its bytes. The id holds its place among all attachments, pictures
 * included, so a filtered list must not be numbered afresh.
 */
function attachmentOf({ id, attachments }: Mail, place: number) {
  const { filename = "", mime = "", bytes, content_id } = attachments[place] ?? {};
  return { id: `${id}~${place}`, filename, mime, size_bytes: bytes?.length ?? 0, content_id };
}

/**
 * The first match from the top decides. "text/csv" passes by "document", which takes only plain
 * text and markdown, and becomes "sheet".
 */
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
