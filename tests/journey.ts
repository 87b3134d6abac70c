import { AxeBuilder } from "@axe-core/playwright";
import { test as base, type Clock, type Disposable, expect, type Page } from "@playwright/test";
import { cookieClientHeader } from "~/client/api/session/presets";
import { samplePerson } from "~/service/account/sample";
import { authenticatorCode, authenticatorStep } from "~/service/auth/authenticator";
import { blockNotifications, moment, moveDate, noteGreeting } from "./browser";
import { registrationOf, startTestService, type TestService } from "./service";

interface Journey {
  /** Where the page is: the client itself, the administration or the mini app. */
  host: "localhost" | "admin.localhost" | "tg.localhost";
  /** What the browser's pages take for now. */
  movedDate: Disposable;
  /** Whether the digest of the day was seen before. */
  isGreeted: boolean;
  /** Errors of pages that nobody caught. A journey that ends with any has failed. */
  uncaughtErrors: unknown[];
  /**
   * A journey that names it moves the page's timers by hand: `clock.runFor` lets time pass, `clock.fastForward` is a
   * machine that slept.
   */
  clock: Clock;
  /** A page in another browser: another device of the same person, or somebody else's. */
  elsewhere: Page;
}

/** Tests with a service of their own. `now` is when they begin. */
export const serviceTest = base.extend<{ now: Date; service: TestService }>({
  now: [moment, { option: true }],
  service: async ({ now }, use) => {
    const service = await startTestService(now);
    await use(service);
    await service.close();
  },
});

/**
 * Journeys through the built client, at the address and time of their service. `service.controls` makes requests fail
 * or wait, drops streams and moves the service's own time; `holdAnswer` keeps one answer back until it is wanted;
 * `context.setOffline` takes the connection, and `context.newPage` opens another tab.
 */
export const test = serviceTest.extend<Journey>({
  host: ["localhost", { option: true }],
  baseURL: async ({ service, host }, use) => use(service.url.replace("localhost", host)),
  movedDate: [
    async ({ context, service }, use) => use(await moveDate(context, service.controls.now())),
    { auto: true },
  ],
  isGreeted: [true, { option: true }],
  uncaughtErrors: [
    async ({ context, isGreeted }, use) => {
      await blockNotifications(context);
      if (isGreeted) await noteGreeting(context);
      const errors: unknown[] = [];
      context.on("weberror", (error) => errors.push(error.error()));
      await use(errors);
      expect(errors).toEqual([]);
    },
    { auto: true },
  ],
  clock: async ({ context, service, movedDate }, use) => {
    await movedDate.dispose();
    await context.clock.install({ time: service.controls.now() });
    await use(context.clock);
  },
  elsewhere: async ({ browser, service }, use) => {
    const context = await browser.newContext({ baseURL: service.url });
    await moveDate(context, service.controls.now());
    await noteGreeting(context);
    await blockNotifications(context);
    await use(await context.newPage());
    await context.close();
  },
});

export const button = (page: Page, name: string | RegExp) => page.getByRole("button", { name, exact: true });

export const heading = (page: Page, name: string) => page.getByRole("heading", { name });

export const alert = (page: Page, text: string) => page.getByRole("alert").filter({ hasText: text });

export const notice = (page: Page, text: string) =>
  page.locator("[data-sonner-toast]").filter({ hasText: text });

/** Where one writes to ORVIK, and what has been said. */
export const composer = (page: Page) => page.getByRole("textbox", { name: "Ask ORVIK anything…" });
export const messages = (page: Page) => page.getByRole("log", { name: "Messages" });

/** Somebody turns to the page again, who was elsewhere. */
export const lookAgain = (page: Page) => page.evaluate(() => dispatchEvent(new Event("visibilitychange")));

/** The signed-in frame, by whose name it stands under. */
export const accountMenu = (page: Page, name: string) =>
  page.getByRole("button", { name: new RegExp(`^Account menu ${name}`) });

/** Pastes a text where the focus is. */
export const paste = (page: Page, text: string) =>
  page.evaluate((text) => {
    const clipboardData = new DataTransfer();
    clipboardData.setData("text/plain", text);
    const event = new ClipboardEvent("paste", { clipboardData, bubbles: true, cancelable: true });
    document.activeElement?.dispatchEvent(event);
  }, text);

export async function signOut(page: Page): Promise<void> {
  await page.getByRole("button", { name: /^Account menu/ }).click();
  await page.getByRole("menuitem", { name: "Sign out" }).click();
}

