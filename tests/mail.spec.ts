/*
 * Drives the mail page in a browser: reading by keyboard, showing the HTML of strangers in a
 * frame, narrowing the list, putting mails off and waiting for replies. Everybody is signed in
 * before each test, but the tests open the page themselves. A test that needs a mail of its own
 * hands it to the service first, so that it is there when the page loads. Where time matters, the
 * service's clock is moved by hand, and for the snoozed mail the browser's as well.
 */
import { expect } from "@playwright/test";
import { cast } from "~/service/sample/cast";
import { button, enterAsMaya, expectInOrder, test } from "./journey";

test.beforeEach(({ page, service }) => enterAsMaya(page, service));

test("mail is read by keyboard, and what is open keeps its line among the unread ones", async ({ page }) => {
  await page.goto("/mail");
  const list = page.getByRole("list", { name: "Messages", exact: true });
  const subject = page.getByRole("article").getByRole("heading", { level: 2 });
  const rows = list.getByRole("listitem");
  const row = (place: number) => rows.nth(place).getByRole("button");
  await button(page, "Unread").click();
  await expect(rows).toHaveCount(2);
  await list.focus();
  await page.keyboard.press("Enter");
  await expect(subject).toHaveText("Re: Tiles for the Nasser kitchen");
  await expect(button(page, "Mark as unread")).toBeVisible();
  // The open mail has been read by now, yet its row stays among the unread ones as long as it is
  // open, so 2 rows remain 2.
  await expect(rows).toHaveCount(2);
  await expectInOrder(page);

  await page.keyboard.press("ArrowDown");
  await page.keyboard.press("Enter");
  await expect(subject).toHaveText("Re: Handover list, two questions left");
  // Opening the next mail lets go of the first, which is read and no longer open; only the row of
  // the one now open is left.
  await expect(rows).toHaveCount(1);
  // A second press takes the filter off, which brings back the rows that the places below count
  // on.
  await button(page, "Unread").click();
  await row(2).focus();
  // Places count from zero: from 2 the focus goes to 3, to 4 and back to 3, where Enter opens the
  // mail. Escape then has to return the focus to row 3.
  for (const key of ["ArrowDown", "ArrowDown", "ArrowUp", "Enter"]) await page.keyboard.press(key);
  await expect(subject).toHaveText("Permit 88-1204, Warehouse 14");
  await page.keyboard.press("Escape");
  await expect(page.getByText("Pick a message on the left.")).toBeVisible();
  await expect(row(3)).toBeFocused();

  await button(page, "Outlook").click();
  const search = page.getByRole("searchbox", { name: "Search mail" });
  await search.fill("smoked oak");
  await expect(rows.first()).toContainText("Teak & Co.");
  // The search term stays while the filter changes, so the same words give another first hit.
  await button(page, "All").click();
  await expect(rows.first()).toContainText("Samir Aziz");

  await row(0).click();
  await button(page, "Mark as unread").click();
  await search.press("Escape");
  await expect(search).toHaveValue("");
  // The address follows the field a moment later, and a reload reads the address.
  await expect(page).not.toHaveURL(/q=/);
  await page.reload();
  // The open mail is still there after the reload, though the search has gone from the address.
  await expect(subject).toHaveText("Re: Quote 2231, Nasser kitchen");
  // The first Escape emptied the field; pressed in a field that is already empty, it closes the
  // mail.
  await search.press("Escape");
  await expect(subject).toHaveCount(0);
  await button(page, "Unread").click();
  // The mail was marked as unread while open, and showing it again after the reload must not have
  // marked it as read.
  await expect(rows.filter({ hasText: "Quote 2231" })).toHaveCount(1);
});

