/*
 * Runs addresses through the intake of invite tokens and checks three things for each: what the
 * address is replaced with, which token is stored afterwards, and whether the mark for signing in
 * survives. A null in the third column means that the address is left alone.
 */
import { expect, it } from "vitest";
import {
  clearStoredCircleInvite,
  isCircleInviteAfterSignIn,
  markCircleInviteAfterSignIn,
  readStoredCircleInvite,
  takeInviteTokenFromUrl,
} from "./stored-invite";

const chat = "https://chat.orvik.example";
/**
 * Exactly the longest length accepted; the row that appends one more "t" has 129 and is refused.
 */
const long = "t".repeat(128);

it.each([
  ["a link", `${chat}/circle/join#t=new&x=1`, `${chat}/circle/join#x=1`, "new"],
  ["blanks around the longest token", `${chat}/circle/join/#t=%20${long}%20`, `${chat}/circle/join/`, long],
  ["a token that is too long", `${chat}/circle/join#t=${long}t`, `${chat}/circle/join`, undefined],
  ["two tokens", `${chat}/circle/join#t=new&t=other`, `${chat}/circle/join`, undefined],
  ["no token", `${chat}/circle/join#x=1`, null, "earlier"],
  ["another page", `${chat}/chat#t=new`, null, "earlier"],
  [
    "the administration",
    "https://admin.orvik.example/circle/join#t=new",
    "https://admin.orvik.example/circle/join",
    "earlier",
  ],
  ["the desktop's own page", "app://orvik/circle/join#t=new", null, "earlier"],
])("%s", (_, href, cleaned, token) => {
  const open = (address: string) => {
    const replaced: string[] = [];
    takeInviteTokenFromUrl({ href: address, replace: (text) => replaced.push(text) });
    return replaced;
  };
  // Each case starts with a marked earlier invite. A new token overwrites it unmarked and a
  // refused one clears it, so the mark lasts only where "earlier" does.
  open(`${chat}/circle/join#t=earlier`);
  markCircleInviteAfterSignIn();
  expect(open(href)).toEqual(cleaned === null ? [] : [cleaned]);
  expect(readStoredCircleInvite()?.token).toBe(token);
  expect(isCircleInviteAfterSignIn()).toBe(token === "earlier");
  clearStoredCircleInvite();
});
