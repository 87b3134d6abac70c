/*
 * Drives the mail page in a browser and compares what it shows with what the test service has
 * received. Tests mostly fill the compose dialog through write, then send, leave or reload, and
 * read the outcome from the page, from latestMail or from timesAsked. The service's behaviour is
 * set through service.controls, before the step that is to meet it. The first group starts signed
 * in on one's own mail; the tests after it open their mailbox themselves, some as a member who
 * writes for the owner. Typed keys go to whatever holds the focus, so the order of steps matters.
 */
import { expect, type Page } from "@playwright/test";
import { presetGrants } from "~/service/circles/rights";
import { idOf } from "~/service/core/ids";
import { cast } from "~/service/sample/cast";
import { holdAnswer } from "./held-answer";
import { button, enterAs, enterAsMaya, expectInOrder, findBarriers, signOut, test } from "./journey";
import { latestMail, type TestService, timesAsked } from "./service";

const { lina, maya, samir, omar, elena } = cast;

const dialog = (page: Page) => page.getByRole("dialog");
const field = (page: Page, name: string) => dialog(page).getByRole("textbox", { name, exact: true });
/**
 * Matches by the beginning because the count follows the word directly, as in "Drafts2". With no
 * drafts the button is absent, which tests check as a count of 0.
 */
const drafts = (page: Page) => page.getByRole("button", { name: /^Drafts/ });
/**
 * One byte per letter, so size is the exact length of the file in bytes; the tests around the 20
 * MB limit depend on that.
 */
const file = (name: string, size = 1000) => ({
  name,
  mimeType: "text/plain",
  buffer: Buffer.alloc(size, "a"),
});

/**
 * Leaves the dialog open and unsent, with the caret behind the typed text; callers go on from
 * there with keys such as Shift+Home or Control+b. The message is typed, not filled, so it must be
 * clicked first to receive the keys.
 */
async function write(page: Page, to: string, subject: string, text: string): Promise<void> {
  await button(page, "Compose").click();
  await field(page, "To").fill(to);
  await field(page, "Subject").fill(subject);
  await field(page, "Message").click();
  await page.keyboard.type(text);
}

/** What a stranger would like to do to whoever writes. */
const hostile = `
  <style>header { display: none }</style>
  <script>document.title = "taken"</script>
  <img src="x" onerror="document.title = 'taken'"><img src="https://stranger.example/seen.png">
  <table background="https://stranger.example/wall.png"><tr><td>Come in</td></tr></table>
  <p style="background: url(https://stranger.example/ground.png)">A ground</p>
  <p style="--a: url(https://stranger.example/hidden.png); background: var(--a)">A hidden one</p>
  <div style="position: fixed; inset: 0; z-index: 999; background: red">Over everything</div>
  <div style="margin: -900px; width: 9000px; height: 3000px; background: red; transform: scale(3)">Far too large</div>
  <form action="/v1/me"><input name="password"><button>Sign in again</button></form>
  <iframe src="/chat"></iframe><video autoplay src="https://stranger.example/film.mp4"></video>
  <a href="javascript:document.title = 'taken'">Run</a> <a href="/chat">Chat</a>`;

