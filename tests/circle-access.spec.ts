/*
 * Checks what happens to a circle's member when the owner changes or ends her access while she is
 * using it. Two pages run side by side: Lina works in Maya's circle on one, and Maya changes the
 * access on the other. openBoth prepares the two and returns the actions of the owner, Lina's text
 * field and a list of the spaces that her writes reached. Each test changes the access at a chosen
 * moment, then looks at what Lina is shown, what is kept of her text and where it went.
 */
import { expect, type Page } from "@playwright/test";
import { say } from "~/service/chat/beats";
import { cast } from "~/service/sample/cast";
import { button, enterAs, enterAsMaya, notice, test } from "./journey";
import type { TestService } from "./service";

/** Lina writes in Maya's circle, while Maya has the page of her circle open elsewhere. */
async function openBoth(page: Page, elsewhere: Page, service: TestService) {
  const headers = { Authorization: `Bearer ${await enterAs(page, service, cast.lina)}` };
  await enterAsMaya(elsewhere, service);
  await elsewhere.goto("/chat?settings=circle");
  await expect(button(elsewhere, "Change Lina Saab's access")).toBeVisible();
  const circles = await page.request.get("/v1/circles", { headers });
  // Takes the first circle in Lina's list, so the sample data must put Maya's first. An empty list
  // would fail right here.
  const [{ id }] = await circles.json();
  await page.goto(`/chat?circle=${id}`);
  return {
    circle: id,
    field: page.getByRole("textbox"),
    async setLevel(area: string, level: string) {
      await button(elsewhere, "Change Lina Saab's access").click();
      await elsewhere.getByRole("combobox", { name: `${area}: level` }).click();
      await elsewhere.getByRole("option", { name: level }).click();
      await button(elsewhere, "Save").click();
      // Messages from earlier calls may still be on screen, so the newest one is checked.
      await expect(elsewhere.getByText("Access saved").last()).toBeVisible();
      // Waits until the dialog is gone, so that the next call can open it afresh.
      await expect(button(elsewhere, "Save")).toHaveCount(0);
    },
    // Returns right after the click, without waiting for the removal to take effect. The tests
    // wait for its signs on Lina's page.
    async remove() {
      await button(elsewhere, "Remove Lina Saab from your circle").click();
      await button(elsewhere, "Remove").click();
    },
    /** The spaces in which something that Lina wrote has arrived, or was refused. */
    reachedSpaces() {
      const writes = service.controls
        .requests()
        .filter(({ method, path }) => method === "POST" && path.startsWith("/v1/conversations"));
      // Each space is named once: three messages in the circle give just its id, and a write that
      // strayed elsewhere would add a second entry.
      return [...new Set(writes.map(({ circle }) => circle))];
    },
  };
}

test("a message that the owner's new level closes is refused with a reason, and waits where it was written", async ({
  page,
  elsewhere,
  service,
}) => {
  const { circle, field, setLevel, reachedSpaces } = await openBoth(page, elsewhere, service);
  service.controls.assistant.plan(say("The kitchen is on time."));
  await field.fill("And the kitchen?");
  await field.press("Enter");
  await expect(page.getByText("The kitchen is on time.")).toBeVisible();

  // The level is lowered while the next message is on its way.
  await page.route("**/messages", async (route) => {
    // The page sends while writing is still allowed, and the service receives the message after
    // the level is off. Changing the level before Enter would test a closed screen instead of a
    // refused request.
    if (route.request().method() === "POST") await setLevel("Chat with ORVIK", "Off");
    await route.continue();
  });
  await field.fill("And the warehouse?");
  await field.press("Enter");
  await expect(notice(page, "Not available in this circle")).toBeVisible();
  await expect(page).toHaveURL(`/feed?circle=${circle}`);
  await expect(page.getByRole("link", { name: "New chat" })).toHaveCount(0);
  // The handler would switch the level off again at the retry, so it is removed first. Waiting
  // lets a call that is still running finish.
  await page.unrouteAll({ behavior: "wait" });

  service.controls.assistant.plan(say("The warehouse waits for two drawings."));
  await setLevel("Chat with ORVIK", "Prepare");
  // Tells the page that it was looked at again, which makes it ask for the current access without
  // a reload.
  await page.evaluate(() => dispatchEvent(new Event("visibilitychange")));
  await page.getByRole("link", { name: "And the kitchen?" }).click();
  // The refused text was kept with its chat inside the circle, and can be sent from there now that
  // the level is back.
  await button(page, "Retry send").click();
  await expect(page.getByText("The warehouse waits for two drawings.")).toBeVisible();
  // Counts refused writes as well, so it also shows that the message was not sent to Lina's own
  // space in the meantime.
  expect(reachedSpaces()).toEqual([circle]);
});

