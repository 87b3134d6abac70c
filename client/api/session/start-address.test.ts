/*
 * Hands the address functions a made-up page and checks what they write back to it and what they
 * keep for later. The kept values are module state that outlives a single call, so they are
 * cleared before each test. Addresses are compared as exact strings, which also catches a lost
 * neighbouring parameter or slash.
 */
import { beforeEach, expect, it } from "vitest";
import {
  clearCapturedOAuthCallback,
  clearPasswordResetState,
  parkedVerificationCode,
  parseResetLink,
  pendingResetToken,
  scrubLaunchUrl,
  takeAuthReturnFragment,
} from "./start-address";

const site = "https://chat.orvik.example";

beforeEach(() => {
  clearPasswordResetState();
  clearCapturedOAuthCallback();
});

function open(href: string) {
  const replaced: string[] = [];
  const page = { href, replace: (address: string) => replaced.push(address) };
  return { page, replaced };
}

// A value that doesn't count is still taken out of the address: two tokens cancel each other, and
// 513 characters are one more than the limit of 512.
it.each([
  ["/auth/reset-password?token=T&x=1", "/auth/reset-password?x=1", "T", null],
  ["/auth/reset-password/#token=T&x=1", "/auth/reset-password/#x=1", "T", null],
  ["/auth/reset-password?token=T#token=U", "/auth/reset-password", null, null],
  [`/auth/reset-password?token=${"t".repeat(513)}`, "/auth/reset-password", null, null],
  ["/#/auth/reset-password?token=T&x=1", "/#/auth/reset-password?x=1", "T", null],
  ["/auth/verify-email?code=123456", "/auth/verify-email", null, "123456"],
  ["/auth/verify-email?code=12345", "/auth/verify-email", null, null],
  ["/auth/verify-email#code=123456", null, null, null],
  ["/chat?token=T&code=123456", null, null, null],
])("opened at %s, the page stands at %s and keeps token %s and code %s", (start, cleaned, token, code) => {
  const { page, replaced } = open(site + start);
  scrubLaunchUrl(page);
  expect(replaced).toEqual(cleaned === null ? [] : [site + cleaned]);
  expect([pendingResetToken(), parkedVerificationCode()]).toEqual([token, code]);
});

it("keeps the fragment of a provider's return and drops credentials from the query unread", () => {
  const { page, replaced } = open(`${site}/auth/social/?access_token=stolen&x=1#code=C&provider=google`);
  expect(takeAuthReturnFragment(page)).toBe("code=C&provider=google");
  expect(replaced).toEqual(["/auth/social/?x=1"]);
  // This page has no fragment, so the answer comes from memory.
  expect(takeAuthReturnFragment(open(`${site}/auth/social`).page)).toBe("code=C&provider=google");
});

it.each([
  [" abc ", "abc"],
  ["https://chat.orvik.example/auth/reset-password#token=F", "F"],
  ["orvik://app/auth/reset-password?token=Q", "Q"],
  ["https://chat.orvik.example/auth/reset-password", null],
  ["https://", null],
  ["  ", null],
])("reads the pasted text %j as the token %j", (text, token) => {
  expect(parseResetLink(text)).toBe(token);
});
