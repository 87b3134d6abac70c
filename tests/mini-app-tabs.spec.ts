/*
 * Drives the tabs of the mini app, which runs in an iframe of the page that `launch` opens, while
 * the test service supplies the data, the assistant's answers and the failures. The outer page
 * shows what the app asks of it, and `asked` reads that. The tests go from cards, events and chat
 * to the separation of two accounts on one browser. The last one follows the ways out of the app
 * and compares the screens they reach with the list `screens`, so a new way out to another screen
 * has to be entered there.
 */
import { expect, type Locator, type Page } from "@playwright/test";
import { say, suggest } from "~/service/chat/beats";
import { cast } from "~/service/sample/cast";
import { asked, launch, tab } from "./in-telegram";
import { enterAsMaya, test } from "./journey";

/**
 * Takes the frame rather than the page, so that two apps open side by side can be told apart.
 */
const field = (app: ReturnType<Page["frameLocator"]>) =>
  app.getByRole("textbox", { name: "Ask ORVIK anything…" });

test("cards are decided, put off and turned down, and a question from one waits in the chat", async ({
  page,
  service,
}) => {
  const { samir } = cast;
  const app = await launch(page);
  const card = (title: string) => app.getByRole("article", { name: title });

  await card("Samir Aziz holds the oak until noon").getByRole("button", { name: "Send" }).click();
  await expect(card("Samir Aziz holds the oak until noon")).toContainText("Reply sent");
  // The card's own word isn't enough here: the service must hold exactly one mail to Samir.
  expect(service.controls.mails(samir.email)).toHaveLength(1);

  const watch = card("Flights to Lisbon: 2,240, and you wait for 2,000");
  await watch.getByRole("button", { name: "Later" }).click();
  await app.getByRole("menuitem", { name: "In an hour" }).click();
  await expect(watch).toHaveCount(0);

  const language = card("Arabic with Huda Nasser?");
  await language.getByRole("button", { name: "Dismiss" }).click();
  await app.getByRole("menuitem", { name: "Not relevant" }).click();
  await expect(language).toHaveCount(0);

  service.controls.assistant.setPace(0);
  await app.getByRole("button", { name: "Tell Omar" }).first().click();
  await expect(tab(app, "Chat")).toHaveAttribute("aria-current", "page");
  // The card only puts its text in the field and changes to the chat. Nothing is sent until Enter
  // is pressed below, so the answer can still be planned in between.
  await expect(field(app)).toHaveValue("Tell Omar Farouk that I'm on my way");
  service.controls.assistant.plan(say("Said."));
  await field(app).press("Enter");
  await expect(app.getByText("Said.")).toBeVisible();
});

test("today's events are changed in the small window, and reminders taken back", async ({
  page,
  service,
}) => {
  const { events } = service.controls.calendarOf(service.samplePerson.email);
  const app = await launch(page, { open: "/tg/today" });
  await app.getByRole("button", { name: "Edit “Oak samples”" }).first().click();
  const editor = app.getByRole("dialog", { name: "Edit event" });
  await editor.getByLabel("Location").fill("Gate 3");
  await editor.getByRole("button", { name: "Save" }).click();
  await expect(editor).toBeHidden();
  await expect(app.getByText("Gate 3")).toBeVisible();
  // The screen could show the new place without having saved it, so the calendar behind the
  // service is asked too.
  expect(events()).toContainEqual(expect.objectContaining({ title: "Oak samples", location: "Gate 3" }));

  const reminder = app.getByText("Pay invoice 0412");
  await reminder.hover();
  await app.getByRole("button", { name: "Cancel reminder: Pay invoice 0412" }).click();
  await app.getByRole("alertdialog").getByRole("button", { name: "Delete" }).click();
  await expect(reminder).toBeHidden();
});

test("what is said to the bot stands in the chat tab, and a stream that is refused disturbs nobody", async ({
  page,
  service,
}) => {
  const { controls } = service;
  // The refusal is set up before the launch, so that the app's first request for the stream
  // already meets it.
  controls.fail({
    path: "/v1/events",
    how: { kind: "refuse", status: 403, code: "insufficient_scope" },
  });
  const app = await launch(page, { open: "/tg/chat" });
  await expect(app.getByText("Which kitchen quote is fitted first?")).toBeVisible();
  // Waits until the stream has been requested. Without this, the next line could find no message
  // simply because the app hadn't asked yet.
  await expect.poll(() => controls.requests().filter(({ path }) => path === "/v1/events").length).toBe(1);
  await expect(app.getByText("That needs the full ORVIK app.")).toHaveCount(0);

  controls.assistant.setPace(0);
  controls.assistant.plan(say("At four."));
  const headers = {
    Authorization: `Bearer ${await enterAsMaya(page, service)}`,
    "Idempotency-Key": crypto.randomUUID(),
  };
  // The message goes in through the service's interface and not through the app's field, as
  // something said to the bot would. The app therefore has to learn of both the question and the
  // answer from the service.
  const chat = await page.request.post("/v1/conversations/channel/telegram", { headers });
  const { id } = await chat.json();
  await page.request.post(`/v1/conversations/${id}/messages`, {
    headers,
    data: { text: "When is the handover?", attachments: [], mentions: [] },
  });
  await expect(app.getByText("When is the handover?")).toBeVisible();
  await expect(app.getByText("At four.")).toBeVisible();
});

