import { Hono } from "hono";
import { z } from "zod";
import type { SignedInEnv } from "~/service/auth/signed-in";
import { readQuery } from "~/service/core/request";
import { createSearch } from "~/service/core/search";
import type { MediaFile } from "~/service/media/routes";
import type { World } from "~/service/world";

export type Mail = {
  id: string;
  thread_id: string;
  source: "gmail" | "outlook";
  sender_name: string;
  sender_email: string;
  recipients: string;
  subject: string;
  date: string;
  unread: boolean;
  body_text: string;
  attachments: MediaFile[];
};

const searchQuery = z.strictObject({
  q: z.string().trim().min(1),
  limit: z.coerce.number().int().min(1).max(100),
  source: z.enum(["gmail", "outlook"]).optional(),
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

  return routes;
}

/** A mail as lists show it: without its body and its attachments. */
function listRecordOf({ recipients, body_text, attachments, ...mail }: Mail, snippet: string) {
  return { ...mail, snippet, attachment_count: attachments.length };
}