test.describe("in one's own mail", () => {
  test.beforeEach(async ({ page, service }) => {
    await enterAsMaya(page, service);
    await page.goto("/mail");
  });

  test("a mail is written with a link and files, answered, and forwarded with what came along", async ({
    page,
    service,
  }) => {
    await write(page, `${samir.email}; ${omar.email}`, "Two doors", "The drawings are here");
    // Selects the line just typed, so that the link is laid on these words.
    await page.keyboard.press("Shift+Home");
    await button(page, "Link").click();
    await field(page, "Link address").fill("javascript:alert(1)");
    await button(page, "Insert").click();
    await expect(page.getByText("This kind of link can't go in a message.")).toBeVisible();
    await field(page, "Link address").fill("haddad-saab.example/doors");
    await page.keyboard.press("Enter");
    await expect(field(page, "Message").getByRole("link", { name: "The drawings are here" })).toHaveAttribute(
      "href",
      "https://haddad-saab.example/doors",
    );
    const picker = dialog(page).locator("input[type=file]");
    // Door.txt has 1,000 bytes and Frame.txt 15 MiB, together 15,729,640, which is below 20 MiB
    // (20,971,520). House.txt would add 6 MiB and make 22,021,096, so it is turned down. Removing
    // Frame.txt then leaves Door.txt alone, as the received mail shows.
    await picker.setInputFiles([file("Door.txt"), file("Frame.txt", 15 * 1024 * 1024)]);
    await picker.setInputFiles(file("House.txt", 6 * 1024 * 1024));
    await expect(page.getByText("Attachments exceed 20 MB.")).toBeVisible();
    await button(page, "Remove Frame.txt").click();
    await expectInOrder(page);
    await button(page, "Send").dblclick();
    await expect(page.getByText("Message sent.")).toBeVisible();
    await expect(dialog(page)).toHaveCount(0);
    await expect(drafts(page)).toHaveCount(0);
    expect(timesAsked(service, "/v1/mail/send")).toBe(1);
    expect(latestMail(service, omar.email)).toMatchObject({
      subject: "Two doors",
      text: "The drawings are here",
      files: ["Door.txt"],
    });

    await page.getByRole("button", { name: "Quote 2231, Nasser kitchen" }).click();
    await button(page, "Reply").click();
    await expect(field(page, "Message")).toBeFocused();
    await page.keyboard.type("Yes to the oak.");
    await button(page, "Send").click();
    await expect(page.getByRole("article")).toContainText("Yes to the oak.");

    await page.getByRole("button", { name: "The green is back" }).click();
    await button(page, "Forward").click();
    await field(page, "To").fill(elena.email);
    // The picture of the forwarded mail is carried in the message as a data: address; the service
    // later lists it among the files.
    await expect(field(page, "Message").getByRole("img", { name: "A wall of green tiles" })).toHaveAttribute(
      "src",
      /^data:image/,
    );
    await button(page, "Send").click();
    await expect(dialog(page)).toHaveCount(0);
    expect(latestMail(service, elena.email)).toMatchObject({
      subject: "Fwd: The green is back",
      text: expect.stringContaining("Come and hold one against the light."),
      files: ["Green with darker grout.png"],
    });
  });

  test("what is made bold by key stays bold in its copy", async ({ page }) => {
    await write(page, samir.email, "Oak", "Dear ");
    await page.keyboard.press("Control+b");
    await page.keyboard.type("Samir");
    await page.keyboard.press("Control+b");
    await page.keyboard.type(", hello.");
    const bold = field(page, "Message").locator("b").getByText("Samir", { exact: true });
    await expect(bold).toHaveCount(1);
    // Select all, copy, paste, paste: the first paste replaces the selection with its copy, the
    // second adds another behind it. Hence the text stands there twice and the bold name counts 2.
    for (const key of ["a", "c", "v", "v"]) await page.keyboard.press(`Control+${key}`);
    await expect(field(page, "Message")).toHaveText("Dear Samir, hello.Dear Samir, hello.");
    await expect(bold).toHaveCount(2);
    await expect(field(page, "Message").locator("[style*=revert]")).toHaveCount(0);
  });

  test("thirty files leave room for the mail that they come with, on a phone too", async ({
    page,
    service,
  }) => {
    const files = Array.from({ length: 30 }, (_, place) => `Drawing ${place + 1} of the Nasser kitchen.pdf`);
    const { email } = service.samplePerson;
    service.controls.receiveMail(email, { from: samir, subject: "All drawings", text: "Here.", files });
    await page.setViewportSize({ width: 390, height: 664 });
    await page.getByRole("button", { name: "All drawings" }).click();
    await button(page, "Forward").click();
    await expect(button(page, "Send")).toBeInViewport({ ratio: 1 });
    await field(page, "To").fill(omar.email);
    await field(page, "Message").click();
    await page.keyboard.type("All but the last.");
    await button(page, `Remove ${files.at(-1)}`).click();
    await expectInOrder(page);
    await button(page, "Send").click();
    await expect(dialog(page)).toHaveCount(0);
    expect(latestMail(service, omar.email).files).toEqual(files.slice(0, -1));
  });

  test("a file that misses its place doesn't open in that of the mail", async ({ page }) => {
    await write(page, samir.email, "Oak", "Dear Samir,");
    const isRefused = await dialog(page).evaluate((place) => {
      const dataTransfer = new DataTransfer();
      dataTransfer.items.add(new File(["oak"], "Oak.txt"));
      // Without cancelable, preventDefault would have no effect and defaultPrevented would stay
      // false. dispatchEvent returns after the handlers have run, so the flag can be read at once.
      // A browser left to its default may open a dropped file in place of the page.
      const over = new DragEvent("dragover", { bubbles: true, cancelable: true, dataTransfer });
      place.dispatchEvent(over);
      return over.defaultPrevented;
    });
    expect(isRefused).toBe(true);
  });

  test("a mail in two directions is read as it was written, as a page and as text", async ({
    page,
    service,
  }) => {
    await page.getByRole("button", { name: "Quote 2231, Nasser kitchen" }).click();
    await button(page, "Reply").click();
    await expect(field(page, "Message")).toBeFocused();
    // One line runs from right to left with Latin words in it, and one is empty. Enter follows the
    // last line as well, yet the received text must have exactly these four, with no blank one at
    // the end.
    const lines = ["Dear Samir,", "سأكون في الموقع الساعة 8, لا تنسَ drawings A1.", "", "See you there."];
    for (const line of lines) {
      await page.keyboard.type(line);
      await page.keyboard.press("Enter");
    }
    await button(page, "Send").click();
    await expect(dialog(page)).toHaveCount(0);
    expect(latestMail(service, samir.email).text.split(/\r?\n/)).toEqual(lines);
    await page
      .getByRole("article")
      .getByRole("button", { name: /Maya Haddad.*Dear Samir/ })
      .click();
    const letter = page.locator("iframe[title='Message body']").contentFrame();
    await expect(letter.getByText("Dear Samir,")).toHaveCSS("direction", "ltr");
    await expect(letter.getByText("سأكون")).toHaveCSS("direction", "rtl");
    await expect(letter.getByText("See you there.")).toHaveCSS("direction", "ltr");

    // Whoever answers their own mail goes on writing to the same people.
    await button(page, "Reply").click();
    await expect(field(page, "To")).toHaveValue(`${samir.name} <${samir.email}>`);
  });

  test("a mail whose answer is lost goes out once, and only by a press", async ({ page, service, clock }) => {
    // The request reaches the service and is counted, but its answer doesn't come to an end, so
    // the page can't tell whether the mail went out.
    service.controls.fail({ path: "/v1/mail/send", how: { kind: "stall-body" } });
    await write(page, samir.email, "All drawings", "Twenty megabytes of them.");
    // Exactly 20 MiB: the limit itself is still accepted.
    await dialog(page)
      .locator("input[type=file]")
      .setInputFiles(file("Drawings.txt", 20 * 1024 * 1024));
    await button(page, "Send").click();
    await expect.poll(() => timesAsked(service, "/v1/mail/send")).toBe(1);
    // While the answer is outstanding, neither Cancel nor Escape may take the mail away; its text
    // is still there afterwards.
    await expect(button(page, "Cancel")).toBeDisabled();
    await page.keyboard.press("Escape");
    await clock.runFor("09:59");
    await expect(page.getByText("Look in your mailbox's sent messages")).toBeVisible();
    await expect(field(page, "Message")).toHaveText("Twenty megabytes of them.");
    // With the 9 minutes 59 seconds before, this makes 20 minutes of page time, in which nothing
    // may be sent again unasked.
    await clock.runFor("10:01");
    expect(timesAsked(service, "/v1/mail/send")).toBe(1);
    await button(page, "Send").click();
    await expect(dialog(page)).toHaveCount(0);
    // The second press tries the same mail again, and still the service holds one copy, not two.
    expect(service.controls.mails(samir.email)).toHaveLength(1);
  });

  test("what is written in two tabs is there again after both were left, and gone with the user", async ({
    page,
    context,
  }) => {
    const other = await context.newPage();
    await other.goto("/mail");
    await Promise.all([
      write(page, samir.email, "Oak", "Dear Samir, the o"),
      write(other, omar.email, "Tiles", "Omar, hold the"),
    ]);
    // The two pages go in different ways, one by navigation and one by closing. A page closed by
    // Playwright skips its beforeunload handlers unless told to run them.
    await Promise.all([page.goto("/calendar"), other.close({ runBeforeUnload: true })]);
    await page.goto("/mail");
    await expect(drafts(page)).toHaveText("Drafts2");
    await drafts(page).click();
    expect(await findBarriers(page, "[role=menu]")).toEqual([]);
    await page.getByRole("menuitem", { name: /^Oak/ }).click();
    await expect(field(page, "Message")).toHaveText("Dear Samir, the o");
    await page.keyboard.press("End");
    await page.keyboard.type("ak is fine.");
    await page.keyboard.press("Escape");
    await expect(page.getByText("Saved to drafts")).toBeVisible();
    await drafts(page).click();
    await page.getByRole("menuitem", { name: "Delete draft" }).last().click();
    await page.keyboard.press("Escape");
    await expect(drafts(page)).toHaveText("Drafts1");
    const third = await context.newPage();
    await third.goto("/mail");
    await write(third, elena.email, "Lamps", "Not an oak");
    await signOut(page);
    await expect(button(third, "Sign in")).toBeVisible();
    // Case matters here: the subject "Oak" wouldn't be found, but the "oak" typed into the third
    // tab's message would. Signing out in one tab has to clear what another has written.
    expect(await third.evaluate(() => JSON.stringify(localStorage))).not.toContain("oak");
  });

  test("a draft goes out, though its mailbox has been disconnected since", async ({ page, service }) => {
    await write(page, samir.email, "Oak", "Yes to the oak.");
    await dialog(page).getByRole("button", { name: "Outlook" }).click();
    await button(page, "Cancel").click();
    await expect(page.getByText("Saved to drafts")).toBeVisible();
    // Set while the draft lies saved, and followed by a reload so that the page starts with the
    // mailbox gone. The draft was written for that mailbox and must go out regardless.
    service.controls.setConnection(service.samplePerson.email, "outlook", "absent");
    await page.reload();
    await drafts(page).click();
    await page.getByRole("menuitem", { name: /^Oak/ }).click();
    await button(page, "Send").click();
    await expect(page.getByText("Message sent.")).toBeVisible();
  });

  test("a full device loses no draft", async ({ page, service }) => {
    await page.evaluate(() => {
      // Fills the storage in halving pieces, from 4,194,304 characters down to 1. A piece that
      // doesn't fit throws, which is swallowed, and the next smaller one is tried, until hardly
      // any room is left for a draft.
      for (let size = 2 ** 22; size >= 1; size /= 2) {
        try {
          localStorage.setItem(`filler ${size}`, "x".repeat(size));
        } catch {}
      }
    });
    await write(page, samir.email, "Oak", "It fits all the same.");
    await button(page, "Cancel").click();
    await expect(page.getByText("Saved to drafts")).toBeVisible();
    await page.reload();
    await drafts(page).click();
    await page.getByRole("menuitem", { name: /^Oak/ }).click();
    await expect(field(page, "Message")).toHaveText("It fits all the same.");
    await button(page, "Cancel").click();
    await signOut(page);
    await page.getByLabel("Email").fill(service.samplePerson.email);
    await page.getByLabel("Password", { exact: true }).fill(service.samplePerson.password);
    await button(page, "Sign in").click();
    await page.getByRole("link", { name: "Mail", exact: true }).click();
    await expect(button(page, "Compose")).toBeVisible();
    await expect(drafts(page)).toHaveCount(0);
  });

  test("a stranger's HTML does nothing to whoever forwards, pastes or drops it", async ({
    page,
    service,
  }) => {
    const asked: string[] = [];
    // Has to stand before the mail is opened, or its first requests would go unnoticed. Requests
    // to this host are aborted, those of the main frame after being noted.
    await page.route("https://stranger.example/**", async (route) => {
      // The reader's frame may show pictures.
      if (route.request().frame() === page.mainFrame()) asked.push(route.request().url());
      await route.abort();
    });
    service.controls.receiveMail(service.samplePerson.email, {
      from: cast.sahl,
      subject: "Forward this",
      text: "",
      html: hostile,
    });
    await page.getByRole("button", { name: "Forward this" }).click();
    await button(page, "Forward").click();
    const message = field(page, "Message");
    await expect(message.getByText("Come in")).toHaveCount(1);
    for (const kind of ["paste", "drop"]) {
      // The function runs inside the page and can't see the variables of the test, so kind and
      // html are handed over as an argument.
      await message.evaluate(
        (area, { kind, html }) => {
          const data = new DataTransfer();
          data.setData("text/html", html);
          const options = { bubbles: true, cancelable: true };
          area.dispatchEvent(
            kind === "paste"
              ? new ClipboardEvent(kind, { ...options, clipboardData: data })
              : new DragEvent(kind, { ...options, dataTransfer: data }),
          );
        },
        { kind, html: hostile },
      );
    }
    // One copy from forwarding, one from the paste and one from the drop.
    await expect(message.getByText("Come in")).toHaveCount(3);
    await expect(message.locator("script, style, form, input, button, iframe, video")).toHaveCount(0);
    // Dispatched rather than clicked, so each link gets its event wherever it lies. A link that
    // ran its script would change the title checked at the end.
    for (const link of await message.locator("a").all()) await link.dispatchEvent("click");
    // Nothing lies over the fields around it.
    await field(page, "To").click();
    await page.keyboard.type(samir.email);
    await button(page, "Send").click();
    await expect(page.getByText("Message sent.")).toBeVisible();
    // One sees what one sends, and nothing else of it is loaded.
    expect(new Set(asked)).toEqual(new Set(["https://stranger.example/seen.png"]));
    await expect(page).toHaveTitle(/ORVIK/);
  });
});

