/*
 * Checks how the chat carries messages through to their answers, using the bare page chat.html
 * rather than the app's own screens. A test queues scripted answers with assistant.plan, sends
 * text through the Message field, and then reads three places: the list of messages, the status
 * and the answer still in progress. Plans are used up in the order in which runs start, so one
 * must be queued before the message or retry that needs it. Faults are added from outside, by page
 * routes or by the service's controls, and chatOf compares the outcome with what the history
 * holds.
 */
import { expect, type Page } from "@playwright/test";
import { ask, fail, say, think, wait } from "~/service/chat/beats";
import { holdAnswer } from "./held-answer";
import { button, enterAsMaya, enterAsNewcomer, test } from "./journey";
import type {} from "./pages/chat";
import type { TestService } from "./service";

async function openChat(page: Page, service: TestService) {
  // The address opened here has no hash. The conversation's id appears in it later, so chatOf and
  // other readers of the hash need a chat that has already been created.
  await enterAsMaya(page, service);
  await page.goto("/pages/chat.html");
}

async function send(page: Page, text: string) {
  await page.getByLabel("Message").fill(text);
  await page.getByLabel("Message").press("Enter");
}

/**
 * An item's text holds the role, the words, the state in brackets and the labels of its buttons.
 * That is why a failed message reads "user: Try (quota_exceeded)RetryDelete", without a space
 * before the labels.
 */
const messages = (page: Page) => page.getByRole("listitem");
const status = (page: Page) => page.getByRole("status");
/**
 * The answer in progress stands outside the list. While it runs, the list ends with the user's
 * message as "sending", and the assistant's item is added when the run is over.
 */
const answer = (page: Page) => page.getByTestId("answer");

/** The open chat: what the service has, and what only the device has. */
const chatOf = (page: Page) =>
  page.evaluate(async () => (await chatPage.read(location.hash.slice(1))).map(({ text }) => text));

/** The service takes the next request, but its answer is lost. */
const loseAnswer = (page: Page, path: string) =>
  page.route(
    path,
    async (route) => {
      // Fetching first lets the service really handle the request; aborting then shows the page a
      // network error. With the abort alone the message would never arrive, and a retry would have
      // nothing to collide with. The limit of one time lets the retry through.
      await route.fetch();
      await route.abort();
    },
    { times: 1 },
  );

const mail = {
  tool: "send_mail",
  args: { to: "samir@alnoor-joinery.example" },
  result: "sent",
  effect: "write",
  summary: "Write to Samir",
} as const;

test("messages of a new chat open one conversation, where they are answered one after another", async ({
  page,
  service,
}) => {
  await openChat(page, service);
  // The first plan goes to "First" and the second to "Second". The thought is not part of the
  // answer's text, so the list below shows just "One.".
  service.controls.assistant.plan(think("Hm, what would that be?"), say("One."));
  service.controls.assistant.plan(say("Two."));
  await send(page, "First");
  // Sent without waiting for the first answer. Were both messages handled at once, the user's two
  // items could stand side by side instead of each being followed by its answer.
  await send(page, "Second");
  await expect(messages(page)).toHaveText([
    "user: First (sent)",
    "assistant: One. (sent)",
    "user: Second (sent)",
    "assistant: Two. (sent)",
  ]);
  await expect(status(page)).toHaveText("idle");
});

test("an answer outlives lost connections, refused streams, an expired token and a reload", async ({
  context,
  page,
  service,
}) => {
  const { assistant, dropStreams, expireAccessTokens } = service.controls;
  await openChat(page, service);
  // All three beats belong to one answer. The question in the middle holds the run open until
  // Approve is clicked, so everything that goes wrong below happens to an unfinished answer.
  assistant.plan(
    say("One two three."),
    ask([mail], () => [say("Sent it.")]),
    say("Four five."),
  );
  await send(page, "Count");
  await expect(answer(page)).toHaveText("One two three.");

  dropStreams();
  expireAccessTokens();
  // Three attempts to open the event stream are refused, and the fourth gets through. The page has
  // to go on trying after a 429.
  await page.route("**/events", (route) => route.fulfill({ status: 429, json: {} }), { times: 3 });
  await context.setOffline(true);
  await context.setOffline(false);
  // The reload discards what the page had in memory, so the text expected next has to come from
  // storage or from the service.
  await page.reload();
  await expect(messages(page)).toHaveText(["user: Count (sending)"]);
  await expect(answer(page)).toHaveText("One two three.");
  await button(page, "Approve").click();
  await expect(messages(page)).toHaveText([
    "user: Count (sent)",
    "assistant: One two three. Sent it. Four five. (sent)",
  ]);
});