test("a lower level refuses what is being written, and one that is taken away empties the open screen", async ({
  page,
  elsewhere,
  service,
}) => {
  const { circle, setLevel } = await openBoth(page, elsewhere, service);
  await page.getByRole("link", { name: "Calendar" }).click();
  await expect(page.getByText("Site visit, Warehouse 14").first()).toBeVisible();
  await button(page, "New event").click();
  await page.getByLabel("Title").fill("Grout boards");
  // The form is already open and filled when the right to create events goes. The refusal then
  // comes at Create, and the title has to stay in the field.
  await setLevel("Calendar", "View");
  await expect(page.getByText("Sends as Maya Haddad")).toHaveCount(0);
  await button(page, "Create").click();
  await expect(page.getByText("Not available in this circle", { exact: true })).toBeVisible();
  await expect(page.getByLabel("Title")).toHaveValue("Grout boards");
  await setLevel("Calendar", "Off");
  await expect(page).toHaveURL(`/feed?circle=${circle}`);
  await expect(page.getByRole("link", { name: "Calendar" })).toHaveCount(0);
});

test("what was said in a circle shows there alone, and leaves the device with the membership", async ({
  page,
  elsewhere,
  service,
}) => {
  const { field, remove } = await openBoth(page, elsewhere, service);
  service.controls.assistant.plan(say("Omar wrote: the stair is steep."));
  await field.fill("What did Omar send?");
  await field.press("Enter");
  await expect(page.getByText("the stair is steep")).toBeVisible();
  const inCircle = page.url();
  // The path without its query names the same chat but no circle, so the next visit asks for it in
  // Lina's own space.
  const ownAddress = new URL(inCircle).pathname;

  await page.goto(ownAddress);
  await expect(page.getByText("Chat not found")).toBeVisible();
  await expect(page.getByText("Omar")).toHaveCount(0);
  await page.goto(inCircle);
  await expect(page.getByText("the stair is steep")).toBeVisible();
  await remove();
  await expect(page).toHaveURL(/\/chat$/);
  // The name occurs in both the question and the answer, so the search through the whole storage
  // finds a copy of either. It is polled because clearing may end after the address has changed.
  await expect.poll(() => page.evaluate(() => JSON.stringify(localStorage))).not.toContain("Omar");
});

test("whoever is removed while writing is told, and what they go on typing goes nowhere", async ({
  page,
  elsewhere,
  service,
}) => {
  const { field, remove, reachedSpaces } = await openBoth(page, elsewhere, service);
  await field.focus();
  // Not awaited here: 64 characters at 100 ms each take over six seconds, and the removal happens
  // in that time.
  const typing = page.keyboard.type("Tell Samir that the oak may go to the hotel, and to nobody else.", {
    delay: 100,
  });
  await remove();
  await expect(page.getByText("Your access to Maya Haddad's ORVIK has ended")).toBeVisible();
  // All keys must have been pressed before Enter, or the message would be sent half typed and
  // later keys would follow it.
  await typing;
  await page.keyboard.press("Enter");
  await expect(page.getByRole("heading", { name: "Hi, Lina" })).toBeVisible();
  await expect(page).toHaveURL("/chat");
  // The locator is resolved anew, so this is the field of Lina's own chat. What she typed for the
  // circle must not have slipped into it.
  await expect(field).toHaveValue("");
  expect(reachedSpaces()).toEqual([]);
});
