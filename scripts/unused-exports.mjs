/*
 * Reports exported names that no other file mentions, and then ends with exit code 1. It works on
 * plain text: it counts for each word how many files contain it, so a count of 1 means the
 * exporting file alone. A mention in a comment or a string counts as use.
 */
import { execFileSync } from "node:child_process";
import { existsSync, readFileSync } from "node:fs";

/** They offer more than is used: all that the runtime's module has, and channels that are kept for later. */
const wholeModules = ["desktop/preview/electron.ts", "desktop/shared/contracts/desktop-bridge.ts"];

const exported =
  /^export (?:async )?(?:const|let|function\*?|class|type|interface) (?:\{([^}]*)\}|([\w$]+))/gm;

/**
 * From { a, b: c } it takes a and c, the names that stand before a comma or the end.
 */
const namesIn = (text) =>
  [...text.matchAll(exported)].flatMap(
    ([, several, one]) => one ?? several.match(/[\w$]+(?=\s*(,|$))/g) ?? [],
  );

/**
 * Lists tracked and new files but no ignored ones; git still names tracked files that were just
 * deleted, hence existsSync.
 */
const files = execFileSync("git", ["ls-files", "-co", "--exclude-standard", "*.ts", "*.tsx", "*.mjs"])
  .toString()
  .split("\n")
  .filter((file) => file && existsSync(file))
  .map((name) => ({ name, text: readFileSync(name, "utf8") }));

const usersOf = new Map();
for (const { text } of files) {
  for (const word of new Set(text.match(/[\w$]+/g))) usersOf.set(word, (usersOf.get(word) ?? 0) + 1);
}

for (const { name, text } of files) {
  if (wholeModules.includes(name)) continue;
  for (const unused of namesIn(text).filter((word) => usersOf.get(word) === 1)) {
    console.error(`${name}: no other file uses ${unused}, so it needs no export.`);
    process.exitCode = 1;
  }
}