test("a message waits while another device's question does, which can be decided on here as well", async ({
  page,
  service,
}) => {
  const { assistant } = service.controls;
  // The token is kept because this test also writes to the service directly, as a second device of
  // the same person would.
  const token = await enterAsMaya(page, service);
  await page.goto("/pages/chat.html");
  assistant.plan(say("One."));
  assistant.plan(ask([mail], () => [say("Sent it.")]));
  assistant.plan(say("Three."));
  await send(page, "First");
  // Waiting for the finished first turn makes sure that the conversation exists, so that its id
  // can be read from the hash below.
  await expect(messages(page)).toHaveText(["user: First (sent)", "assistant: One. (sent)"]);
  const id = new URL(page.url()).hash.slice(1);
  // This request bypasses the page's own code, so the page has to learn of the message from the
  // service. It uses up the second plan, the one with the question.
  const asked = await page.request.post(`${service.url}/v1/conversations/${id}/messages`, {
    headers: { Authorization: `Bearer ${token}`, "Idempotency-Key": "elsewhere" },
    data: { text: "Write to him", attachments: [], mentions: [] },
  });
  expect(asked.ok()).toBe(true);

  await send(page, "And then?");
  // Items 0 and 1 are the finished first turn. The other device's message is item 2, and the one
  // written here queues behind it as item 3.
  await expect(messages(page).nth(2)).toHaveText("user: Write to him (sending)");
  await expect(messages(page).nth(3)).toHaveText("user: And then? (queued)");
  await button(page, "Approve").click();
  await expect(messages(page)).toHaveText([
    "user: First (sent)",
    "assistant: One. (sent)",
    "user: Write to him (sent)",
    "assistant: Sent it. (sent)",
    "user: And then? (sent)",
    "assistant: Three. (sent)",
  ]);
});

test("a machine that slept hears the rest of the answer, each word once", async ({
  clock,
  page,
  service,
}) => {
  await openChat(page, service);
  service.controls.assistant.plan(say("Good night."), wait(1), say("Good morning."));
  await send(page, "Sleep");
  await expect(answer(page)).toHaveText("Good night.");
  // Fast-forwarding fires timers that are due at most once, as when a laptop wakes up, while
  // runFor then lets five seconds of timers run one by one. The page must notice the gap and pick
  // up the rest.
  await clock.fastForward("08:00:00");
  await clock.runFor(5000);
  await expect(messages(page)).toHaveText([
    "user: Sleep (sent)",
    /^assistant: Good night.\s+Good morning. \(sent\)$/,
  ]);
});

test("a stopped answer keeps its text, and a stop that is refused is taken back", async ({
  page,
  service,
}) => {
  const { assistant } = service.controls;
  await openChat(page, service);
  // The long wait keeps the run open after its first words, so there is still something to stop,
  // and the second message stays queued meanwhile.
  assistant.plan(say("Part one."), wait(600));
  await send(page, "Tell me");
  await send(page, "And then?");
  await expect(answer(page)).toHaveText("Part one.");

  // Only the first cancel request is refused. The status must return to "streaming", since the run
  // goes on, and the second click on Stop reaches the service.
  await page.route("**/cancel", (route) => route.fulfill({ status: 500, json: {} }), { times: 1 });
  await button(page, "Stop").click();
  await expect(page.getByText("Server error")).toBeVisible();
  await expect(status(page)).toHaveText("streaming");

  await button(page, "Stop").click();
  // Stopping also holds back the message that was queued. It isn't sent on its own but is marked
  // as failed, and the user chooses between Retry and Delete.
  await expect(messages(page)).toHaveText([
    "user: Tell me (sent)",
    "assistant: Part one. (stopped)",
    "user: And then? (send_failed)RetryDelete",
  ]);

  // This run is stopped before it says anything. There is no text to keep, so the user's message
  // itself carries the cancellation and no assistant item follows it.
  assistant.plan(wait(600));
  await button(page, "Retry").click();
  await expect(messages(page).last()).toHaveText("user: And then? (sending)");
  await button(page, "Stop").click();
  await expect(messages(page).last()).toHaveText("user: And then? (run_cancelled)RetryDelete");
  await button(page, "Delete").click();
  await expect(messages(page)).toHaveText(["user: Tell me (sent)", "assistant: Part one. (stopped)"]);
});

test("a first message can be stopped while its chat is being created", async ({ page, service }) => {
  await openChat(page, service);
  const creation = await holdAnswer(page, "/v1/conversations");
  await send(page, "Too early");
  await expect(status(page)).toHaveText("connecting");
  // The stop has to fall between the request that creates the chat and the page's receipt of its
  // answer. Releasing before the click would test an ordinary stop instead.
  await creation.given;
  await button(page, "Stop").click();
  creation.release();
  await expect(messages(page)).toHaveText("user: Too early (run_cancelled)RetryDelete");
  // The conversation may have been created, but the message must not follow it: no POST to a
  // messages path may have reached the service.
  const posted = service.controls.requests().filter(({ method }) => method === "POST");
  expect(posted.filter(({ path }) => path.endsWith("/messages"))).toEqual([]);
});

test("what came of a run that is forgotten stands in the history", async ({ page, service }) => {
  await openChat(page, service);
  service.controls.assistant.plan(wait(2), say("All is well."));
  // Each request about a run gets a 404, so the page can't learn the outcome from the run and has
  // to find the answer in the conversation's history.
  await page.route("**/v1/agent/runs/**", (route) => route.fulfill({ status: 404, json: {} }));
  await send(page, "How is it?");
  await expect(messages(page)).toHaveText("user: How is it? (sent)");
  // Polled, because the assistant waits before it speaks and the message can already count as sent
  // by then.
  await expect.poll(() => chatOf(page)).toEqual(["How is it?", "All is well."]);
});

