import { expect, test, vi } from "vitest";
import { extractDeepLinkFromArgv, parseDeepLink } from "./deep-link";

vi.mock("electron", () => import("~/desktop/main/testing/fake-electron"));

const address = "orvik://app/auth/reset-password";

test.each([
  [`${address}?token=${"x".repeat(512)}`, "x".repeat(512)],
  ["ORVIK://app/auth/reset-password?token=a", "a"],
  [`${address}?token=a%2Bb+c&token=second#end`, "a+b c"],
])("%s opens the reset of a password", (link, token) => {
  expect(parseDeepLink(link)).toEqual({ route: "/auth/reset-password", token });
});

test.each([
  `${address}?token=${"x".repeat(513)}`,
  `${address}?token=`,
  address,
  `${address}/?token=a`,
  "orvik://APP/auth/reset-password?token=a",
  "orvik://app/auth/login?token=a",
  "https://app/auth/reset-password?token=a",
  "--flag",
])("%s is no link of ours", (link) => {
  expect(parseDeepLink(link)).toBeNull();
});

test("the first link of a command line counts", () => {
  const commandLine = ["/usr/bin/orvik", "--flag", `${address}?token=1`, `${address}?token=2`];
  expect(extractDeepLinkFromArgv(commandLine)?.token).toBe("1");
  expect(extractDeepLinkFromArgv(["/usr/bin/orvik"])).toBeNull();
});