test("what only the full application can do leads there", async ({ page }) => {
  const app = await launch(page);
  const plan = app.getByRole("article", { name: `The lighting plan for ${cast.omar.name}` });
  await plan.getByRole("button", { name: "Send" }).click();
  // The wait begins before the click and is awaited after it, since the chooser's event could
  // otherwise pass before anything listens for it.
  const chooser = page.waitForEvent("filechooser");
  await plan.getByRole("button", { name: "Choose a file" }).click();
  await (await chooser).setFiles({
    name: "Plan.txt",
    mimeType: "text/plain",
    buffer: Buffer.from("36 spots"),
  });
  await app.getByRole("button", { name: "Open in ORVIK" }).click();
  await expect(asked(page)).toHaveText(`The app asks to open ${new URL(page.url()).origin}/`);
});

test.describe("two Telegram accounts", () => {
  test("side by side meet neither cards nor words of each other", async ({ page, context }) => {
    const mayas = await launch(page, { open: "/tg/chat" });
    await field(mayas).fill("For Maya alone");
    // A second page of the same context shares its storage with the first, which is what makes the
    // mixing of two accounts possible at all.
    const other = await context.newPage();
    const linas = await launch(other, { as: cast.lina.id, open: "/tg/chat", theme: "light" });
    await expect(linas.getByText("No messages yet")).toBeVisible();
    await expect(field(linas)).toHaveValue("");
    await field(linas).fill("For Lina alone");
    await expect(mayas.locator("html")).not.toHaveAttribute("data-theme", "light");

    // Both drafts are written before either app is reloaded. If they shared one place in storage,
    // the later "For Lina alone" would come back in Maya's field as well.
    for (const [one, words] of [
      [page, "For Maya alone"],
      [other, "For Lina alone"],
    ] as const) {
      // Frame 0 is the page itself and frame 1 the app inside it, so only the app is reloaded and
      // the launch around it stays.
      await one.frames()[1]?.evaluate(() => location.reload());
      await expect(field(one.frameLocator("iframe"))).toHaveValue(words);
    }
    await tab(linas, "Needs you").click();
    await expect(linas.getByText("Samir Aziz holds the oak until noon")).toHaveCount(0);
  });

  test("one after the other find nothing, and the same person what they typed", async ({ page, service }) => {
    const app = await launch(page, { open: "/tg/chat" });
    await field(app).fill("Half a sentence");
    // 25 * 60 * 60 is 90,000 seconds, an hour more than a day. Only the service's clock moves, so
    // the app notices the end of its session when it next asks for something, here by the change
    // of tab.
    service.controls.advanceClock(25 * 60 * 60);
    await tab(app, "Tasks").click();
    await expect(app.getByRole("heading", { name: "Your session has ended" })).toBeVisible();
    // The returned locator isn't needed: `app` belongs to the same page and finds the new iframe
    // by itself.
    await launch(page, { open: "/tg/chat" });
    await expect(field(app)).toHaveValue("Half a sentence");

    await launch(page, { as: cast.lina.id, open: "/tg/chat" });
    await expect(app.getByText("No messages yet")).toBeVisible();
    await expect(field(app)).toHaveValue("");
    // The whole storage is read as one string, so the draft would be found under whatever key it
    // was kept. An empty field alone wouldn't show that Maya's words are gone from the device.
    const kept = await page.frames()[1]?.evaluate(() => JSON.stringify(localStorage));
    expect(kept).not.toContain("Half a sentence");
  });
});

/** Screens of the full application to which something in the mini app leads. */
const screens = [
  "calendar",
  "chat",
  "feed",
  "integrations",
  "mail",
  "meetings",
  "memory",
  "messenger",
  "recap",
];