test("a message that failed is in the history once, however often it is tried", async ({ page, service }) => {
  const { assistant } = service.controls;
  await openChat(page, service);
  // The first of four tries fails before there is a conversation, so the service has no copy of
  // the message yet.
  service.controls.fail({
    path: "/v1/conversations",
    method: "POST",
    how: { kind: "refuse", status: 429, code: "quota_exceeded" },
  });
  await send(page, "Try");
  await expect(messages(page)).toHaveText("user: Try (quota_exceeded)RetryDelete");

  // On the second try the service takes the message and starts the run, but the page sees a
  // network error. The third try therefore repeats a message that is already stored, and shows how
  // its run ended. One plan serves both tries.
  await loseAnswer(page, "**/messages");
  assistant.plan(say("Half of"), fail);
  await button(page, "Retry").click();
  await expect(messages(page)).toHaveText("user: Try (network_error)RetryDelete");

  await button(page, "Retry").click();
  await expect(messages(page)).toHaveText([
    "user: Try (run_failed)RetryDelete",
    "assistant: Half of (stopped)",
  ]);

  assistant.plan(say("The whole."));
  await button(page, "Retry").click();
  await expect(messages(page)).toHaveText(["user: Try (sent)", "assistant: The whole. (sent)"]);
  // The history holds two entries after four tries: neither the half answer nor a second copy of
  // the question is left.
  expect(await chatOf(page)).toEqual(["Try", "The whole."]);
});

test("a message that is tried again while its run waits for a decision stands once, in its place", async ({
  page,
  service,
}) => {
  const { assistant } = service.controls;
  await openChat(page, service);
  assistant.plan(
    wait(4),
    ask([mail], () => [say("Sent it.")]),
  );
  assistant.plan(say("Three."));
  assistant.plan(say("Four."));
  // The lost answer leaves a run going that the page doesn't know of. The retry has to join it,
  // and its question then appears for approval.
  await loseAnswer(page, "**/messages");
  await send(page, "Write to him");
  await expect(messages(page)).toHaveText("user: Write to him (network_error)RetryDelete");
  // Both are written while the first message is marked as failed, yet they must end up behind it,
  // in the order of the plans.
  await send(page, "And then?");
  await send(page, "And after that?");
  await button(page, "Retry").click();
  await button(page, "Approve").click();
  const said = ["Write to him", "Sent it.", "And then?", "Three.", "And after that?", "Four."];
  await expect(messages(page)).toHaveText(
    said.map((text) => new RegExp(`: ${text.replace("?", ".")} .sent.$`)),
  );
  expect(await chatOf(page)).toEqual(said);
});

test("what a user has written leaves with them, and a late answer comes to nobody", async ({
  page,
  service,
}) => {
  await openChat(page, service);
  const late = await holdAnswer(page, "/messages");
  // Two kinds of text are left behind: a message whose answer is still held back, and a draft that
  // was never sent.
  await send(page, "Private");
  await page.getByLabel("Message").fill("Unsent");
  await late.given;
  await page.evaluate(() => chatPage.signOut());
  await expect(messages(page)).toHaveCount(0);
  await expect(page.getByLabel("Message")).toHaveValue("");

  // The answer arrives after sign-out and before the next person enters. If the page still handled
  // it, it could write the first person's chat back to the device.
  late.release();
  await enterAsNewcomer(page, service);
  await page.reload();
  await expect(status(page)).toHaveText("idle");
  const kept = await page.evaluate(() => Object.keys(localStorage).filter((key) => key.includes("chat")));
  expect(kept).toEqual([]);
});

test("what one writes is kept on a full device as well", async ({ page, service }) => {
  await openChat(page, service);
  service.controls.assistant.setPace(0);
  for (const number of [1, 2]) {
    // Each answer is 13 characters repeated 4000 times, so 52,000 characters. Waiting for "idle"
    // keeps the second question from being queued behind the first.
    service.controls.assistant.plan(say("Long answer. ".repeat(4000)));
    await send(page, `Question ${number}`);
    await expect(messages(page)).toHaveCount(2 * number);
    await expect(status(page)).toHaveText("idle");
  }
  await page.evaluate(() => {
    // Fills the storage to the last character by trying each power of two once, from 4,194,304
    // down to 1. A write that fails leaves the old value in place. With room for 5 more
    // characters, 4 fit, 2 don't and 1 does.
    for (let size = 2 ** 22; size >= 1; size /= 2) {
      try {
        localStorage.setItem("filler", (localStorage.getItem("filler") ?? "") + "x".repeat(size));
      } catch {
        // It is as full as that.
      }
    }
  });
  // There is no free room at this point, so the draft survives the reload only if the page makes
  // room or keeps it in another way.
  await page.getByLabel("Message").fill("Written on a full device");
  await page.reload();
  await expect(page.getByLabel("Message")).toHaveValue("Written on a full device");
});
