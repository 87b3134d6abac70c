/*
 * Follows a request for permission from the moment the assistant stops to ask until the action has
 * happened or been dropped. The helpers find a single call by a text in it and approve it in two
 * steps, and the tests build on that with several calls, mended calls, other tabs and other
 * people. What the assistant says at the end serves as proof of what was carried out. Several
 * tests keep two pages open on the same request, because a decision made in one must reach the
 * other without a reload.
 */
import { expect, type Page } from "@playwright/test";
import { cast } from "~/service/sample/cast";
import { button, composer, enterAs, enterAsMaya, expectInOrder, messages, test } from "./journey";
import type { TestService } from "./service";

const request = (page: Page) => page.getByRole("region", { name: "Your permission is needed" });
/**
 * The text must occur in one call alone. A tool's name serves better than a recipient where the
 * recipient is going to change.
 */
const call = (page: Page, text: string) => request(page).getByRole("group").filter({ hasText: text });

/** Asks for something that the assistant may not do by itself. */
async function askFor(page: Page, service: TestService, text: string) {
  // Set before anything is asked, so the scripted answers come without pauses.
  service.controls.assistant.setPace(0);
  const token = await enterAsMaya(page, service);
  await page.goto("/chat");
  await composer(page).fill(text);
  await composer(page).press("Enter");
  await expect(request(page)).toBeVisible();
  // Ready to be passed to `page.request`, for tests that ask the service directly as Maya.
  return { headers: { Authorization: `Bearer ${token}` } };
}

/**
 * The pattern takes any name that begins with "Approve", so it still matches once the button reads
 * "Approved".
 */
const approveButton = (page: Page, text: string) =>
  call(page, text).getByRole("button", { name: /^Approve/ });

/**
 * The first button merely opens a question; the decision falls in the dialog, which is looked up
 * on the whole page.
 */
async function approve(page: Page, text: string) {
  await approveButton(page, text).click();
  await page.getByRole("alertdialog").getByRole("button", { name: "Approve" }).click();
}

test("each of several calls is decided on its own, and nothing happens before the last word", async ({
  page,
  service,
}) => {
  // The size of a phone, where the first call must still be visible in full, as the ratio of 1
  // demands.
  await page.setViewportSize({ width: 390, height: 820 });
  await askFor(page, service, "Answer everybody who waits for me");
  await expect(call(page, "Nasser kitchen")).toBeInViewport({ ratio: 1 });
  await expectInOrder(page);
  await approve(page, "Nasser kitchen");
  // The dialog has closed, so the focus has to land on the decided call and not get lost.
  await expect(call(page, "Nasser kitchen").getByRole("button", { name: "Approved" })).toBeFocused();
  await approveButton(page, "Goods lift").press("Enter");
  await expect(page.getByRole("alertdialog")).toContainText("It cannot be undone.");
  // Escape decides nothing: the button is still there to approve and gets the focus back.
  await page.keyboard.press("Escape");
  await expect(approveButton(page, "Goods lift")).toBeFocused();
  await approve(page, "Goods lift");
  await expect(call(page, "Goods lift").getByRole("button", { name: "Approved" })).toBeFocused();
  // One step back from "Goods lift" lies the call that was left undecided, so a keyboard user
  // reaches it at once.
  await page.keyboard.press("Shift+Tab");
  await expect(call(page, "Huda Nasser").getByRole("button", { name: /^Decline/ })).toBeFocused();
  await page.keyboard.press("Enter");
  // Two approvals and one refusal. The message comes after the third decision, as the calls are
  // carried out together.
  await expect(messages(page)).toContainText("2 of 3 went out.");
  await expect(composer(page)).toBeFocused();
});