test("a stranger's page stays within its sheet, and its keys and links don't take the mail's place", async ({
  page,
  service,
}) => {
  // Each piece tries another way out of the frame: scripts, a refresh, a prefetch, links with a
  // target of their own, layers over everything. An input named getAttribute hides that method of
  // its form, and images named URL or documentElement hide those properties of the document, so
  // code that walks through this mail can't rely on them. The forms nested within math may turn
  // into a different tree when they are written out and parsed again.
  service.controls.receiveMail(service.samplePerson.email, {
    from: cast.sahl,
    subject: "Look here",
    text: "",
    html: `
      <base href="https://stranger.example/">
      <meta http-equiv="refresh" content="0; url=https://stranger.example/refreshed">
      <link rel="prefetch" href="/fetched-ahead">
      <script>parent.document.title = "taken"</script>
      <img src="data:image/png;base64,x" onerror="parent.document.title = 'taken'">
      <iframe src="/chat"></iframe>
      <form action="/v1/me" media="print"><button>Send</button><input name="getAttribute"></form>
      <img name="URL"><img name="documentElement"><img name="querySelectorAll">
      <form><math><mtext></form><form><mglyph><style></math><div><template shadowrootmode="open">
        <a href="/chat" target="_self">Hidden in a style</a>
      </template></div></style></mglyph></form></mtext></math></form>
      <div style="position: fixed; inset: -500px; background: red; pointer-events: none">Over everything</div>
      <p style="height: 100vh">As high as its window</p>
      <p style="background: url('https://stranger.example/ground.png' referrer-policy(unsafe-url))">A ground</p>
      <p><a href="javascript:parent.document.title = 'taken'">Run</a> <a href="/chat" target="_self">Chat</a>
      <svg height="20"><a href="/chat"><set attributeName="target" to="_self"/><text y="15">Drawn</text></a></svg></p>
      <p><a href="#end">Read on</a></p>
      <p id="end" style="margin-top: 900px">The end</p>`,
  });
  const asked: [url: string, referrer: string | null][] = [];
  // Set on the context and not on the page, because the links open pages of their own. Without a
  // referer header, null is noted.
  await page.context().route("https://stranger.example/**", async (route) => {
    asked.push([route.request().url(), await route.request().headerValue("referer")]);
    await route.fulfill({ body: "A stranger's place" });
  });
  await page.goto("/mail");
  await page.getByRole("button", { name: "Look here" }).click();
  const frame = page.locator("iframe[title='Message body']");
  const letter = frame.contentFrame();
  await expect(letter.getByText("The end")).toBeVisible();
  const sheet = await frame.boundingBox();
  // The margin of 900px above the last paragraph makes the letter long. The upper bound catches a
  // frame that feeds its own growth: a paragraph of 100vh gets taller whenever the frame does.
  expect(sheet?.height).toBeGreaterThan(1000);
  expect(sheet?.height).toBeLessThan(2200);
  const hidden = await letter.locator("html").evaluate((root) => root.scrollHeight - root.clientHeight);
  // Nothing is left to scroll inside the frame, so the whole letter is on the sheet.
  expect(hidden).toBe(0);

  // getByText looks into open shadow roots too, so the link would be found there as well.
  await expect(letter.getByText("Hidden in a style")).toHaveCount(0);
  // Had this link or one of the scripts run, the page's title would be "taken" when it is checked
  // below.
  await letter.getByText("Run").click();
  for (const link of ["Chat", "Drawn"]) {
    // The waiting starts before the click, or the popup could open unnoticed.
    const opened = page.waitForEvent("popup");
    await letter.getByText(link, { exact: true }).click();
    // The letter's base turns /chat into an address of the stranger, not of the product. A popup
    // may still be blank at first, hence the poll.
    await expect.poll(async () => (await opened).url()).toBe("https://stranger.example/chat");
  }
  await letter.getByText("Read on").click();
  await expect(letter.getByText("The end")).toBeInViewport();
  await expect(page).toHaveTitle(/ORVIK/);
  // The whole list counts: neither the refresh nor the prefetch has asked for anything, and the
  // picture went without a referrer although its style demands one.
  expect(asked).toEqual([
    ["https://stranger.example/ground.png", null],
    ["https://stranger.example/chat", null],
    ["https://stranger.example/chat", null],
  ]);

  await letter.getByText("The end").click();
  // The click has put the focus inside the frame, and Escape must close the mail from there too.
  await page.keyboard.press("Escape");
  await expect(frame).toHaveCount(0);
});

test("a newsletter for dark systems is read on white paper as on a light one", async ({ page, service }) => {
  service.controls.receiveMail(service.samplePerson.email, {
    from: cast.sahl,
    subject: "Your invoice",
    text: "",
    html: `
      <meta name="color-scheme" content="light dark">
      <style>
        :root { color-scheme: light dark; }
        @media screen and (prefers-color-scheme: dark) { .page { background: black !important; } h1 { color: white; } }
        @media (prefers-color-scheme:light) { h1 { color: green; } }
      </style>
      <div class="page"><h1>99 dirhams</h1><p style="color: light-dark(black, white)">are due</p></div>`,
  });
  await page.emulateMedia({ colorScheme: "dark" });
  await page.goto("/mail");
  await page.getByRole("button", { name: "Your invoice" }).click();
  const letter = page.locator("iframe[title='Message body']").contentFrame();
  // Green comes from the rule for light systems; the one for dark systems would make it white,
  // although the browser prefers dark.
  await expect(letter.getByText("99 dirhams")).toHaveCSS("color", "rgb(0, 128, 0)");
  // light-dark() gives its first colour, black, only under a light scheme.
  await expect(letter.getByText("are due")).toHaveCSS("color", "rgb(0, 0, 0)");
  // Fully transparent, so the black background of the dark rule wasn't applied.
  await expect(letter.locator(".page")).toHaveCSS("background-color", "rgba(0, 0, 0, 0)");
});

test("what narrows the inbox has room in every window, also once there are drafts", async ({ page }) => {
  await page.goto("/mail?q=smoked%20oak");
  const search = page.getByRole("searchbox", { name: "Search mail" });
  // Gives the width of the search field once the button beside it is wholly in sight. Without a
  // box it is undefined, which fails the comparison.
  const widthAt = async (width: number) => {
    await page.setViewportSize({ width, height: 760 });
    await expect(button(page, "Outlook")).toBeInViewport({ ratio: 1 });
    return (await search.boundingBox())?.width;
  };
  for (const width of [768, 1024, 1100]) expect(await widthAt(width)).toBeGreaterThan(100);
  await button(page, "Compose").click();
  await page.getByRole("textbox", { name: "Subject" }).fill("Oak");
  // Cancel keeps the typed subject as a draft, and the Drafts button that appears takes room from
  // the search field.
  await button(page, "Cancel").click();
  await expect(button(page, /^Drafts/)).toBeVisible();
  for (const width of [1100, 1024, 768]) expect(await widthAt(width)).toBeGreaterThan(100);
});

