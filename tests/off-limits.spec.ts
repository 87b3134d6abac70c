/*
 * Follows marks that keep senders and chats off-limits: how they spread to open pages, how several
 * are added in one go, and how one is lifted from the chat itself. `page` is Maya's, and
 * `elsewhere` belongs to Lina, who sees Maya's mail through a circle. Where a failure is wanted, a
 * route in the page answers in the service's place, for one chosen request only.
 */
import { expect } from "@playwright/test";
import { cast } from "~/service/sample/cast";
import { button, enterAs, enterAsMaya, expectInOrder, heading, test } from "./journey";

const subject = "Quote 2231, Nasser kitchen";

test("a sender marked off-limits is gone everywhere at once, and a member who reads the mail learns why", async ({
  page,
  context,
  elsewhere,
  service,
}) => {
  await enterAsMaya(page, service);
  const token = await enterAs(elsewhere, service, cast.lina);
  const circles = await elsewhere.request.get("/v1/circles", {
    headers: { Authorization: `Bearer ${token}` },
  });
  const [{ id: circle }] = await circles.json();
  // Takes the page as an argument, since Samir's rows are counted for Maya and Lina alike.
  const rowsOf = (one: typeof page) =>
    one.getByRole("list", { name: "Messages", exact: true }).getByRole("button", { name: cast.samir.name });

  await page.goto("/mail");
  await rowsOf(page).first().click();
  await expect(heading(page, subject)).toBeVisible();
  // The opened mail is named in the query, so the same query opens it in the other pages. Lina's
  // adds the circle through which she may read it.
  const { search } = new URL(page.url());
  await elsewhere.goto(`/mail${search}&circle=${circle}`);
  await expect(heading(elsewhere, subject)).toBeVisible();
  const secondTab = await context.newPage();
  await secondTab.goto(`/mail${search}`);
  await expect(heading(secondTab, subject)).toBeVisible();
  const thirdTab = await context.newPage();
  await thirdTab.goto("/feed");
  const card = thirdTab.getByText("Samir Aziz holds the oak until noon");
  await expect(card).toBeVisible();

  await button(page, "More actions").click();
  await page.getByRole("menuitem", { name: "Mark sender off-limits" }).click();
  await button(page, "Make off-limits").click();
  await expect(page.getByRole("alertdialog")).toHaveCount(0);
  // Neither tab is reloaded, so the second has to hear of the change that was made in the first.
  for (const tab of [page, secondTab]) {
    await expect(heading(tab, "Hidden because it's off-limits")).toBeVisible();
    await expect(rowsOf(tab)).toHaveCount(0);
  }
  await expect(card).toHaveCount(0);
  await expect(elsewhere.getByText("The owner keeps this off-limits")).toBeVisible();
  await expect(rowsOf(elsewhere)).toHaveCount(0);
  // Lina isn't the owner, so she gets the reason without a way to the settings.
  await expect(button(elsewhere, "Open Privacy settings")).toHaveCount(0);

  await button(page, "Open Privacy settings").click();
  // The two escapes are Unicode's invisible marks that isolate the address from the direction of
  // the text around it. They are part of the button's name, which wouldn't match without them.
  await button(page, `Remove \u2068${cast.samir.email}\u2069 from off-limits`).click();
  await button(page, "Back to chat").click();
  await expect(heading(page, subject)).toBeVisible();
  await expect(rowsOf(page)).toHaveCount(1);
  await expect(heading(elsewhere, subject)).toBeVisible();
});

