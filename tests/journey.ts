import { AxeBuilder } from "@axe-core/playwright";
import { test as base, type Clock, type Disposable, expect, type Page } from "@playwright/test";
import { cookieClientHeader } from "~/client/api/session/presets";
import { authenticatorCode, authenticatorStep } from "~/service/auth/authenticator";
import { moment, moveDate } from "./browser";
import { registrationOf, startTestService, type TestService } from "./service";

interface Journey {
  /** When the journey begins, for page and service alike. */
  now: Date;
  /** The service of this journey alone; its address is the page's. */
  service: TestService;
  /** What the browser's pages take for now. */
  movedDate: Disposable;
  /**
   * A journey that names it moves the page's timers by hand: `clock.runFor` lets time pass, `clock.fastForward` is a
   * machine that slept.
   */
  clock: Clock;
}

/** Journeys through the built client. */
export const test = base.extend<Journey>({
  now: [moment, { option: true }],
  service: async ({ now }, use) => {
    const service = await startTestService(now);
    await use(service);
    await service.close();
  },
  baseURL: async ({ service }, use) => use(service.url),
  movedDate: [
    async ({ context, service }, use) => use(await moveDate(context, service.controls.now())),
    { auto: true },
  ],
  clock: async ({ context, service, movedDate }, use) => {
    await movedDate.dispose();
    await context.clock.install({ time: service.controls.now() });
    await use(context.clock);
  },
});

export const button = (page: Page, name: string | RegExp) => page.getByRole("button", { name, exact: true });

/** The signed-in frame, by whose name it stands under. */
export const accountMenu = (page: Page, name: string) =>
  page.getByRole("button", { name: new RegExp(`^Account menu ${name}`) });

export async function signOut(page: Page): Promise<void> {
  await page.getByRole("button", { name: /^Account menu/ }).click();
  await page.getByRole("menuitem", { name: "Sign out" }).click();
}

/** Gives the browser a session without a walk through the sign-in. Returns its access token. */
async function enter(page: Page, path: "login" | "register", data: object): Promise<string> {
  const headers = { ...cookieClientHeader, "Idempotency-Key": crypto.randomUUID() };
  const answer = await page.request.post(`/v1/auth/web/${path}`, { headers, data });
  expect(answer.ok(), await answer.text()).toBe(true);
  return (await answer.json()).access_token;
}

export const enterAs = (page: Page, person: { email: string; password: string }) =>
  enter(page, "login", { ...person, remember: true });

export const enterAsMaya = (page: Page, { samplePerson }: TestService) => enterAs(page, samplePerson);

export const enterAsNewcomer = (page: Page, service: TestService) =>
  enter(page, "register", registrationOf(service));

/** Why the check may leave something for people to judge. Any other reason counts as a fault. */
const knownDoubts = new Map([
  ["shortTextContent", "a letter or digit that stands alone"],
  ["elmPartiallyObscured", "a line scrolled partly out of sight, the field below a code's digits"],
  ["elmPartiallyObscuring", "a text that reaches over the edge of what lies behind it"],
  ["controlsWithinPopup", "a list that its control names and that isn't open yet"],
  ["focusable-modal-open", "the page behind a dialog, which the focus can't reach"],
]);

/** What keeps somebody from reading or using a part of the page. */
export async function findBarriers(page: Page, part = "html"): Promise<string[]> {
  // The check judges no text on a picture, and the light of the room lies behind them all.
  const plain = await page.addStyleTag({
    content:
      "[data-slot=ambient-background] { display: none } ::before, ::after { content: none !important }",
  });
  const { violations, incomplete } = await new AxeBuilder({ page }).include(part).analyze();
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
  expect(await findBarriers(page)).toEqual([]);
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