/** Gives the browser a session without a walk through the sign-in. Returns its access token. */
async function enter(
  page: Page,
  { url }: TestService,
  step: "login" | "register" | "mfa/verify",
  data: object,
) {
  const headers = { ...cookieClientHeader, "Idempotency-Key": crypto.randomUUID() };
  const answer = await page.request.post(`${url}/v1/auth/web/${step}`, { headers, data });
  expect(answer.ok(), await answer.text()).toBe(true);
  // Only the browser itself finds the administration's host, so its cookie is laid there.
  const cookies = await page.context().cookies(`${url}/v1/auth/web`);
  await page.context().addCookies(cookies.map((cookie) => ({ ...cookie, domain: "admin.localhost" })));
  const { access_token, challenge }: { access_token: string; challenge?: string } = await answer.json();
  return { access_token, challenge };
}

/** Anybody who lives in the service from the start: all have the same password, and some a second factor. */
export async function enterAs(page: Page, service: TestService, { email }: { email: string }) {
  const { password } = samplePerson;
  const { access_token, challenge } = await enter(page, service, "login", {
    email,
    password,
    remember: true,
  });
  if (!challenge) return access_token;
  const code = service.controls.authenticatorCode(email);
  return (await enter(page, service, "mfa/verify", { challenge, code })).access_token;
}

export const enterAsMaya = (page: Page, service: TestService) => enterAs(page, service, samplePerson);

export async function enterAsNewcomer(page: Page, service: TestService) {
  return (await enter(page, service, "register", registrationOf(service))).access_token;
}

/** Why the check may leave something for people to judge. Any other reason counts as a fault. */
const knownDoubts = new Map([
  ["shortTextContent", "a letter or digit that stands alone"],
  ["nonBmp", "a sign that is no letter, such as an arrow"],
  ["elmPartiallyObscured", "a line scrolled partly out of sight, the field below a code's digits"],
  ["elmPartiallyObscuring", "a text that reaches over the edge of what lies behind it"],
  ["controlsWithinPopup", "a list that its control names and that isn't open yet"],
  ["focusable-modal-open", "the page behind a dialog, which the focus can't reach"],
]);

/** What keeps somebody from reading or using a part of the page. */
export async function findBarriers(page: Page, part = "html"): Promise<string[]> {
  // The check judges no text on a picture, and the light of the room lies behind them all. It also takes what is
  // clipped for visible.
  const plain = await page.addStyleTag({
    content:
      "[data-slot=ambient-background] { display: none } ::before, ::after { content: none !important } .overflow-clip { overflow: hidden !important }",
  });
  // Without frames of other origins the check needs no page of its own, and nobody reads what it passed.
  const check = new AxeBuilder({ page })
    .setLegacyMode()
    .options({ resultTypes: ["violations", "incomplete"] });
  const { violations, incomplete } = await check.include(part).analyze();
  await plain.evaluate((style) => {
    style.textContent = "";
  });
  const doubts = incomplete.map(({ id, nodes }) => ({
    id: `${id}, undecided`,
    nodes: nodes.filter(({ any, all, none }) =>
      [...any, ...all, ...none].some((check) => !knownDoubts.has(check.data?.messageKey ?? check.id)),
    ),
  }));
  return [...violations, ...doubts].flatMap(({ id, nodes }) => nodes.map(({ html }) => `${id}: ${html}`));
}

/** Everybody can read and use what is on screen, and nothing sticks out of it. */
export async function expectInOrder(page: Page): Promise<void> {
  // A page that still changes while it is checked is checked again.
  await expect.poll(() => findBarriers(page)).toEqual([]);
  const overflow = await page.evaluate(() => document.documentElement.scrollWidth - innerWidth);
  expect(overflow).toBeLessThanOrEqual(0);
}

/** Turns two-factor sign-in on for the sample person, elsewhere. Returns the recovery codes. */
export async function turnOnTwoFactor({ url, samplePerson, controls }: TestService): Promise<string[]> {
  async function post(path: string, body?: object, token?: string) {
    const response = await fetch(url + path, {
      method: "POST",
      headers: {
        ...(body && { "Content-Type": "application/json" }),
        ...(token && { Authorization: `Bearer ${token}` }),
      },
      body: body && JSON.stringify(body),
    });
    expect(response.ok, path).toBe(true);
    return response.json();
  }
  const { access_token, refresh_token } = await post("/v1/auth/login", samplePerson);
  const { secret } = await post("/v1/auth/mfa/totp", undefined, access_token);
  const code = authenticatorCode(secret, authenticatorStep(controls.now()));
  const { recovery_codes } = await post("/v1/auth/mfa/totp/confirm", { code, refresh_token }, access_token);
  return recovery_codes;
}