// Visits the app in several states, since some links appear only when a calendar is missing, an
// answer holds a link or a task has a certain tag. `follow` collects the screens that were
// reached, and the last line compares them with the expected ones.
test("every link leads to a tab or opens the full application at its place", async ({ page, service }) => {
  const { controls, samplePerson, url } = service;
  const headers = { Authorization: `Bearer ${await enterAsMaya(page, service)}` };
  const read = async (path: string) => (await page.request.get(path, { headers })).json();
  const app = page.frameLocator("iframe");
  const main = app.getByRole("main");
  const opened = new Set<string>();

  // Clicks one way out and checks the address that the app asks to open. That address is `path` on
  // the service if given, or else the element's own `href`. A button without either is only held
  // to asking for some http address.
  async function follow(way: Locator, path?: string) {
    // The previous request is wiped first, or its text could satisfy the expectation before the
    // new click has had any effect.
    await page.evaluate(() => document.querySelector("#asked")?.replaceChildren());
    const href = path ? url + path : await way.getAttribute("href");
    await way.click();
    await expect(asked(page)).toHaveText(
      href ? `The app asks to open ${href}` : /^The app asks to open http/,
    );
    // Keeps the first part of the path: `/feed/42` splits into an empty string, "feed" and "42",
    // and "feed" is recorded. An address without a path records an empty string, which `screens`
    // doesn't contain, so the comparison at the end would fail.
    const [, screen = ""] = new URL((await asked(page).getByRole("link").textContent()) ?? "").pathname.split(
      "/",
    );
    opened.add(screen);
  }
  async function followLinks() {
    // `all()` takes the links present at this moment and waits for none, so callers first wait for
    // something on the screen they want to search.
    for (const link of await main.getByRole("link").all()) {
      const href = (await link.getAttribute("href")) ?? "";
      // Addresses under `/tg/` stay within the mini app and aren't requests to open the full one.
      if (!href.startsWith("/tg/")) await follow(link);
    }
  }

  await launch(page);
  await main.getByRole("article").first().waitFor();
  // These buttons have no `href` and are recognised by an arrow icon as their direct child. A
  // change of icon or an element wrapped around it would make them drop out of the loop without an
  // error here.
  const facts = main.locator("button:has(> .lucide-chevron-right)");
  const timeline = main.getByRole("button", { name: "Open timeline" });
  for (const way of await facts.or(timeline).all()) await follow(way);
  for (const { title, completed, actions } of await read("/v1/proposals?state=recent")) {
    // Completed proposals contribute no actions. Of the others, only those that open an address
    // within the application are followed, with that address as the expected one.
    for (const action of completed ? [] : actions) {
      if (action.kind !== "open" || !action.url.startsWith("/")) continue;
      const card = main.getByRole("article", { name: title, exact: true });
      await follow(card.getByRole("button", { name: action.label }), action.url);
    }
  }

  const calendars = controls.calendarOf(samplePerson.email);
  // Both calendars are disconnected before the launch, so that the tab offers its link to the
  // sources.
  calendars.setStatus("google", "not_connected");
  calendars.setStatus("outlook", "not_connected");
  await launch(page, { open: "/tg/today" });
  await main.getByRole("link", { name: "Open sources" }).waitFor();
  await followLinks();

  controls.assistant.setPace(0);
  // The planned answer brings two ways out into the chat: a link within the text and a suggestion
  // to connect a provider.
  controls.assistant.plan(
    say("It's here.", "[Plan.pdf](https://orvik.example/v1/media/plan/download)"),
    suggest({ kind: "connect", label: "Connect Notion", provider: "notion" }),
  );
  await launch(page, { open: "/tg/chat" });
  await field(app).fill("Where is the plan?");
  await field(app).press("Enter");
  await main.getByRole("link", { name: "Connect Notion" }).waitFor();
  await followLinks();

  const { items } = await read("/v1/tasks?limit=100");
  // Picks tasks by the beginning of a tag, so "brief:" matches whatever follows the colon.
  const tagged = (start: string) =>
    items.filter(({ tags }: { tags: string[] }) => tags.some((tag) => tag.startsWith(start)));
  // At most three briefs and one meeting are opened, each by its own launch, which keeps the
  // number of launches at four or fewer.
  for (const { id } of [...tagged("brief:").slice(0, 3), ...tagged("meeting:").slice(0, 1)]) {
    await launch(page, { open: `/tg/tasks/${id}` });
    await main.locator("article, a").first().waitFor();
    await followLinks();
  }
  // Only a task with a run is of use here, so those whose `run_id` is null are passed over. The
  // first that remains is taken, and the sample data must hold at least one.
  const [answered] = tagged("ask").filter(({ run_id }: { run_id: string | null }) => run_id);
  await launch(page, { open: `/tg/tasks/${answered.id}` });
  // This is a button without an `href`, so the expected path is given by hand.
  await follow(main.getByRole("button", { name: "Open in chat" }), `/feed/${answered.id}`);

  // The set drops repeated screens and the sorting makes the order of the visits irrelevant. In
  // return, `screens` must stay in alphabetical order.
  expect([...opened].sort()).toEqual(screens);
});
