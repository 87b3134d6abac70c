/*
 * Judges a mail by the first sign whose pattern turns up in its subject or text, and gives the
 * reason in the language asked for. A mail without a sign is ok and has an empty reason.
 */
import type { Mail } from "./routes";

type Verdict = "spam" | "suspicious" | "ok";
type Language = "en" | "ru" | "ar";

/** What gives a letter away, and how one says so. */
const signs: readonly { verdict: Verdict; pattern: RegExp; reason: Record<Language, string> }[] = [
  {
    verdict: "spam",
    pattern: /you have won|prize|lottery/i,
    reason: {
      en: "It promises a prize that nobody asked for.",
      ru: "Обещает приз, о котором никто не просил.",
      ar: "تَعِد بجائزة لم يطلبها أحد.",
    },
  },
  {
    verdict: "suspicious",
    pattern: /parcel|unsubscribe|you get this letter because/i,
    reason: {
      en: "It was sent to many people at once.",
      ru: "Отправлено сразу многим людям.",
      ar: "أُرسلت إلى أشخاص كثيرين دفعة واحدة.",
    },
  },
];

export function judge(
  { id, subject, date, sender_name, sender_email, source, body_text }: Mail,
  language: Language,
) {
  // The order of the signs decides: a letter that has both "prize" and "unsubscribe" in it is
  // spam, because that sign stands first.
  const sign = signs.find(({ pattern }) => pattern.test(`${subject}\n${body_text}`));
  return {
    message_id: id,
    verdict: sign?.verdict ?? "ok",
    subject,
    date,
    sender_name,
    sender_email,
    source,
    reason: sign?.reason[language] ?? "",
  };
}
