import { type DriveItem, textOf } from "./drive";
import { escapeMarkup } from "./office";

/** In which language code is written, by the end of its file's name. Plain text has none. */
const languages: Partial<Record<string, string | null>> = {
  css: "css",
  js: "js",
  json: "json",
  py: "python",
  sh: "bash",
  sql: "sql",
  ts: "ts",
  txt: null,
  yaml: "yaml",
};

/** What the service shows of a file: itself, by its bytes, or a text. */
export function previewOf({ name, content }: DriveItem) {
  if (!content) return { kind: "none" };
  const { html, bytes } = content;
  const size_bytes = bytes.length;
  const mime = content.mime.split(";")[0] ?? "";
  if (html !== undefined) return { kind: "html", content: html, size_bytes };
  const [media] = /^(?:image|video|audio)(?=\/)|pdf$/.exec(mime) ?? [];
  if (media) return { kind: media, size_bytes };

  const text = textOf(content);
  if (mime === "text/csv") return { kind: "html", content: tableOf(rowsOf(text)), size_bytes };
  if (mime === "text/html") return { kind: "html", content: text, size_bytes };
  if (mime === "text/markdown") return { kind: "markdown", content: text, size_bytes };
  const language = languages[name.split(".").at(-1)?.toLowerCase() ?? ""];
  if (language === undefined) return { kind: "none", size_bytes };
  return { kind: "code", content: text, size_bytes, ...(language && { language }) };
}

const rowsOf = (text: string) =>
  text
    .trim()
    .split("\n")
    .map((line) => line.split(","));

/** A table as a page, its first row as the head. */
export function tableOf([head = [], ...rows]: readonly (readonly (string | number)[])[]): string {
  const line = (cells: readonly (string | number)[], tag: "th" | "td") =>
    `<tr>${cells.map((cell) => `<${tag}>${escapeMarkup(cell.toLocaleString("en"))}</${tag}>`).join("")}</tr>`;
  const lines = [line(head, "th"), ...rows.map((row) => line(row, "td"))];
  return `<style>table { border-collapse: collapse } th, td { border-bottom: 1px solid #ddd; padding: 7px 28px 7px 0; text-align: start }</style><table>${lines.join("")}</table>`;
}

/** A letter as a page, its first line as the title. */
export const letterOf = ([title = "", ...lines]: readonly string[]): string =>
  [`<h2>${escapeMarkup(title)}</h2>`, ...lines.map((line) => `<p>${escapeMarkup(line)}</p>`)].join("");