/** Lina in Maya's mail, which she may send. */
async function enterAsSender(page: Page, service: TestService): Promise<void> {
  // Takes the assistant preset and replaces its mail grant with "send". The access is stored
  // before signing in, so the page meets it from the start.
  const access = { preset: "custom", grants: { ...presetGrants.assistant, mail: "send" } } as const;
  service.controls.storeAccess(lina.email, access);
  await enterAs(page, service, lina);
  // The id is made from the owner first and the member second; the circle parameter opens the
  // owner's mail instead of one's own.
  await page.goto(`/mail?circle=cm_${idOf(maya.id, lina.id)}`);
}

/** Maya in her own mail. */
async function enterOwnMail(page: Page, service: TestService): Promise<void> {
  await enterAsMaya(page, service);
  await page.goto("/mail");
}

for (const [whose, open] of [
  ["one's own", enterOwnMail],
  ["a member's", enterAsSender],
] as const) {
  test(`${whose} mail that is on its way neither returns as a draft nor empties the next one`, async ({
    page,
    service,
  }) => {
    await open(page, service);
    // Going to the calendar and back leaves it ahead in the history, so goForward can later leave
    // the mail page while the send is unanswered.
    await page.getByRole("link", { name: "Calendar", exact: true }).click();
    await page.goBack();
    await write(page, samir.email, "Oak", "Written first.");
    // The hold must be in place before Send is pressed. The answer is let go when the second mail
    // is already written, and its success may not clear that one.
    const answer = await holdAnswer(page, "/v1/mail/send");
    await button(page, "Send").click();
    await answer.given;
    await page.goForward();
    await page.goBack();
    await expect(button(page, "Compose")).toBeVisible();
    await expect(drafts(page)).toHaveCount(0);
    await write(page, omar.email, "Tiles", "Written second.");
    answer.release();
    await expect(page.getByText("Message sent.")).toBeVisible();
    await expect(field(page, "Message")).toHaveText("Written second.");
  });
}

