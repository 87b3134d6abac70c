/*
 * Fails when an English text is named nowhere in the modules below `client`. The modules are read
 * as plain source, not run: quoted words and template strings are collected as possible keys, and
 * each table key is then looked up among them. Keys in `kept` are exempt. The search is generous,
 * since any quoted word that matches a key counts as a use.
 */
import { readdirSync, readFileSync } from "node:fs";
import { expect, it } from "vitest";

/**
 * `eager` makes the tables available at once, without promises.
 */
const tables = import.meta.glob<Record<string, string>>("./en/*.json", { import: "default", eager: true });
/**
 * "./en/voice.json" becomes "voice". The order is that of `tables`, and the test below relies on
 * it to pair a table with its namespace by index.
 */
const namespaces = Object.keys(tables).map((path) => path.slice("./en/".length, -".json".length));

/** The product's owners gave these texts in every language: they stay, though no screen shows them. */
const kept = [
  "admin:cardFeedback.retry",
  "admin:scorecard.allKinds",
  "admin:scorecard.filters.range",
  "admin:scorecard.filters.span",
  "admin:scorecard.kind",
  "admin:scorecard.rates.accepted",
  "admin:scorecard.rates.dismissed",
  "admin:scorecard.rates.expired",
  "admin:scorecard.rates.undone",
  "admin:scorecard.retry",
  "admin:scorecard.week",
  "admin:template.meta",
  "calendar:empty.retry",
  "calendar:event.reminder",
  "chat:activity.reasoningTitle",
  "chat:activity.title",
  "chat:composer.voice",
  "chat:connection.unavailable",
  "chat:header.notificationsUnread",
  "chat:header.searchShortcut",
  "chat:narration.mail.attachments",
  "chat:narration.mail.draft",
  "chat:narration.mail.folders",
  "chat:narration.mail.forward",
  "chat:narration.mail.list",
  "chat:narration.mail.spam",
  "chat:narration.mail.unreadCount",
  "chat:narration.writing",
  "common:app.title",
  "common:comingSoon.feedBody",
  "common:comingSoon.feedTaskBody",
  "common:feed.taskTitle",
  "common:health.checking",
  "common:health.error",
  "common:health.ok",
  "common:nav.chat",
  "common:nav.meetings",
  "common:nav.settings",
  "common:settings.sectionTitle",
  "common:shell.favouritesGroup",
  "feed:brief.loadError",
  "feed:card.decideWithin",
  "feed:firstScan.banner.show",
  "feed:firstScan.banner.text",
  "feed:firstScan.chip",
  "feed:firstScan.clear",
  "feed:firstScan.empty",
  "feed:firstScan.filter",
  "feed:firstScan.label",
  "feed:firstScan.noMatches",
  "feed:firstScan.showAll",
  "integrations:categories.calendar",
  "integrations:categories.communication",
  "integrations:categories.mail",
  "integrations:categories.services",
  "integrations:categories.storage",
  "integrations:categories.work",
  "integrations:connect.tokenLabel",
  "integrations:unavailable.body",
  "integrations:unavailable.title",
  "mail:empty.retry",
  "mail:units.kb",
  "mail:units.mb",
  "meetings:consent.body",
  "meetings:consent.confirm",
  "meetings:consent.copied",
  "meetings:consent.copy",
  "meetings:consent.noApp",
  "meetings:consent.notice",
  "meetings:consent.start",
  "meetings:consent.title",
  "meetings:consent.titleLabel",
  "meetings:offer.calendar",
  "meetings:offer.detected",
  "meetings:offer.manual",
  "meetings:offer.notNow",
  "meetings:offer.take",
  "meetings:setup.notAllowed",
  "messenger:empty.retry",
  "onboarding:card.restartHint",
  "recap:tip.digests",
  "recap:wrapped.tip.digests",
  "settings:security.passwordHint",
  "settings:unknownSection.body",
  "storage:crumbs.root",
  "storage:empty.errorBody",
  "storage:empty.unavailableTitle",
  "storage:list.modified",
  "storage:preview.close",
  "storage:units.kb",
  "storage:units.mb",
];

it("every text of our own is used", () => {
  const isUsed = usedKeys();
  // Modules name a plural text without its ending, so `accounts.count_one` in "admin" is looked up
  // as "admin:accounts.count".
  const unused = Object.values(tables).flatMap((table, index) =>
    Object.keys(table)
      .map((key) => `${namespaces[index]}:${key.replace(/_(one|other)$/, "")}`)
      .filter((key) => !isUsed(key) && !kept.includes(key)),
  );
  // Comparing with an empty list makes a failure print the unused keys.
  expect(unused).toEqual([]);
});

/** Tells whether a module names a key, or builds it from a fixed part and what differs. */
function usedKeys(): (key: string) => boolean {
  const named = new Set<string>();
  for (const path of readdirSync("client", { recursive: true, encoding: "utf8" })) {
    // Tests are skipped, so a key that only a test names, or the list above, does not count as
    // used.
    if (!/(?<!\.test)\.tsx?$/.test(path)) continue;
    const source = readFileSync(`client/${path}`, "utf8");
    // Collects the namespaces that the module binds its short keys to. A call without a quoted
    // name, such as `useTranslation()`, stands for "common".
    const bound = Array.from(
      source.matchAll(/(?:useTranslation\(|Translate<|KeyIn<)(?:"(\w+)")?/g),
      ([, namespace = "common"]) => namespace,
    );
    // A key with a namespace is taken as it is. A short one is added under each namespace bound in
    // the module, or under all of them if it binds none, since the module may pass the key on to
    // another.
    const add = (key: string) => {
      if (key.includes(":")) named.add(key);
      else for (const namespace of bound.length ? bound : namespaces) named.add(`${namespace}:${key}`);
    };
    const words = Array.from(source.matchAll(/["`]([\w:.-]+)["`]/g), ([, word = ""]) => word);
    words.forEach(add);
    for (const [, template = ""] of source.matchAll(/`((?:[\w:.-]|\$\{[^`{}]*\})+)`/g)) {
      // Each placeholder becomes a star: `admin:scorecard.${kind}` turns into "admin:scorecard.*".
      const pattern = template.replace(/\$\{[^}]*\}/g, "*");
      // A pattern needs a fixed part up to its first dot. Without one, a lone placeholder would
      // match every key and nothing would be found unused. A template such as `${base}.title` is
      // joined to each quoted word of the module instead, so the word "empty" gives "empty.title".
      if (/^[\w:-]+\./.test(pattern)) add(pattern);
      // What comes first stands in the same module.
      else if (/^\*\.\w/.test(pattern)) for (const word of words) add(word + pattern.slice(1));
    }
  }
  // Keys with a star become regular expressions in which it stands for one or more characters,
  // dots included. "feed:card.*" thus covers "feed:card.a" and also "feed:card.a.b".
  const patterns = [...named]
    .filter((key) => key.includes("*"))
    .map((key) => key.replaceAll(".", "\\.").replaceAll("*", "[\\w.-]+"));
  // Some texts are a list below one key.
  const built = new RegExp(`^(?:${patterns.join("|")})(?:\\.\\d+)?$`);
  // Plain names need an exact match; the patterns are anchored at both ends, so a key that merely
  // contains one does not pass.
  return (key) => named.has(key) || built.test(key);
}
