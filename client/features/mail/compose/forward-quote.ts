import type { WholeMail } from "../mail-api";

type QuoteLabels = Record<"header" | "from" | "date" | "subject" | "to", string>;

type QuotedMail = Pick<
  WholeMail,
  "sender_name" | "sender_email" | "recipients" | "subject" | "body_html" | "body_text"
>;

/** A forwarded mail below what one writes oneself. The HTML in it is still as its sender wrote it. */
export function forwardQuoteHtml(mail: QuotedMail, date: string, labels: QuoteLabels): string {
  const { sender_name, sender_email, subject, recipients, body_html, body_text } = mail;
  const rule = "-".repeat(10);
  const lines = [
    `${rule} ${escapeHtml(labels.header)} ${rule}`,
    line(labels.from, sender_name ? `${sender_name} <${sender_email}>` : sender_email),
    line(labels.date, date),
    line(labels.subject, subject),
    line(labels.to, recipients),
  ];
  const body =
    body_html ||
    `<pre style="white-space:pre-wrap;font-family:inherit;unicode-bidi:plaintext">${escapeHtml(body_text)}</pre>`;
  return [
    "<p><br></p>",
    `<p>${lines.join("<br>")}</p>`,
    `<blockquote style="margin:0 0 0 .8ex;border-left:2px solid #ccc;padding-left:1ex">${body}</blockquote>`,
  ].join("");
}

/** The words run in their own direction, whichever the label has. */
const line = (label: string, words: string): string =>
  `${escapeHtml(label)}: <bdi>${escapeHtml(words)}</bdi>`;

const entities: Readonly<Record<string, string>> = { "&": "&amp;", "<": "&lt;", ">": "&gt;", '"': "&quot;" };

const escapeHtml = (text: string): string => text.replace(/[&<>"]/g, (sign) => entities[sign] ?? sign);
