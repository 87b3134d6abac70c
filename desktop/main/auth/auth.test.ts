/*
 * Drives the auth channels as a page would, through a fake Electron, and looks at both the answers
 * and the session file on the disk. Before each test the key ring is reported as real and the
 * session is cleared, so a test starts signed out. The handlers and one account listener are
 * registered a single time, and the tests share one user data folder, so a test has to remove what
 * clearing the session wouldn't.
 */
import { mkdirSync, readdirSync, readFileSync, rmdirSync, statSync, writeFileSync } from "node:fs";
import { join } from "node:path";
import { app, safeStorage } from "electron";
import { beforeAll, beforeEach, expect, test, vi } from "vitest";
import { invokeFrom } from "~/desktop/main/testing/fake-electron";
import { createMainWindow } from "~/desktop/main/window/main-window";
import { onAccountLeft } from "./account-change";
import { registerAuthHandlers } from "./channels";
import { accountFromToken } from "./session-account";

// Vitest lifts this above the imports, so the modules under test get the fake's `app` and
// `safeStorage` too.
vi.mock("electron", () => import("~/desktop/main/testing/fake-electron"));
// `isEncryptionAvailable` looks at the storage backend only on Linux, so without this the backend
// set below would have no effect elsewhere.
vi.mock("~/desktop/main/system/os", async (original) => ({ ...(await original<object>()), isLinux: true }));

const sessionFile = join(app.getPath("userData"), "auth-session.enc");
const dropCaptures = vi.fn(async () => {});

/**
 * Shaped like a JWT, three parts split by dots. `accountFromToken` reads only the middle one, so
 * any text does for the header and the signature.
 */
const tokenOf = (claims: unknown) => `h.${Buffer.from(JSON.stringify(claims)).toString("base64url")}.s`;
const sessionOf = (sub: string, refreshToken = "refresh-1") => ({ token: tokenOf({ sub }), refreshToken });
const call = (channel: string, payload: unknown = {}) =>
  invokeFrom(createMainWindow().webContents, channel, payload);
const withoutEncryption = () =>
  vi.mocked(safeStorage.getSelectedStorageBackend).mockReturnValue("basic_text");

beforeAll(() => {
  registerAuthHandlers();
  onAccountLeft(dropCaptures);
});
beforeEach(async () => {
  vi.mocked(safeStorage.getSelectedStorageBackend).mockReturnValue("gnome_libsecret");
  // Clearing announces a leave, so the mock's calls are reset after it and not before.
  await call("auth:clear-session");
  dropCaptures.mockClear();
});

test("the credential is kept in one encrypted file that only the user can read", async () => {
  const session = { ...sessionOf("ada"), method: "google" };
  await call("auth:set-session", session);
  expect(await call("auth:get-session")).toEqual(session);
  expect(readFileSync(sessionFile, "utf8")).not.toContain(session.refreshToken);
  // The mask leaves out the file type and keeps the permissions: reading and writing for the
  // owner, nothing for anyone else.
  expect(statSync(sessionFile).mode & 0o777).toBe(0o600);
});

test("nothing stays of a credential that is signed out while it is stored, or was when the application died", async () => {
  // A draft left by a write that was cut off. At the end neither it nor the session file may be in
  // the folder.
  writeFileSync(`${sessionFile}.part`, "half written");
  // All four are sent without waiting for one another, so the result rests on the queue: the first
  // read comes after the sign-in and sees `ada`, the second comes after the clearing and gets
  // null.
  const [, signedIn, , signedOut] = await Promise.all([
    call("auth:set-session", sessionOf("ada")),
    call("auth:get-session"),
    call("auth:clear-session"),
    call("auth:get-session"),
  ]);
  expect([signedIn, signedOut]).toEqual([sessionOf("ada"), null]);
  expect(readdirSync(app.getPath("userData"))).toEqual([]);
});

test("a file that can't be decrypted reads as signed out and stays until the next sign-in", async () => {
  writeFileSync(sessionFile, "of another key");
  expect(await call("auth:get-session")).toBeNull();
  expect(readFileSync(sessionFile, "utf8")).toBe("of another key");
  await call("auth:set-session", sessionOf("ada"));
  expect(await call("auth:get-session")).toEqual(sessionOf("ada"));
});

test("without real encryption nothing reaches the disk, and what was there goes", async () => {
  await call("auth:set-session", sessionOf("ada", "old"));
  withoutEncryption();
  expect(await call("auth:encryption-status")).toEqual({ available: false });
  await call("auth:set-session", sessionOf("ada", "new"));
  // With `throwIfNoEntry` off, a missing file gives undefined instead of an exception.
  expect(statSync(sessionFile, { throwIfNoEntry: false })).toBeUndefined();
  expect(await call("auth:get-session")).toEqual(sessionOf("ada", "new"));

  // A key ring that opens later doesn't sign the user out.
  vi.mocked(safeStorage.getSelectedStorageBackend).mockReturnValue("gnome_libsecret");
  // The memory copy is looked at before the encryption, so the missing file doesn't matter.
  expect(await call("auth:get-session")).toEqual(sessionOf("ada", "new"));
});

test("a credential that finds no place on the disk is kept until the application quits", async () => {
  await call("auth:set-session", sessionOf("ada", "old"));
  // A folder in the draft's place makes the write fail before the old file is replaced.
  mkdirSync(`${sessionFile}.part`);
  await expect(call("auth:set-session", sessionOf("ada", "new"))).rejects.toThrow("EISDIR");
  // `writeSession` sets the memory copy before it touches the disk and drops it only after the
  // file is replaced, so the failed write leaves `new` to be read and not `old`.
  expect(await call("auth:get-session")).toEqual(sessionOf("ada", "new"));
  // Clearing the session removes files but not folders, so it would fail before the next test if
  // this one stayed.
  rmdirSync(`${sessionFile}.part`);
});

test("only a change of the account, or signing out, is a leave", async () => {
  await call("auth:set-session", sessionOf("ada"));
  // The same `sub` with another refresh token is a renewed credential, not another account.
  await call("auth:set-session", sessionOf("ada", "refresh-2"));
  expect(dropCaptures).not.toHaveBeenCalled();
  await call("auth:set-session", sessionOf("bob"));
  expect(dropCaptures).toHaveBeenCalledTimes(1);
  // This token has no payload part, so its account is null. That differs from `bob` and counts as
  // a leave.
  await call("auth:set-session", { token: "opaque", refreshToken: "r" });
  expect(dropCaptures).toHaveBeenCalledTimes(2);
  // The previous account is null by now, yet signing out announces a leave without looking at it.
  await call("auth:clear-session");
  expect(dropCaptures).toHaveBeenCalledTimes(3);
});

// The rows cover a name outside ASCII, an empty `sub`, claims that aren't an object, a token
// without dots and a payload that can't be parsed.
test.each([
  [tokenOf({ sub: "Zoë" }), "Zoë"],
  [tokenOf({ sub: "" }), null],
  [tokenOf(null), null],
  ["opaque", null],
  ["a.%%%.c", null],
])("the account of %s is %s", (token, account) => {
  expect(accountFromToken(token)).toBe(account);
});