test("several chats are picked by keyboard, and those that were added stay when the next one is refused", async ({
  page,
  service,
}) => {
  await enterAsMaya(page, service);
  await page.goto("/mail?settings=privacy");
  await button(page, "Add").press("Enter");
  const dialog = page.getByRole("dialog", { name: "Add to off-limits" });
  const submit = dialog.getByRole("button", { name: /^Make/ });
  // Finds a chat by search and ticks it by Tab and Space. The chat must be visible before Tab is
  // pressed, or the focus would move on through the list as it was before the search.
  const pick = async (search: string) => {
    await dialog.getByRole("searchbox").fill(search);
    const chat = dialog.getByRole("checkbox", { name: search });
    await expect(chat).toBeVisible();
    await page.keyboard.press("Tab");
    await expect(chat).toBeFocused();
    await page.keyboard.press("Space");
  };
  await pick("Huda Nasser");
  await pick("Samir Aziz");
  // Escape has to empty the search and leave the dialog open, since both ticked chats are counted
  // right after.
  await dialog.getByRole("searchbox").press("Escape");
  await expect(dialog.getByRole("checkbox", { checked: true })).toHaveCount(2);

  await dialog.getByRole("tab", { name: "Sender" }).click();
  await expect(submit).toBeDisabled();
  // The capitals are deliberate input: the address must be recognised as one already on the list
  // however it is written.
  await dialog.getByRole("textbox").fill("Salma.Daher@example.net");
  await expect(dialog.getByText("This address is off-limits already.")).toBeVisible();
  await dialog.getByRole("radio", { name: "Everyone at @example.net" }).check();
  await expect(dialog.getByText(/^\d+ emails from this domain/)).toBeVisible();
  // Back on this tab, the two chats picked earlier are what gets sent, not the domain chosen under
  // "Sender".
  await dialog.getByRole("tab", { name: "Chat" }).click();

  let asked = 0;
  await page.route("**/v1/off-limits", async (route) => {
    // The counter rises only for POST requests, because `&&` stops before it for others. The first
    // chat passes, the second is refused as if the list were full.
    const isSecond = route.request().method() === "POST" && ++asked === 2;
    if (isSecond) await route.fulfill({ status: 409, json: { code: "off_limits_full" } });
    else await route.fallback();
  });
  await submit.press("Enter");
  await expect(page.getByText("The off-limits list is full. Remove something first.")).toBeVisible();
  await submit.click();
  await expect(dialog).toHaveCount(0);
  // Two requests from the first attempt and one from the second make three. A fourth would mean
  // that the chat already added had been sent again.
  expect(asked).toBe(3);
  await expect(button(page, "Add")).toBeFocused();
  await expect(page.getByRole("button", { name: /from off-limits$/ })).toHaveCount(7);
  await expectInOrder(page);
});

test("an off-limits chat can stay in sight, and its notice lets ORVIK read it again", async ({
  page,
  service,
}) => {
  const headers = { Authorization: `Bearer ${await enterAsMaya(page, service)}` };
  // With this preference off, a marked chat stays in the list instead of vanishing. It is set
  // before the messenger is opened.
  await page.request.patch("/v1/me/preferences", { headers, data: { off_limits_hidden: false } });
  await page.goto(`/messenger?chat=${cast.rana.chatId}`);
  await button(page, "Chat menu").click();
  await page.getByRole("menuitem", { name: "Mark off-limits" }).click();
  await expect(page.getByText("You still see the chat here.")).toBeVisible();
  await button(page, "Make off-limits").click();
  const notice = page.getByRole("note");
  // The pattern includes the mark beside the name, so the count of zero at the end says that the
  // mark is gone, not the chat.
  const row = page.getByRole("button", { name: /Rana Aoun Off-limits/ });
  await expect(notice).toContainText("ORVIK doesn't read this chat");
  await expect(row).toBeVisible();
  await expect(button(page, "Ask ORVIK")).toBeDisabled();

  // `times: 1` fails only the first attempt. The second click on the same button goes through to
  // the service.
  await page.route("**/v1/off-limits/*", (route) => route.fulfill({ status: 500, json: {} }), { times: 1 });
  const allow = notice.getByRole("button", { name: "Let ORVIK read it" });
  await allow.click();
  await expect(page.getByText("Server error. Please try again later.")).toBeVisible();
  // After the failure the mark must still be shown, as the chat is in fact still off-limits.
  await expect(row).toBeVisible();
  await allow.click();
  await expect(notice).toHaveCount(0);
  await expect(row).toHaveCount(0);
});
