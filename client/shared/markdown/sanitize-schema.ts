import { defaultSchema, type Options } from "rehype-sanitize";

const codeLanguages = [
  "ts",
  "tsx",
  "js",
  "jsx",
  "json",
  "bash",
  "sh",
  "python",
  "sql",
  "css",
  "html",
  "md",
  "diff",
  "yaml",
  "go",
  "rust",
];

/** What HTML may stand in an answer: nothing that runs, loads or covers the page. Its ids belong to one message. */
export const chatSanitizeSchema = (messageId: string): Options => ({
  ...defaultSchema,
  clobberPrefix: `${messageId}-user-content-`,
  strip: ["script", "style"],
  attributes: {
    ...defaultSchema.attributes,
    a: ["href", "title"],
    code: [["className", ...codeLanguages.map((language) => `language-${language}`)]],
    input: [["type", "checkbox"], "checked", "disabled"],
  },
  protocols: {
    ...defaultSchema.protocols,
    href: ["http", "https", "mailto", "sms"],
    src: ["http", "https"],
  },
});
