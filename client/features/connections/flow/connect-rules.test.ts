/*
 * Pins down the rules of connecting an account as tables of input and expected result: which
 * consent addresses may be opened, how a service answer becomes a challenge, how refusals become
 * message keys, and how typed fields become a proof. The functions are called directly, with no
 * screen or network between. The one thing the cases share is a stubbed location, which stands for
 * the page that ORVIK is served from.
 */
import { beforeAll, describe, expect, it, vi } from "vitest";
import { ApiError } from "~/client/api/errors";
import { isOwnStartUrl } from "~/client/api/outside-pages";
import { formatTypedPhone } from "../forms/phone-number";
import { parseAuthorizeAnswer } from "./challenge";
import { refusalKey, startFailureKey } from "./connect-failure";
import { codePasswordFields, connectProofOf } from "./connect-proof";
import { isTrustedConnectionConsentUrl } from "./consent-url";

// Addresses at this origin count as the service's own in the lists below. The hook runs after the
// imports were evaluated, so a module that reads location while it loads would not see this value.
beforeAll(() => vi.stubGlobal("location", new URL("https://chat.orvik.example/integrations")));

describe("a page of consent", () => {
  // One address for each way in: the first passes by the provider's host over https, the second by
  // the service's own start path, where query and fragment do not matter.
  it.each([
    "https://accounts.google.com/o/oauth2/auth?client_id=1",
    "https://chat.orvik.example/v1/connections/google/start?request=1#x",
  ])("opens at %s", (address) => {
    expect(isTrustedConnectionConsentUrl(address, "google")).toBe(true);
  });

  it.each([
    "http://accounts.google.com/o/oauth2/auth",
    "https://accounts.google.com.evil.example/o/oauth2/auth",
    "https://evil.example/accounts.google.com",
    "https://accounts.google.com@evil.example/",
    "https://accounts.google.com:x@accounts.google.com/",
    "https://evil.example\\@accounts.google.com/",
    "https://my.accounts.google.com/",
    "https://google.com/",
    "https://accounts.googIe.com/",
    "https://accounts.gооgle.com/",
    "//accounts.google.com/",
    "ht\ttps://accounts.google.com/",
    "javascript:open('https://accounts.google.com/')",
    "data:text/html,https://accounts.google.com/",
    "https://login.microsoftonline.com/",
    "http://chat.orvik.example/v1/connections/google/start",
    "https://chat.orvik.example:444/v1/connections/google/start",
    "https://ann@chat.orvik.example/v1/connections/google/start",
    "https://chat.orvik.example/v1/connections/outlook/start",
    "https://chat.orvik.example/v1/connections/google/start/x",
    "https://chat.orvik.example/v1/connections/google/start/../../../../evil",
    "https://chat.orvik.example/v1/connections/google%2Fstart",
    "https://chat.orvik.example//v1/connections/google/start",
    "",
  ])("stays closed at %s", (address) => {
    expect(isTrustedConnectionConsentUrl(address, "google")).toBe(false);
  });

  it("lies below the path of the service, where that has one", () => {
    // The third argument is the service's base address: "/start" is looked for below "/api/", so
    // the same host without that prefix is not enough.
    const begins = (address: string) => isOwnStartUrl(address, "/start", "https://orvik.example/api/");
    expect(begins("https://orvik.example/api/start")).toBe(true);
    expect(begins("https://orvik.example/start")).toBe(false);
  });
});

// U+202A and U+202C are invisible marks that set the direction of text; they must neither stay in
// the number nor spoil its grouping.
it("a number that was copied with marks of direction is read as it looks", () => {
  expect(formatTypedPhone("\u202a+971 50 000 0188\u202c", "+971")).toBe("+971 50 000 0188");
});

/**
 * The const assertion makes the fields a readonly tuple, which is why the call below puts a fresh
 * array in their place.
 */
const phoneCode = { method: "phone_code", fields: [] } as const;
const picture = "data:image/png;base64,AAAA";

