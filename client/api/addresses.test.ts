/*
 * Checks the way of a request's address: identifiers and parameters are written into a path, the
 * path is resolved to a host, and the resolved path decides which circle the request names. The
 * cases share the page address and the open circle installed before them, so expectations such as
 * "cm_1" depend on that setup.
 */
import { beforeAll, describe, expect, it, vi } from "vitest";
import { z } from "zod";
import { resolveCircleHeader, setActiveCircleProvider } from "./circle-header";
import { defineQuery } from "./endpoint";
import { apiPath, withParameters } from "./path";
import { resolveApiAddress } from "./transport";

beforeAll(() => {
  vi.stubGlobal("location", new URL("https://chat.orvik.example/feed"));
  setActiveCircleProvider(() => "cm_1");
});

describe("an identifier stays one segment of the path", () => {
  // In the third case the percent sign itself is encoded. Left as it was, "%2e%2e" would count as
  // ".." when the URL is parsed, and the segment before it would vanish.
  it.each([
    ["../me", "/v1/mail/..%2Fme/read"],
    ["a?b#c", "/v1/mail/a%3Fb%23c/read"],
    ["%2e%2e", "/v1/mail/%252e%252e/read"],
    ["ящик", "/v1/mail/%D1%8F%D1%89%D0%B8%D0%BA/read"],
  ])("%s", (id, path) => {
    expect(new URL(apiPath`/v1/mail/${id}/read`, "https://api.example").pathname).toBe(path);
  });

  // Encoding can't help here: dots stay as they are, and an empty identifier leaves no segment.
  it.each(["", ".", ".."])("and %j is refused where it is asked for", async (id) => {
    const mail = defineQuery({ path: (mailId: string) => apiPath`/v1/mail/${mailId}`, answer: z.unknown() });
    // `inputKey` catches the failure and answers with a "refused" key, so asking for the key
    // doesn't throw; the fetch rejects instead.
    expect(() => mail.queryKey(id)).not.toThrow();
    await expect(mail.fetch(id)).rejects.toMatchObject({ status: 404 });
  });
});

it("leaves out absent parameters and writes null as text", () => {
  expect(withParameters("/v1/x", { kind: "domain", value: null, page: undefined })).toBe(
    "/v1/x?kind=domain&value=null",
  );
  expect(withParameters("/v1/x", { page: undefined })).toBe("/v1/x");
});

// URL parsing reads a backslash like a slash in web addresses, and takes what stands before "@"
// for a user name, so these lead to other hosts.
it.each([
  "//evil.example/v1/me",
  "https://evil.example",
  "/\\evil.example",
  "https://chat.orvik.example@evil.example",
  "data:,x",
])("refuses to call %s", (address) => {
  expect(() => resolveApiAddress(address)).toThrow(expect.objectContaining({ code: "address_refused" }));
});

// Glued to the origin as text, the first two would change the host, as in
// "chat.orvik.example.evil.example".
it.each(["@evil.example/x", ".evil.example", "/v1/me", "https://chat.orvik.example/v1/me"])(
  "calls %s at the API and nowhere else",
  (address) => {
    expect(resolveApiAddress(address).host).toBe("chat.orvik.example");
  },
);

// Only whole segments of the resolved path count: "/v1/meetings" isn't below "/v1/me", a query is
// ignored, and "/v1/mail/../me" becomes "/v1/me".
it.each([
  ["/v1/mail/search?q=/v1/me", {}, "cm_1"],
  ["/v1/meetings", {}, "cm_1"],
  ["/v1/me?x=1", {}, null],
  ["/v1/me/exports", {}, null],
  ["/v1/mail/../me", {}, null],
  ["/local/mail", {}, null],
  ["/v1/mail", { isPublic: true }, null],
  ["/v1/mail", { scope: "own" }, null],
  ["/v1/mail", { scope: { membershipId: "cm_2" } }, "cm_2"],
] as const)("a call of %s with %j acts in the circle %s", (path, options, circle) => {
  expect(resolveCircleHeader(path, options)).toBe(circle);
});
