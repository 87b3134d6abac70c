import { readdirSync, readFileSync } from "node:fs";
import { expect, it } from "vitest";

const tables = import.meta.glob<Record<string, string>>("./en/*.json", { import: "default", eager: true });
const namespaces = Object.keys(tables).map((path) => path.slice("./en/".length, -".json".length));

/** The product's owners want these kept in every language, though no screen shows them. */
const kept = [
  "admin:scorecard.allKinds",
  "admin:scorecard.filters.range",
  "admin:scorecard.filters.span",
  "admin:scorecard.kind",
  "admin:scorecard.rates.accepted",
  "admin:scorecard.rates.dismissed",
  "admin:scorecard.rates.expired",
  "admin:scorecard.rates.undone",
  "admin:scorecard.week",
  "storage:crumbs.root",
  "storage:empty.errorBody",
  "storage:empty.unavailableTitle",
  "storage:list.modified",
  "storage:preview.close",
];

it("every text is used", () => {
  const isUsed = usedKeys();
  const unused = Object.values(tables).flatMap((table, index) =>
    Object.keys(table)
      .map((key) => `${namespaces[index]}:${key.replace(/_(one|other)$/, "")}`)
      .filter((key) => !isUsed(key)),
  );
  expect([...new Set(unused)].sort()).toEqual(kept);
});

/** Tells whether a module names a key, or builds it from a fixed part and what differs. */
function usedKeys(): (key: string) => boolean {
  const named = new Set<string>();
  for (const path of readdirSync("client", { recursive: true, encoding: "utf8" })) {
    if (!/(?<!\.test)\.tsx?$/.test(path)) continue;
    const source = readFileSync(`client/${path}`, "utf8");
    const bound = Array.from(
      source.matchAll(/(?:useTranslation\(|Translate<|KeyIn<)(?:"(\w+)")?/g),
      ([, namespace = "common"]) => namespace,
    );
    const add = (key: string) => {
      if (key.includes(":")) named.add(key);
      else for (const namespace of bound.length ? bound : namespaces) named.add(`${namespace}:${key}`);
    };
    const words = Array.from(source.matchAll(/["`]([\w:.-]+)["`]/g), ([, word = ""]) => word);
    words.forEach(add);
    for (const [, template = ""] of source.matchAll(/`((?:[\w:.-]|\$\{[^`{}]*\})+)`/g)) {
      const pattern = template.replace(/\$\{[^}]*\}/g, "*");
      if (/^[\w:-]+\./.test(pattern)) add(pattern);
      // What comes first stands in the same module.
      else if (/^\*\.\w/.test(pattern)) for (const word of words) add(word + pattern.slice(1));
    }
  }
  const patterns = [...named]
    .filter((key) => key.includes("*"))
    .map((key) => key.replaceAll(".", "\\.").replaceAll("*", "[\\w.-]+"));
  // Some texts are a list below one key.
  const built = new RegExp(`^(?:${patterns.join("|")})(?:\\.\\d+)?$`);
  return (key) => named.has(key) || built.test(key);
}