// Each row holds the answer, the declared method and the challenge. Missing fields on phone_code
// still ask for the phone, while empty fields on credentials are unsupported. "connected"
// outweighs a picture that came with it. A picture must be image data, not a web address or HTML.
// For the unknown method "pigeon" the declared phone_code steps in.
it.each([
  [{ method: "credentials", fields: ["phone"] }, undefined, { kind: "phone" }],
  [{ method: "credentials", fields: ["code"] }, undefined, { kind: "code" }],
  [{ method: "credentials", fields: [] }, undefined, { kind: "unsupported" }],
  [{ method: "phone_code" }, undefined, { kind: "phone" }],
  [{ method: "phone_code", fields: ["phone", "code"] }, undefined, { kind: "phone" }],
  [{ method: "phone_code", fields: ["code"], sent_to: "+1" }, undefined, { kind: "code", sentTo: "+1" }],
  [{ method: "qr", qr: picture }, undefined, { kind: "qr", payload: picture }],
  [{ method: "qr", qr: picture, connected: true }, undefined, { kind: "linked" }],
  [{ method: "qr", qr: "https://evil.example/a.png" }, undefined, { kind: "unsupported" }],
  [{ method: "qr", qr: "data:text/html,<b>" }, undefined, { kind: "unsupported" }],
  [{ method: "oauth_redirect", authorize_url: "/start" }, undefined, { kind: "unsupported" }],
  [
    // Whoever opens it must not read another host out of it.
    { method: "oauth_redirect", authorize_url: "https://a.example\\@evil.example/" },
    undefined,
    { kind: "oauth", authorizeUrl: "https://a.example/@evil.example/" },
  ],
  [{ method: "pigeon" }, phoneCode, { kind: "phone" }],
  [null, undefined, { kind: "unsupported" }],
] as const)("the answer %j, with %j declared, asks for %j", (answer, declared, challenge) => {
  // Rows without a declared method pass undefined through the && untouched.
  expect(parseAuthorizeAnswer(answer, declared && { ...declared, fields: [] })).toEqual(challenge);
});

// Without the third argument this very answer asks for the phone, as in the table above; the stage
// alone turns it into a request for the code.
it("takes the same answer for the code once the number was sent", () => {
  expect(parseAuthorizeAnswer({ method: "phone_code" }, undefined, "after-phone")).toEqual({ kind: "code" });
});

const refusal = (status: number, detail: string) => new ApiError(status, "", { detail });

// The wording decides, so overlaps matter. The first text also says that a code is invalid, yet
// must read as a missing password; the last also says "is required", yet must read as a wait. Its
// capitals show that case is ignored.
it.each([
  [refusal(422, "A password is required: the code 1 is invalid"), "telegramPasswordNeeded"],
  [refusal(422, "The password (and thus its hash value) you entered is invalid"), "telegramPasswordInvalid"],
  [refusal(422, "The phone code entered was invalid"), "telegramCodeInvalid"],
  [refusal(422, "A WAIT OF 30 SECONDS is required"), "telegramFloodWait"],
])("%s reads as %s", (error, key) => {
  expect(refusalKey(error)).toBe(`integrations:errors.${key}`);
});

// The same sentence gave telegramCodeInvalid with status 422; with 400 the text is not consulted
// and the status picks the key.
it("leaves other refusals to their codes", () => {
  expect(refusalKey(refusal(400, "The phone code entered was invalid"))).toBe("errors:api.badRequest");
});

it.each([
  [0, true],
  [408, true],
  [429, true],
  [503, true],
  [404, false],
  [409, false],
])("a start that failed with %i may be tried again: %s", (status, mayTryAgain) => {
  // A null key is how startFailureKey marks a failure that trying again would not help, here 404
  // and 409.
  expect(startFailureKey(new ApiError(status, "", null)) !== null).toBe(mayTryAgain);
});

// An empty optional password is left out, while " x" keeps its space because nothing is trimmed. A
// lone token field takes the early return and is not wrapped in credentials.
it.each([
  [codePasswordFields, { code: "12345", password: "" }, { code: "12345" }],
  [codePasswordFields, { code: "12345", password: " x" }, { code: "12345", credentials: { password: " x" } }],
  [[{ name: "token" }], { token: "t" }, { token: "t" }],
  [
    [{ name: "email" }, { name: "app_password" }, { name: "note", required: false }],
    { email: "a@b", app_password: "p", note: "" },
    { credentials: { email: "a@b", app_password: "p" } },
  ],
])("of %j, %j goes out as %j", (fields, values, proof) => {
  // In the email row the result also has code set to undefined. toEqual treats that as absent;
  // toStrictEqual would fail.
  expect(connectProofOf(fields, values)).toEqual(proof);
});
