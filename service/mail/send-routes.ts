/*
 * Takes a written mail as a form, checks it, gathers its files and hands it to sendMail. The
 * sending sits in an inner function, so that it can run directly or through world.once, depending
 * on the idempotency header. In there the refusals come first, then the limit, then the mail and
 * the note about it. The mail goes out in the account's name, while the limit is counted for the
 * user who asked.
 */
import { randomUUID } from "node:crypto";
import { type Context, Hono } from "hono";
import { z } from "zod";
import type { SignedInEnv } from "~/service/auth/signed-in";
import { idempotencyHeader } from "~/service/core/protocol";
import { Refusal } from "~/service/core/refusal";
import { checkShape } from "~/service/core/request";
import { limitUpload } from "~/service/core/upload";
import type { World } from "~/service/world";
import { copies, recipients } from "./addresses";
import type { Mail } from "./routes";
import { sendMail } from "./send";

const mib = 1024 * 1024;
/** With all its files, as long as mail servers take it. */
const mostAttachedBytes = 25 * mib;
/** Pictures within the text come on top. */
const mostFormBytes = 40 * mib;

const writtenMail = z.strictObject({
  source: z.enum(["gmail", "outlook"]),
  to: recipients,
  cc: copies.optional(),
  bcc: copies.optional(),
  subject: z.string().default(""),
  body: z.string().refine((text) => text.trim() !== ""),
  body_html: z.string().optional(),
  reply_to_message_id: z.string().optional(),
  forward_attachment_ids: z.string().default(""),
  files: z.array(z.file()).default([]),
});

/** What whoever asks may open. */
interface Mailbox {
  isConnected: (ownerId: string, source: Mail["source"]) => boolean;
  mail: (c: Context<SignedInEnv>, id: string) => Mail;
  attachment: (c: Context<SignedInEnv>, id: string) => Mail["attachments"][number];
}

/** Sends what somebody wrote: where the request has an idempotency key, once for each. */
export function sendRoutes(world: World, { isConnected, mail, attachment }: Mailbox) {
  const routes = new Hono<SignedInEnv>();

  routes.post("/v1/mail/send", limitUpload(mostFormBytes), async (c) => {
    const { account, user, grants } = c.var;
    const { files: file = [], ...fields } = await c.req.parseBody({ all: true });
    // parseBody gives a single file by itself and several as a list. Wrapping and flattening makes
    // a list of either, and an empty one where no file came.
    const written = checkShape({ ...fields, files: [file].flat() }, writtenMail, "body");
    // Name and size stand for each file in what world.once gets to compare.
    const names = written.files.map(({ name, size }) => [name, size]);

    const send = async () => {
      const { to, cc, bcc, subject, source, body, body_html, reply_to_message_id } = written;
      if (!isConnected(account.id, source)) throw new Refusal(409, { code: "not_connected" });
      // Null tells sendMail that this mail answers nothing. With undefined it would look for the
      // last mail about the same subject and join that conversation.
      const answers = reply_to_message_id === undefined ? null : mail(c, reply_to_message_id);
      if (answers && answers.source !== source) throw new Refusal(409, { code: "reply_source_mismatch" });
      const forwarded = written.forward_attachment_ids.split(",").filter(Boolean);
      const attachments = [
        ...forwarded.map((id) => attachment(c, id)),
        ...(await Promise.all(written.files.map(storedFile))),
      ];
      // Forwarded files aren't part of the upload, so the limit on the form can't count them. 20
      // MiB uploaded and 6 MiB forwarded make 26 and are refused, while exactly 25 MiB passes.
      const size = attachments.reduce((sum, { bytes }) => sum + bytes.length, 0);
      if (size > mostAttachedBytes) throw new Refusal(413, { code: "attachments_too_large" });
      // Stands after the checks, so that a mail refused by them takes nothing from the user's
      // limit.
      world.limiter.take(grants ? "circleSend" : "mailSend", user.id);

      const { id } = sendMail(world, account.id, {
        to,
        cc,
        bcc,
        subject,
        source,
        text: body,
        html: body_html,
        attachments,
        answers,
      });
      world.circles.note(account.id, user.id, {
        verb: "sent",
        area: "mail",
        action: "mail.sent",
        summary: subject,
      });
      return c.json({ id }, 201);
    };
    if (!c.req.header(idempotencyHeader)) return send();
    return world.once(c, `${user.id} ${account.id}`, { ...fields, names }, send);
  });

  return routes;
}

const storedFile = async (file: File) => ({
  id: randomUUID(),
  filename: file.name,
  mime: file.type || "application/octet-stream",
  bytes: new Uint8Array(await file.arrayBuffer()),
});
