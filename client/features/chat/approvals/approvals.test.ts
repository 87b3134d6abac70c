/*
 * Checks the rules behind the approval cards as plain functions, without drawing anything. Two
 * small builders supply a call and a circle access with defaults, and the cases override what they
 * are about. The chat texts have to be loaded before the first test, because tool names are
 * compared with their wording.
 */
import { beforeAll, expect, test } from "vitest";
import { i18n, loadTexts } from "~/client/i18n/i18n";
import type { Translate } from "~/client/i18n/use-translation";
import type { CircleAccess } from "~/client/shared/circle/access";
import { presetGrants } from "~/client/shared/circle/levels";
import type { PendingApproval } from "../chat-records";
import { orderArguments } from "./arguments";
import { isOwnersCall } from "./owners-calls";
import { changesData, toolActionLabel, untrustedNoteKey } from "./rules";

beforeAll(() => loadTexts(["chat"]));
const t: Translate<"chat"> = (key, values) => i18n.t(key, { ns: "chat", ...values });
const call = (more: Partial<PendingApproval> = {}): PendingApproval => ({
  toolCallId: "1",
  toolName: "gmail_send",
  args: {},
  effectClass: "",
  summary: "",
  ...more,
});
/**
 * Later keys win in the spread, so the given levels replace those of the custom preset and the
 * others stay.
 */
const circle = (levels: object): CircleAccess => ({
  kind: "circle",
  known: true,
  ownerName: "Omar",
  levels: { ...presetGrants("custom"), ...levels },
});

// The third row passes because the effect is trimmed and lowercased before it is looked up.
test.each([
  ["", true],
  ["write", true],
  [" Read_Only ", false],
  ["write_private", false],
])("the effect %j changes data outside: %s", (effectClass, changes) => {
  expect(changesData(call({ effectClass }))).toBe(changes);
});

// The first row is refused and still not the owner's, since the own space is ruled out before a
// refusal counts. The last has the same levels as the second, so the refusal alone makes the
// difference.
test.each([
  ["the user's own space", { kind: "own" } as const, true, false],
  ["a member who may send for the owner", circle({ chat: "send", mail: "send" }), false, false],
  ["one who may only prepare", circle({ chat: "send", mail: "prepare" }), false, true],
  ["one who was refused", circle({ chat: "send", mail: "send" }), true, true],
])("in %s the owner decides: %#", (_, access, isRefused, isOwners) => {
  expect(isOwnersCall(access, call({ reason: "circle" }), isRefused)).toBe(isOwners);
});

test("arguments begin with those that say whom the call is aimed at", () => {
  // The null under chat_name is dropped, as that is a leading name. ccList contains the word cc
  // and attachmentUrls the plural of url, so both rank 4 and keep their order; note has no such
  // word and ranks 5.
  const args = {
    note: "n",
    chat_name: null,
    ccList: ["a"],
    attachmentUrls: "u",
    email_body: "b",
    email_to: "t",
  };
  expect(orderArguments(args).map(([name]) => name)).toEqual([
    "email_to",
    "email_body",
    "ccList",
    "attachmentUrls",
    "note",
  ]);
});

// Every plain object inherits a constructor, so that row shows that the lookup sees only the
// table's own entries.
test.each([
  ["gmail_send", "Send email (Gmail)"],
  ["fetchURL", "Fetch url"],
  ["github_create_issue", "Github create issue"],
  ["constructor", "Constructor"],
  ["pay\u202Eyap", "Pay[U+202E]yap"],
  ["", "Unknown action"],
])("%j is named %s", (toolName, name) => {
  expect(toolActionLabel(toolName, t).name).toBe(name);
});

test.each([
  ["gmail_read", "mail"],
  ["notion_search", "service"],
  ["uae_ride", "other"],
  [undefined, "other"],
])("what follows %s comes from %s", (source, channel) => {
  expect(untrustedNoteKey(source)).toBe(`approval.untrusted.${channel}`);
});
