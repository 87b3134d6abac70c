/*
 * Checks that captureLaunchParams moves Telegram's parameters from the address into the session's
 * storage and leaves the route, the query and other parameters where they were.
 */
import { expect, it } from "vitest";
import { readSessionValue, removeSessionValue } from "~/client/base/session-values";
import { captureLaunchParams, LAUNCH_STORAGE_KEY } from "./launch";

it.each([
  ["#tgWebAppData=x&tgWebAppVersion=8.0", "", "tgWebAppData=x&tgWebAppVersion=8.0"],
  [
    "#/tg/today?tgWebAppData=x&tgWebAppVersion=7.0&foo=1",
    "#/tg/today?foo=1",
    "tgWebAppData=x&tgWebAppVersion=7.0",
  ],
  ["#tgWebAppData=x&foo=1", "#foo=1", "tgWebAppData=x"],
  ["#/tg/today?tgWebAppData=x", "#/tg/today", "tgWebAppData=x"],
  // Without signed data the tab keeps what it was launched with before.
  ["#/tg/today?foo=1&tgWebAppPlatform=ios", "#/tg/today?foo=1", "tgWebAppData=earlier"],
])("takes the launch out of %s", (fragment, left, kept) => {
  removeSessionValue(LAUNCH_STORAGE_KEY);
  // An earlier launch is stored first, so that the last case can show it is kept when the new
  // fragment has no tgWebAppData.
  captureLaunchParams({ href: "https://tg.orvik.app/tg#tgWebAppData=earlier", replace: () => undefined });
  let address = "";
  captureLaunchParams({
    href: `https://tg.orvik.app/tg/needs-you?a=1${fragment}`,
    replace: (cleaned) => {
      address = cleaned;
    },
  });
  // The address is handed over without its origin, and without a "#" when nothing is left of the
  // fragment.
  expect(address).toBe(`/tg/needs-you?a=1${left}`);
  expect(readSessionValue(LAUNCH_STORAGE_KEY)).toBe(kept);
});
