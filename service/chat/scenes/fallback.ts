/*
 * Answers what no scene fits. Attached files come first and make the text irrelevant; otherwise
 * the script of the message picks the language of a short answer with one suggested reply.
 */
import { type Beat, say, suggest, use } from "../beats";
import type { Stage } from "../scenes";

/**
 * The first match counts, so one Arabic letter is enough for the Arabic answer, and the last
 * pattern, which matches even an empty text, must stay last. The labels are sent back as messages
 * and have to fit the pattern in chooseScene that lists the examples.
 */
const answers = [
  {
    writes: /\p{Script=Arabic}/u,
    text: "لا أعرف هنا إلا جزءًا من حياتك. اسألني **ماذا يمكنني أن أجرّب؟** فأريك ما أعرف.",
    label: "ماذا يمكنني أن أجرّب؟",
  },
  {
    writes: /\p{Script=Cyrillic}/u,
    text: "Здесь я знаю только часть вашей жизни. Спросите **«Что ты умеешь?»**, и я покажу.",
    label: "Что ты умеешь?",
  },
  {
    writes: /(?:)/,
    text: "On this machine I know only a part of your life by heart, and this isn't in it. Ask **What can I try?** and I show you what is.",
    label: "What can I try?",
  },
];

/** What the assistant says to a message that no scene is for. */
export function fallback({ text, files }: Stage): Beat[] {
  if (files.length > 0) {
    return files.flatMap(({ filename, mime, bytes }) => {
      // Trimming keeps a final line break from counting as a line: "a\nb\n" has two. Other kinds
      // of file give no lines and are answered with their size.
      const lines = /^text\//.test(mime) ? new TextDecoder().decode(bytes).trim().split("\n") : [];
      return [
        use("google_drive_read", { file: filename }, "Done"),
        lines.length > 0
          ? say(
              `**${filename}** has ${lines.length} lines and begins like this:`,
              `\`\`\`\n${lines.slice(0, 5).join("\n")}\n\`\`\``,
            )
          : say(
              `I have **${filename}**, ${bytes.length.toLocaleString("en")} bytes. Here I can read only plain text.`,
            ),
      ];
    });
  }
  const answer = answers.find(({ writes }) => writes.test(text));
  return answer
    ? [say(answer.text), suggest({ kind: "reply", label: answer.label, text: answer.label })]
    : [];
}
