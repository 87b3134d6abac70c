/*
 * Connects accounts of several providers and checks what the person reads, where the focus goes
 * and what is left behind. One page plays the providers: choose tells it how to treat an attempt,
 * and the phone, another browser page, reads codes from it or scans the picture. Most tests take
 * connections away with enter, open the dialog with begin and go on until the account shows as
 * connected. Since begin calls choose itself, a test that wants another treatment half-way has to
 * call choose again before it presses on. Waiting is driven by the page's clock, the expiry of a
 * login code by the service's.
 */
import { expect, type Page } from "@playwright/test";
import type { Manner, Provider } from "~/service/connections/providers";
import { servicePages } from "~/service/core/protocol";
import { button, enterAsMaya, expectInOrder, lookAgain, test } from "./journey";
import type { TestService } from "./service";

const dialog = (page: Page) => page.getByRole("dialog");
const connected = (page: Page, provider: Provider) => button(page, `${provider} connected`);

/** Says on the page that plays the providers how one of them treats whoever connects. */
const choose = (page: Page, provider: Provider, manner: Manner) =>
  page.request.post(servicePages.providers, { form: { provider, manner } });

/** Signs the sample person in without these accounts, on a page where each can be connected. */
async function enter(page: Page, service: TestService, missing: Provider[], address = "") {
  // Connections are removed before signing in, so the page already finds them missing. Providers
  // not named here keep the state that the sample gives them.
  for (const provider of missing) {
    service.controls.setConnection(service.samplePerson.email, provider, "absent");
  }
  await enterAsMaya(page, service);
  await page.goto(`/pages/connect.html${address}`);
}

async function begin(page: Page, provider: Provider, manner: Manner = "usual") {
  await choose(page, provider, manner);
  await button(page, `${provider} open`).click();
  // A double press, so each attempt that starts here also shows that a second click does no harm.
  await button(page, "Continue").dblclick();
}

/** What the person finds on their phone: the code that a messenger has sent, or a password of theirs. */
async function findOn(phone: Page, name: string): Promise<string> {
  // Loads the page anew for each reading, so that a code sent since the last one is found.
  await phone.goto(servicePages.providers);
  return phone.getByText(name).locator("code").innerText();
}

async function scanWith(phone: Page) {
  await phone.goto(servicePages.providers);
  await button(phone, "Scan the code").click();
}

async function askForCode(page: Page) {
  await page.getByLabel("Phone number").fill("500000101");
  await expect(page.getByLabel("Phone number")).toHaveValue("+971 50 000 0101");
  await button(page, "Send code").click();
}

test("a consent is given on the provider's page, also when that was closed half-way", async ({
  page,
  service,
}) => {
  await enter(page, service, ["google"]);
  // Listening starts before the press: a popup that opened before waitForEvent was called would be
  // missed.
  const opened = page.waitForEvent("popup");
  await begin(page, "google");
  await (await opened).close();
  await expect(dialog(page)).toContainText("Waiting for confirmation");
  await expectInOrder(page);

  const again = page.waitForEvent("popup");
  await page.getByRole("link", { name: "Continue with Google" }).click();
  const consent = await again;
  await button(consent, "Allow").click();
  await expect(consent.getByRole("heading")).toHaveText("ORVIK has access");
  await expect(dialog(page)).toBeHidden();
  await expect(connected(page, "google")).toBeVisible();
});

