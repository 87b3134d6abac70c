/*
 * Gives the client's texts by key, read from one JSON file per language and namespace, with their
 * placeholders filled in.
 */
import { readFileSync } from "node:fs";
import { join } from "node:path";
import type { Language } from "~/client/base/language";
import type { TextKey } from "~/client/i18n/catalogue";

const folder = join(import.meta.dirname, "../client/i18n");

/** Reads what the client says in a language, for journeys that go through it in several. */
export function textsIn(language: Language) {
  const tables = new Map<string, Record<string, string>>();
  return (key: TextKey, values: Record<string, string> = {}): string => {
    // "chat:list.retrySend" is the entry "list.retrySend" in chat.json: the dots belong to the
    // name and aren't levels.
    const [namespace = "", name = ""] = key.split(":");
    const table =
      tables.get(namespace) ?? JSON.parse(readFileSync(join(folder, language, `${namespace}.json`), "utf8"));
    tables.set(namespace, table);
    if (table[name] === undefined) throw new Error(`There is no text ${key} in ${language}.`);
    // Anything between a placeholder's name and its braces is dropped, and a value that wasn't
    // given leaves nothing.
    return table[name].replace(/{{(\w+)[^}]*}}/g, (_: string, value: string) => values[value] ?? "");
  };
}