test("what the check before sending found is mended, and the mended call is read before it goes", async ({
  page,
  service,
}) => {
  await askFor(page, service, "Write Mrs Nasser that the grout can be darker");
  // Found by the tool's name, so it still points at the call after its recipient changes from Adel
  // to Huda, and again at the next request.
  const letter = call(page, "email_to");
  await expect(letter).toContainText(cast.adel.email);
  await expect(button(page, `Send to ${cast.huda.name}`)).toBeEnabled();
  await button(page, `Send to ${cast.huda.name}`).press("Enter");
  await expect(letter).toContainText(cast.huda.email);
  // The focus goes to the call itself and not to its Approve button, so another Enter can't send
  // what hasn't been read.
  await expect(letter).toBeFocused();
  await approve(page, cast.huda.email);
  await expect(messages(page)).toContainText("She has it in writing.");

  await composer(page).fill("Send Omar the lighting plan");
  await composer(page).press("Enter");
  // Fails the first upload. The loop then goes round twice with the same file: the first time an
  // alert appears, the second time the file's name.
  service.controls.fail({ path: "/v1/media", method: "POST", how: { kind: "refuse", status: 500 } });
  const plan = { name: "Lighting plan.pdf", mimeType: "application/pdf", buffer: Buffer.from("36 spots") };
  for (const outcome of [letter.getByRole("alert"), letter.getByText(plan.name)]) {
    // The chooser opens during the click, so waiting for it has to begin at the same time.
    const [chooser] = await Promise.all([
      page.waitForEvent("filechooser"),
      button(page, "Choose a file").click(),
    ]);
    await chooser.setFiles(plan);
    await expect(outcome).toBeVisible();
  }
  await approve(page, plan.name);
  await expect(messages(page)).toContainText("Sent. His electrician starts at seven.");
});

test("a call that changed elsewhere is read before it goes, and a decision made in another tab counts", async ({
  clock,
  context,
  page,
  service,
}) => {
  const asMaya = await askFor(page, service, "Send Elena the handover list");
  const letter = call(page, "email_to");
  // The conversation's id is in the address only after it has been created, and the next line
  // derives the service's path from it: `/chat/x` becomes `/v1/conversations/x`.
  await expect(page).toHaveURL(/\/chat\/.+/);
  const conversation = new URL(page.url()).pathname.replace("/chat", "/v1/conversations");
  const readRun = async () => (await page.request.get(`${conversation}/run`, asMaya)).json();
  const { run_id, pending_approvals } = await readRun();

  // From here on the page doesn't ask by itself what has become of the call.
  await clock.pauseAt(await page.evaluate(() => Date.now() + 1000));
  // The dialog opens on the old version of the call, before the change is made behind its back.
  await approveButton(page, "email_to").click();
  const fix = `/v1/agent/runs/${run_id}/approvals/${pending_approvals[0].tool_call_id}/fix`;
  // Sent straight to the service, as another tab would do it. This page doesn't learn of it while
  // its clock stands still.
  await page.request.post(fix, { ...asMaya, data: { finding: "2" } });
  await page.getByRole("alertdialog").getByRole("button", { name: "Approve" }).click();
  await expect(request(page).getByRole("alert")).toHaveText(
    "This approval changed meanwhile. Check it again.",
  );
  await expect(letter).not.toContainText(cast.aigul.email);
  // The new version is shown but can't be approved straight away, and the run is still waiting, so
  // the outdated approval sent nothing.
  await expect(approveButton(page, "email_to")).toBeDisabled();
  expect(await readRun()).toMatchObject({ status: "awaiting_approval" });

  // With its clock running, the page can follow what the other tab decides.
  await clock.resume();
  const tab = await context.newPage();
  await tab.goto(page.url());
  await approve(tab, "email_to");
  await expect(messages(tab)).toContainText("Elena has it.");
  await expect(messages(page)).toContainText("Elena has it.");
  await expect(request(page)).toHaveCount(0);
});