test("a consent that comes after four minutes, while the service was away, still counts", async ({
  page,
  service,
  clock,
}) => {
  await enter(page, service, ["google"]);
  const opened = page.waitForEvent("popup");
  await begin(page, "google");
  const consent = await opened;
  await expect(dialog(page)).toContainText("Waiting for confirmation");

  // Four calls to this path are refused with 503, and after a minute the dialog must still be
  // waiting rather than report a failure.
  service.controls.fail({ path: "/v1/connections", times: 4, how: { kind: "refuse", status: 503 } });
  await clock.runFor("01:00");
  await expect(dialog(page)).toContainText("Waiting for confirmation");
  // Each round moves the page's clock by 30 seconds and looks for half a second, until the dialog
  // gives up. After the first minute, six rounds would make four minutes: 1:00 + 6 × 0:30. The
  // short timeout lets a round that comes too soon fail quickly.
  await expect(async () => {
    await clock.runFor("00:30");
    await expect(dialog(page)).toContainText("We didn't get a confirmation. Please try again.", {
      timeout: 500,
    });
  }).toPass();

  // The consent page has outlived the dialog's waiting. Allowing it now must still connect,
  // without Try again being pressed.
  await button(consent, "Allow").click();
  await expect(consent.getByRole("heading")).toHaveText("ORVIK has access");
  await lookAgain(page);
  await clock.runFor(100);
  await expect(dialog(page)).toBeHidden();
});

/** What a provider may do, what ORVIK says of it, and the button that helps. */
const refusedStarts: [Provider, Manner, string, string][] = [
  ["google", "busy", "Could not reach the service. Check your connection and try again.", "Try again"],
  ["google", "strangePage", "That sign-in link doesn't look safe, so we didn't open it.", "Try again"],
  ["github", "closed", "This source isn't ready to connect. We'll enable it once it works.", "Close"],
  ["whatsapp", "noPicture", "This source isn't ready to connect. We'll enable it once it works.", "Close"],
  ["whatsapp", "linked", "so there is nothing to scan", "Close"],
];

test("whoever isn't let in reads why, and what helps", async ({ page, service, context }) => {
  await enter(page, service, ["google", "whatsapp"]);
  for (const [provider, manner, text, way] of refusedStarts) {
    await test.step(`${provider}: ${manner}`, async () => {
      await begin(page, provider, manner);
      await expect(dialog(page)).toContainText(text);
      // Switched back before the button is pressed, so that Try again meets a provider that works.
      // The offline part below also relies on google being left as "usual".
      await choose(page, provider, "usual");
      await button(page, way).dblclick();
      // Close ends the step here. After Try again the dialog is waiting, so it is closed by hand
      // before the next row opens its own.
      if (way === "Close") return expect(dialog(page)).toBeHidden();
      await expect(dialog(page)).toContainText("Waiting for confirmation");
      await button(page, "Close").click();
    });
  }
  // Follows from the last row: an account that is already linked has nothing to scan, and shows as
  // connected once the dialog is closed.
  await expect(connected(page, "whatsapp")).toBeVisible();

  await context.setOffline(true);
  await button(page, "google open").click();
  await button(page, "Continue").click();
  await expect(dialog(page)).toContainText("Could not reach the service.");
  await context.setOffline(false);
  await button(page, "Try again").click();
  await expect(dialog(page)).toContainText("Waiting for confirmation");
});

test("a picture is scanned, late and dropped ones are replaced", async ({
  page,
  service,
  clock,
  elsewhere: phone,
}) => {
  await enter(page, service, ["whatsapp"]);
  await begin(page, "whatsapp", "dropped");
  const picture = page.getByAltText("QR code for connecting WhatsApp");
  await expect(picture).toBeVisible();
  await page.mouse.click(5, 5);
  await scanWith(phone);
  // The page's timers run on the test clock, so the dialog reacts to the scan once that has moved.
  await clock.runFor(3_100);
  await expect(dialog(page)).toContainText("WhatsApp dropped the session");
  await choose(page, "whatsapp", "usual");
  await button(page, "Get a new code").click();
  await expect(picture).toBeVisible();

  // Nobody scans for 3 minutes 10 seconds, by which time the picture has expired. Its replacement
  // then has to work like a first one.
  await clock.runFor("03:10");
  await expect(dialog(page)).toContainText("The code expired before it was scanned.");
  await button(page, "Get a new code").click();
  await expect(picture).toBeVisible();
  await scanWith(phone);
  await clock.runFor(3_100);
  await expect(dialog(page)).toBeHidden();
  await expect(connected(page, "whatsapp")).toBeVisible();
});

/**
 * Each manner is set before a code is asked for, and the number must still stand in the field
 * after each of these answers.
 */
