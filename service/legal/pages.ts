/*
 * Serves the terms and the privacy policy as two HTML pages. Both routes hand their table of texts
 * to one function, which picks the language from the query and sets title and paragraphs into the
 * common page. The texts are constants, so a request changes nothing.
 */
import { type Context, Hono } from "hono";
import { html } from "hono/html";
import { type Language, languages } from "~/service/account/accounts";
import { page } from "~/service/core/page";

/**
 * Plain text: the html template escapes it, so a tag written in a paragraph would be shown instead
 * of taking effect.
 */
type Text = { title: string; paragraphs: string[] };

/**
 * Being a Record over Language, the table fails to compile as soon as that type gains a language
 * without a text here.
 */
const terms: Record<Language, Text> = {
  en: {
    title: "Terms of Service",
    paragraphs: [
      "In effect from 29 October 2026.",
      "This is ORVIK on your own machine. It comes as it is, for trying out and for development, and costs nothing.",
      "You decide what the assistant may do. It asks before it sends or changes anything on your behalf.",
    ],
  },
  ru: {
    title: "Пользовательское соглашение",
    paragraphs: [
      "Действует с 29 октября 2026 года.",
      "Это ORVIK на вашем собственном компьютере. Он предоставляется как есть, для знакомства и разработки, и бесплатен.",
      "Вы решаете, что можно ассистенту. Прежде чем отправить или изменить что-либо от вашего имени, он спросит.",
    ],
  },
  ar: {
    title: "شروط الخدمة",
    paragraphs: [
      "سارية منذ 29 أكتوبر 2026.",
      "هذا ORVIK على جهازك الخاص. يُقدَّم كما هو، للتجربة والتطوير، ومن دون مقابل.",
      "أنت تقرر ما يُسمح للمساعد بفعله. فهو يسألك قبل أن يرسل أو يغيّر أي شيء نيابةً عنك.",
    ],
  },
};

const privacy: Record<Language, Text> = {
  en: {
    title: "Privacy Policy",
    paragraphs: [
      "What you enter stays in this machine's memory. It is gone as soon as the local service stops.",
      "Mails are shown on a page of the service instead of being sent. Only notifications leave this machine, encrypted, through the push service of your browser's maker.",
    ],
  },
  ru: {
    title: "Политика конфиденциальности",
    paragraphs: [
      "Всё, что вы вводите, остаётся в памяти этого компьютера и исчезает, как только локальный сервис остановлен.",
      "Письма не отправляются, а показываются на странице сервиса. Компьютер покидают только уведомления — в зашифрованном виде, через push-сервис производителя вашего браузера.",
    ],
  },
  ar: {
    title: "سياسة الخصوصية",
    paragraphs: [
      "ما تدخله يبقى في ذاكرة هذا الجهاز، ويزول بمجرد توقف الخدمة المحلية.",
      "لا تُرسَل رسائل البريد، بل تُعرض على صفحة من صفحات الخدمة. ولا يغادر هذا الجهاز إلا الإشعارات، مشفّرةً، عبر خدمة الإشعارات لدى صانع متصفحك.",
    ],
  },
};

/**
 * The routes carry their whole path, so a prefix at mounting would come in front of "/legal".
 */
export function legalPages() {
  return new Hono()
    .get("/legal/terms", (c) => answerText(c, terms))
    .get("/legal/privacy", (c) => answerText(c, privacy));
}

function answerText(c: Context, texts: Record<Language, Text>) {
  // The query is looked up among the known languages and never used as a key itself. So "ru" gives
  // Russian, while "de", an empty value or a missing one gives English.
  const language = languages.find((known) => known === c.req.query("lang")) ?? "en";
  // Nested html templates count as escaped already, so the outer one takes the array of paragraphs
  // over as markup. Plain strings in their place would show their tags.
  const { title, paragraphs } = texts[language];
  return c.html(
    page(`${title} · ORVIK`, html`<h1>${title}</h1>${paragraphs.map((text) => html`<p>${text}</p>`)}`, {
      language,
    }),
  );
}