test("a mail isn't shown at ORVIK's own address, where its form could pass for ours", async ({
  page,
  service,
}) => {
  service.controls.receiveMail(service.samplePerson.email, {
    from: cast.sahl,
    subject: "Sign in again",
    text: "",
    html: '<form action="https://stranger.example/"><input name="password" aria-label="Password"><button>Sign in</button></form>',
  });
  await page.goto("/mail");
  await page.getByRole("button", { name: "Sign in again" }).click();
  const letter = page.locator("iframe[title='Message body']").contentFrame();
  // Evaluated inside the frame, so this is the address of the letter's document and not that of
  // the page around it.
  const address = await letter.getByRole("button").evaluate(() => document.URL);
  const opened = page.waitForEvent("popup");
  await page.evaluate((mail) => open(mail), address);
  const copy = await opened;
  await copy.waitForURL(address);
  await expect(copy.locator("body")).toBeEmpty();
});

test("a mail that is put off leaves the list, and is on top when its time has come", async ({
  page,
  service,
  clock,
}) => {
  await page.goto("/mail");
  const rows = page.getByRole("list", { name: "Messages", exact: true }).getByRole("listitem");
  const offer = rows.filter({ hasText: "GC-118, now with the island" });
  await offer.getByRole("button").press("Enter");
  await button(page, "Snooze or remind").press("Enter");
  await page.getByRole("menuitem", { name: "Snooze…" }).press("Enter");
  const dialog = page.getByRole("dialog", { name: "Snooze until…" });
  await dialog.getByRole("textbox", { name: "Date" }).fill("2026-10-14");
  await dialog.getByRole("textbox", { name: "Time" }).fill("09:00");
  await dialog.getByRole("button", { name: "Snooze" }).click();
  // The time typed in is refused and the dialog stays open, so that one of its ready choices can
  // be taken next.
  await expect(dialog.getByText("Pick a time at least a minute from now")).toBeVisible();
  await expectInOrder(page);
  await dialog.getByRole("button", { name: "In 3 hours" }).click();
  await expect(page.getByText("Pick a message on the left.")).toBeVisible();
  await expect(offer).toHaveCount(0);

  await button(page, "Snoozed").click();
  await expect(rows).toHaveCount(1);
  await button(page, "Snoozed").click();
  // Both clocks go on by 3 × 3600 = 10800 seconds. The service goes first, so the mail is due by
  // the time the page's timers fire.
  service.controls.advanceClock(3 * 60 * 60);
  await clock.fastForward("03:00:00");
  await expect(rows.first()).toContainText("Gulf Carpentry");
  await expect(rows.first()).toContainText("Back");
  await rows.first().getByRole("button").click();
  await expect(page.getByText("Back from snooze")).toBeVisible();
  // Opening the mail takes the mark off its row, but the row keeps its place on top and the open
  // mail still tells where it came from.
  await expect(rows.first()).not.toContainText("Back");
  await expect(rows.first()).toContainText("Gulf Carpentry");
  await expect(page.getByText("Back from snooze")).toBeVisible();
});

test("whoever waits for a reply hears when none has come", async ({ page, service }) => {
  await page.goto("/mail");
  const lines = page.getByRole("list", { name: "Snooze and reminders" });
  async function askToBeReminded(subject: string) {
    await page.getByRole("button", { name: subject }).click();
    await button(page, "Snooze or remind").click();
    await page.getByRole("menuitem", { name: "Remind me if" }).click();
    await page.getByRole("dialog").getByRole("button", { name: "In 3 hours" }).click();
    await expect(lines).toContainText("hasn't replied by");
  }
  await page.getByRole("button", { name: "Tiles for the Nasser kitchen" }).click();
  await button(page, "Reply").click();
  await page.getByRole("textbox", { name: "Message" }).fill("Monday. Hold all of them.");
  await button(page, "Send").click();
  await expect(page.getByText("Message sent.")).toBeVisible();
  await askToBeReminded("Tiles for the Nasser kitchen");
  // After 60 seconds of the three hours the first reminder has gone, and the feed must not mention
  // it later. The second one runs its full time.
  service.controls.advanceClock(60);
  await expect(lines).toHaveCount(0);

  await askToBeReminded("Re: The second stair");
  service.controls.advanceClock(3 * 60 * 60);
  await expect(lines).toContainText("the nudge is ready");
  await page.goto("/feed");
  await expect(page.getByText("No reply from Lina Saab, Omar Farouk")).toBeVisible();
  // That something is missing proves little before the feed has loaded, so the entry that must be
  // there is awaited first.
  await expect(page.getByText("No reply from Omar Farouk", { exact: true })).toHaveCount(0);
});
