/*
 * Pins down how typed senders are parsed, how addresses match listed senders and domains, and when
 * a chat's own record counts.
 */
import { describe, expect, test } from "vitest";
import { isChatOffLimits, isMailOffLimits } from "./entries/find";
import { parseOffLimitsSender, senderTargetOf } from "./entries/sender-input";
import { chatTarget, domainTarget, senderTarget } from "./entries/targets";
import type { OffLimitsTarget } from "./off-limits-api";

/**
 * Turns a target into an entry; the value serves as id because these tests compare kinds and
 * values only.
 */
const listed = (target: OffLimitsTarget) => ({ ...target, id: target.value, created_at: "" });

test.each([
  [" Name@Mail.Example.COM ", "name@mail.example.com"],
  ['"a@b"@example.com', '"a@b"@example.com'],
  ["@Example.com", "@example.com"],
  [" example.com", "@example.com"],
  ["a b@example.com", undefined],
  ["@a@example.com", undefined],
  ["@", undefined],
  ["name@localhost", undefined],
  ["a.b", undefined],
  ["example.c", undefined],
  ["mail-.example.com", undefined],
  ["10.0.0.1", undefined],
])("“%s” names %s", (text, name) => {
  expect(senderTargetOf(parseOffLimitsSender(text), "address")?.name).toBe(name);
});

// Domains are compared with a dot in front: ".mail.example.com" ends with ".example.com", but
// ".myexample.com" doesn't. A bare "example.com" has no "@", hence no domain to match.
describe("with an address and a domain on the list", () => {
  const entries = [senderTarget("anna@example.net"), domainTarget("example.com")].map(listed);
  test.each([
    [" Anna@Example.net", true],
    ["bert@example.net", false],
    ["bert@example.com", true],
    ["bert@mail.example.com", true],
    ["bert@myexample.com", false],
    ["example.com", false],
  ])("a mail from “%s” is off-limits: %s", (sender_email, expected) => {
    expect(isMailOffLimits(entries, { sender_email, off_limits: false })).toBe(expected);
  });
});

// Chat 8 is flagged but not listed, so it counts as off-limits only when the list is undefined.
test("what a chat's own record says counts only where there is no list", () => {
  const entries = [listed(chatTarget({ id: "7", title: "Anna", source: "telegram" }))];
  expect(isChatOffLimits(entries, { id: "7", off_limits: false })).toBe(true);
  expect(isChatOffLimits(entries, { id: "8", off_limits: true })).toBe(false);
  expect(isChatOffLimits(undefined, { id: "8", off_limits: true })).toBe(true);
});