const refusedNumbers: [Manner, string][] = [
  ["invalidNumber", "Telegram says this number is invalid."],
  ["bannedNumber", "Telegram has blocked this number"],
  ["pause", "Telegram has paused code requests"],
  ["unconfigured", "Telegram sign-in is not configured"],
];

test("a messenger's refusals leave what was typed and say what to do", async ({
  page,
  service,
  elsewhere: phone,
}) => {
  await enter(page, service, ["telegram"]);
  await begin(page, "telegram");
  await button(page, "Send code").click();
  await expect(dialog(page)).toContainText("Enter a phone number");
  await page.getByLabel("Phone number").fill("12");
  await button(page, "Send code").click();
  await expect(dialog(page)).toContainText("Check the phone number");
  for (const [manner, text] of refusedNumbers) {
    await choose(page, "telegram", manner);
    await askForCode(page);
    await expect(dialog(page)).toContainText(text);
    await expect(page.getByLabel("Phone number")).toHaveValue("+971 50 000 0101");
  }

  await choose(page, "telegram", "password");
  await askForCode(page);
  const code = page.getByLabel("Code from Telegram");
  const password = page.getByLabel("Telegram cloud password");
  await expect(dialog(page)).toContainText(/We sent a code to .\+971 50 000 0101. in Telegram\./);
  await expect(code).toBeFocused();
  await expectInOrder(page);
  const connect = button(page, "Connect");
  // Each try gets one step further: "123" has too few digits, "00000" has five but is the wrong
  // code, and the one from the phone leads on to the password.
  await code.fill("123");
  await connect.click();
  await expect(dialog(page)).toContainText("The code is 5 digits");
  await code.fill("00000");
  await connect.click();
  await expect(dialog(page)).toContainText("That code was not accepted.");
  await code.fill(await findOn(phone, "Login code"));
  await connect.click();
  await expect(dialog(page)).toContainText("Enter your Telegram cloud password and press Connect again.");
  await expect(password).toBeFocused();
  await password.fill("wrong");
  await connect.click();
  await expect(dialog(page)).toContainText("That cloud password was not accepted.");

  // Moves the clock of the service, not that of the page. The code typed earlier runs out, so a
  // new one is sent and read from the phone, while the password is corrected in the same form.
  service.controls.advanceClock(6 * 60);
  await connect.click();
  await expect(dialog(page)).toContainText("The code has expired. Send it again.");
  await button(page, "Send the code again").click();
  await expect(dialog(page)).not.toContainText("The code has expired.");
  await password.fill(await findOn(phone, "Cloud password"));
  await code.fill(await findOn(phone, "Login code"));
  await page.keyboard.press("Enter");
  await expect(dialog(page)).toBeHidden();
  await expect(connected(page, "telegram")).toBeVisible();
});

test("an account is connected by keyboard within another screen, whose way on stays open", async ({
  page,
  service,
}) => {
  // The provider is set before the page is opened, because with ?inline=telegram the attempt
  // begins without a press and would otherwise meet an earlier setting.
  await choose(page, "telegram", "busy");
  await enter(page, service, ["telegram"], "?inline=telegram");
  await expect(page.getByRole("alert")).toHaveText(
    "Could not reach the service. Check your connection and try again.",
  );
  await expect(button(page, "Skip")).toBeVisible();

  await choose(page, "telegram", "password");
  await button(page, "Try again").press("Enter");
  await expect(page.getByLabel("Phone number")).toBeFocused();
  await expectInOrder(page);
  await page.getByRole("combobox", { name: "Country code" }).press("Enter");
  await page.getByPlaceholder("Country").pressSequentially("leb");
  await page.keyboard.press("Enter");
  await expect(page.getByLabel("Phone number")).toBeFocused();
  // Keys go to whatever has the focus, so each focus check before typing is also a precondition.
  // With Lebanon chosen, 3123456 becomes +961 3 123 456.
  await page.keyboard.type("3123456");
  await expect(page.getByLabel("Phone number")).toHaveValue("+961 3 123 456");
  await page.keyboard.press("Enter");
  await expect(page.getByLabel("Code from Telegram")).toBeFocused();
  await expect(button(page, "Connect")).toBeDisabled();
  const [login] = service.controls.logins();
  await page.keyboard.type(login?.code ?? "");
  await page.keyboard.press("Enter");
  await expect(page.getByLabel("Telegram cloud password")).toBeFocused();
  await page.keyboard.type(login?.secret ?? "");
  await page.keyboard.press("Enter");
  await expect(page.getByRole("heading")).toHaveText("Connected");
});

