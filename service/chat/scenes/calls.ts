/*
 * Builds the write calls for mails and chat messages that scenes hand to ask. What is to be sent
 * stands in args, and change reads it from its own third parameter instead of the closure, so both
 * sides must use the same key names.
 */
import { sendMail } from "~/service/mail/send";
import { sendMessage } from "~/service/messenger/send";
import type { Person } from "~/service/sample/cast";
import type { AskedCall } from "../beats";

/** What the assistant asks about, ready to be carried out. */

type MailCall = Pick<AskedCall, "source" | "findings"> & {
  tool?: "gmail_send" | "gmail_reply" | "outlook_send" | "outlook_reply";
  to: Person;
  subject: string;
  text: string;
  args?: AskedCall["args"];
};

/**
 * The caller's args come last, so they can add attachments or replace one of the three mail keys.
 */
export const mailTo = ({ tool = "gmail_send", to, subject, text, args, ...more }: MailCall): AskedCall => ({
  ...more,
  tool,
  effect: "write",
  summary: `Mail to ${to.name}: ${subject}`,
  args: { email_to: to.email, email_subject: subject, email_body: text, ...args },
  result: "Sent",
  // A list of attachments becomes one text joined by commas, and a file goes along when its name
  // occurs in it. Without attachments that text is "undefined", which contains no name with a dot.
  change: (world, { account }, { email_to, email_subject, email_body, attachments }) =>
    sendMail(world, account.id, {
      to: String(email_to),
      subject: String(email_subject),
      text: String(email_body),
      attachments: world.media
        .all(account.id)
        .filter(({ filename }) => String(attachments).includes(filename)),
    }),
});

type MessageCall = Pick<AskedCall, "source" | "findings"> & {
  tool: "whatsapp_send_message" | "telegram_send";
  chat: string;
  text: string;
};

export const messageTo = ({ tool, chat, text, ...more }: MessageCall): AskedCall => ({
  ...more,
  tool,
  effect: "write",
  summary: `Message to ${chat}`,
  args: { chat_name: chat, text },
  result: "Sent",
  // The tool isn't passed on: the chat is found by its name, whichever messenger was asked for.
  change: (world, { account }, args) =>
    sendMessage(world, account.id, String(args.chat_name), String(args.text)),
});
