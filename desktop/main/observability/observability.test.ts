import { init } from "@sentry/electron/main";
import { afterEach, expect, test, vi } from "vitest";
import { scrub } from "~/desktop/shared/scrub";

vi.mock("electron", () => import("~/desktop/main/testing/fake-electron"));
vi.mock("@sentry/electron/main", () => ({ init: vi.fn(), IPCMode: { Classic: 1 } }));

const jwt = "eyJhbGciOiJIUzI1NiJ9.eyJzdWIiOiIxIn0.c2lnbmF0dXJl";

test.each([
  ["GET /v1/me failed (Authorization: Bearer abc.def-123)", "abc.def-123"],
  ['body {"refreshToken": "r-1 \\" r-2", "user": 1}', "r-2"],
  [JSON.stringify({ body: JSON.stringify({ password: 'p" s3cret', user: 1 }) }), "s3cret"],
  [JSON.stringify([JSON.stringify([JSON.stringify({ token: 't\\" s3cret' })])]), "s3cret"],
  ["https://id.example/login?state=%7B%22token%22%3A%22s3cret%22%7D", "s3cret"],
  ["app://orvik/#/reset?token=s3cret&next=%2Ffeed", "s3cret"],
  ["https://id.example/login?to=https%3A%2F%2Fx%2F%3Ftoken%3Ds3cr%2Fet%26a%3D1", "et%26"],
  ["https://ann:hunter2@example.com/", "hunter2"],
  ["https://orvik.example/callback?code=4%2F0Ab&state=xyz", "0Ab"],
  [`unexpected ${jwt}`, "eyJ"],
  [`cut off ${jwt.slice(0, 24)}`, "eyJ"],
  ["Set-Cookie: sid=s1; Path=/; x=s2", "s2"],
  ["no account ann.lee+x@mail.example.com", "ann"],
])("%s loses its secret", (text, secret) => {
  expect(scrub({ message: [text] }).message[0]).not.toContain(secret);
});

test("what is no secret stays, in its shape", () => {
  const record = [
    "window state save failed",
    { name: "Error", message: "EACCES: /home/x", line: 7, ok: false },
  ];
  expect(scrub(record)).toEqual(record);
  for (const text of ["https://orvik.example/feed?page=2 took 30 ms", "orvik@0.1.0"]) {
    expect(scrub(text)).toBe(text);
  }
  const outer = (body: string) => JSON.stringify({ body, line: 7 });
  expect(scrub(outer('{"password":"p","line":7}'))).toBe(outer('{"password":***,"line":7}'));
  expect(scrub({ password: "p", auth: { accessToken: { value: "v", length: 9 } }, exitCode: 1 })).toEqual({
    password: "***",
    auth: { accessToken: { value: "***", length: 0 } },
    exitCode: 1,
  });
});

test("a long text without a gap is scrubbed at once", () => {
  const text = "token".repeat(40_000);
  expect(scrub(text)).toBe(text);
});

test("scrubbing survives cycles, failing properties and errors", () => {
  const cyclic: Record<string, unknown> = { token: "t" };
  cyclic.self = cyclic;
  const copy = scrub(cyclic);
  expect([copy.token, copy.self === copy]).toEqual(["***", true]);

  const failing = {
    get broken(): string {
      throw new Error("no");
    },
  };
  expect(() => scrub([failing])).not.toThrow();
  const error = scrub(new Error("refused: token=abc"));
  expect([error instanceof Error, `${error.message}${error.stack}`.includes("abc")]).toEqual([true, false]);
});

afterEach(() => {
  vi.unstubAllEnvs();
  vi.resetModules();
});

test("crash reports start only where an address for them is set", async () => {
  vi.stubEnv("ORVIK_CRASH_REPORT_DSN", "  ");
  expect((await import("./crash-reporting")).initCrashReporting()).toBe(false);
  expect(init).not.toHaveBeenCalled();

  vi.resetModules();
  vi.stubEnv("ORVIK_CRASH_REPORT_DSN", " https://key@reports.example/1 ");
  expect((await import("./crash-reporting")).initCrashReporting()).toBe(true);
  expect(init).toHaveBeenCalledWith(
    expect.objectContaining({ dsn: "https://key@reports.example/1", environment: "production" }),
  );

  vi.mocked(init).mockImplementationOnce(() => {
    throw new Error("Invalid address");
  });
  expect((await import("./crash-reporting")).initCrashReporting()).toBe(false);
});