test("a member sends as the owner, and prepares the same mail once that is refused", async ({
  page,
  service,
}) => {
  await enterAsSender(page, service);
  await write(page, samir.email, "Oak", "Maya says yes.");
  await expect(dialog(page)).toContainText("Sends as Maya Haddad");
  await button(page, "Send").click();
  await expect(page.getByText("Message sent.")).toBeVisible();
  expect(latestMail(service, samir.email).text).toBe("Maya says yes.");

  service.controls.fail({
    path: "/v1/mail/send",
    how: { kind: "refuse", status: 403, code: "circle_not_allowed" },
  });
  await write(page, samir.email, "Oak again", "And to the handles.");
  await page.keyboard.press("Escape");
  await button(page, "Send").click();
  await expect(page.getByText("You can prepare it for them instead.")).toBeVisible();
  await expect(field(page, "Message")).toHaveText("And to the handles.");
  await button(page, "Prepare for Maya Haddad").click();
  await expect(dialog(page)).toHaveCount(0);
  // U+2068 and U+2069 isolate the direction of the name from the text around it. They are
  // invisible but belong to the label, so the match needs them.
  await expect(button(page, "Waiting for \u2068Maya Haddad\u2069 · 2")).toBeVisible();
  await expect(drafts(page)).toHaveCount(0);
});
