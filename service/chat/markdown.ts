import { idOf } from "~/service/core/ids";
import type { SampleFileName } from "~/service/media/sample";

type Cell = string | number;

/** Numbers are amounts. */
export function table(head: string[], ...rows: Cell[][]): string {
  const line = (cells: Cell[]) =>
    `| ${cells.map((cell) => (typeof cell === "number" ? amount(cell) : cell)).join(" | ")} |`;
  return [line(head), line(head.map(() => "---")), ...rows.map(line)].join("\n");
}

export const amount = (aed: number) =>
  aed.toLocaleString("en", { minimumFractionDigits: Number.isInteger(aed) ? 0 : 2 });

export const list = (...items: string[]) => items.map((item) => `- ${item}`).join("\n");
export const steps = (...items: string[]) => items.map((item, index) => `${index + 1}. ${item}`).join("\n");

/** A link that the client shows as a file. */
export const fileLink = (name: SampleFileName) =>
  `[${name}](https://orvik.example/v1/media/${idOf("file", name)}/download)`;

/** What a text says without its marks, its tables and its files. */
export const plainText = (markdown: string): string =>
  markdown
    .split("\n\n")
    .filter((block) => !/^[|[]/.test(block))
    .join("\n\n")
    .replaceAll("**", "");