test("what a closed tab was asked is decided or stopped in one that was open before", async ({
  context,
  page,
  service,
}) => {
  // Shares the context and with it the session, so signing in on `page` is enough for both.
  const tab = await context.newPage();
  await askFor(page, service, "Send Elena the handover list");
  await tab.goto("/chat");
  const first = new URL(page.url()).pathname;
  // Starts a second conversation while the first still waits for its answer.
  await page.goto("/chat");
  await composer(page).fill("Send Omar the lighting plan");
  await composer(page).press("Enter");
  await expect(request(page)).toBeVisible();
  const second = new URL(page.url()).pathname;
  // The page that asked is gone, and both requests must still be open in the tab that remains.
  await page.close();

  // Neither has a name yet.
  await tab.locator(`a[href="${first}"]`).click();
  await approve(tab, "email_to");
  await expect(messages(tab)).toContainText("Elena has it.");
  await tab.locator(`a[href="${second}"]`).click();
  // Stopping is the other way out: the request disappears without having been approved.
  await button(tab, "Stop").last().click();
  await expect(request(tab)).toHaveCount(0);
  await expect(button(tab, "Stop")).toHaveCount(0);
});

test("what acts for a circle's owner waits for the owner, and a member can only decline it", async ({
  elsewhere,
  page,
  service,
}) => {
  service.controls.assistant.setPace(0);
  const token = await enterAs(page, service, cast.lina);
  // The circle's id isn't fixed in the test, so it is asked of the service with Lina's token.
  const circles = await page.request.get("/v1/circles", { headers: { Authorization: `Bearer ${token}` } });
  const [{ id }] = await circles.json();
  await page.goto(`/chat?circle=${id}`);
  await page.getByRole("link", { name: "Samples for Mrs Nasser" }).click();
  const waiting = page.getByRole("region", { name: "Waiting for Maya Haddad" });
  // A list of one demands exactly one button, so there is nothing with which a member could
  // approve.
  await expect(waiting.getByRole("button")).toHaveText(["Decline"]);
  await expect(page.getByText("Waiting for your decision")).toHaveCount(0);
  await expectInOrder(page);

  await enterAsMaya(elsewhere, service);
  // Just the path is taken over, and Maya opens the same conversation in her own session.
  await elsewhere.goto(new URL(page.url()).pathname);
  const wish = elsewhere.getByRole("region", { name: "Lina Saab's assistant wants to…" });
  await wish.getByRole("button", { name: /^Approve/ }).click();
  await elsewhere.getByRole("alertdialog").getByRole("button", { name: "Approve" }).click();
  // Lina's page was open all along and has to show the owner's decision without a reload.
  await expect(messages(page)).toContainText("Maya sent it.");
  await expect(waiting).toHaveCount(0);
});

test("a saved question leads to what the assistant wants to do, and there to the request", async ({
  page,
  service,
}) => {
  service.controls.assistant.setPace(0);
  await enterAsMaya(page, service);
  await page.goto("/chat");
  await button(page, "Where does the Nasser kitchen stand?").click();
  await button(page, "Say yes to Samir").click();
  // Nothing was typed or searched for: the suggested answer must bring the waiting call fully into
  // view.
  await expect(approveButton(page, cast.samir.email)).toBeInViewport({ ratio: 1 });
});

test("a mail that was sent from its card isn't asked about any longer, nor sent twice", async ({
  page,
  context,
  service,
}) => {
  service.controls.assistant.setPace(0);
  await enterAsMaya(page, service);
  await page.goto("/chat");
  await page.getByRole("link", { name: "Joinery quotes for the Nasser kitchen" }).click();
  // The request must be open before the mail is sent from the feed; otherwise there would be
  // nothing to withdraw.
  await expect(approveButton(page, "Quote 2231")).toBeVisible();

  const feed = await context.newPage();
  await feed.goto("/feed?q=oak");
  const card = feed.getByRole("article", { name: "Samir Aziz holds the oak until noon" });
  await card.getByRole("button", { name: "Send", exact: true }).click();
  await expect(card).toHaveCount(0);
  await expect(messages(page)).toContainText("Samir has your yes");
  await expect(request(page)).toHaveCount(0);
  // The chat's call and the feed's card stand for the same mail. A second entry here would mean
  // that both had sent it.
  expect(service.controls.mails(cast.samir.email)).toHaveLength(1);
});