/** Each way in by something that nobody else may know. */
const secrets = {
  telegram: "Cloud password",
  github: "Access token",
  outlook: "App password",
} as const;

test("nothing that was entered is left behind", async ({ page, service, context, elsewhere: phone }) => {
  // Collecting starts before anything is entered and covers the console and the requests of the
  // whole context, not just of this page.
  const said: string[] = [];
  context.on("console", (message) => said.push(message.text()));
  context.on("request", (request) => said.push(request.url()));
  const entered: string[] = [];
  const enterSecret = async (label: string, provider: keyof typeof secrets) => {
    const secret = await findOn(phone, secrets[provider]);
    entered.push(secret);
    await page.getByLabel(label).fill(secret);
    // Shows that a snapshot can find a secret while it stands in the field; without this, the
    // empty result at the end would prove little.
    if (provider === "telegram") expect(await heapOf(page)).toContain(secret);
    await button(page, "Connect").click();
    await expect(connected(page, provider)).toBeVisible();
  };
  await enter(page, service, ["telegram", "outlook"]);

  await begin(page, "telegram", "password");
  await askForCode(page);
  // The code is kept apart from entered: it is looked for in messages, addresses and storage, but
  // not in the heap.
  const code = await findOn(phone, "Login code");
  await page.getByLabel("Code from Telegram").fill(code);
  await enterSecret("Telegram cloud password", "telegram");

  await begin(page, "github", "token");
  await button(page, "Connect").click();
  await expect(dialog(page)).toContainText("This field is required");
  await enterSecret("Access token", "github");

  await begin(page, "outlook", "appPassword");
  await page.getByLabel("Email address").fill("maya@haddad-saab.example");
  await enterSecret("App password", "outlook");

  // Puts what the browser keeps for the page into one string that can be searched. Caches are
  // represented by the addresses of their entries, databases by what indexedDB.databases lists,
  // which is name and version.
  const stored = await page.evaluate(async () => {
    const caches = await Promise.all(
      (await globalThis.caches.keys()).map(async (name) => (await globalThis.caches.open(name)).keys()),
    );
    const databases = await indexedDB.databases();
    return JSON.stringify([
      { ...localStorage },
      { ...sessionStorage },
      document.cookie,
      history.state,
      location.href,
      caches.flat().map(({ url }) => url),
      databases,
    ]);
  });
  for (const secret of entered) expect([...said, stored].join("\n")).not.toContain(secret);
  // The page may still be closing the form.
  await expect(async () => {
    const held = await heapOf(page);
    expect(entered.filter((secret) => held.includes(secret))).toEqual([]);
  }).toPass({ timeout: 60_000 });
  expect([...said, stored].join("\n")).not.toContain(code);
});

/** Everything that the page still holds in its memory. */
async function heapOf(page: Page): Promise<string> {
  const session = await page.context().newCDPSession(page);
  const chunks: string[] = [];
  // The listener must be there first: the snapshot arrives as events while takeHeapSnapshot is
  // running, not as its result.
  session.on("HeapProfiler.addHeapSnapshotChunk", ({ chunk }) => chunks.push(chunk));
  // Clears what nothing refers to any more, so that remains of a closed form don't count as held.
  await session.send("HeapProfiler.collectGarbage");
  await session.send("HeapProfiler.takeHeapSnapshot", { reportProgress: false });
  // Joined before searching, as a secret may be split between two chunks.
  return chunks.join("");
}
