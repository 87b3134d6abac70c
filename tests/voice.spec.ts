/*
 * Drives voice input from the microphone to the chat in its two modes: a voice message that is
 * sent, and dictation that puts its text into the composer. Each test first plugs in or refuses
 * the microphone, then lets openNewChat sign in, set the mode and leave a draft. That draft shows
 * what voice input does to written text: a message or a refusal leaves it alone, and dictation
 * goes behind it. Uploads to /v1/media are refused or counted at the service.
 */
import { expect, type Page } from "@playwright/test";
import { button, composer, enterAsMaya, expectInOrder, test } from "./journey";
import { plugInMicrophone, refuseMicrophone } from "./microphone";
import { type TestService, timesAsked } from "./service";

const message = (page: Page, text: string) => page.locator("[data-message]").filter({ hasText: text });
const notice = (page: Page, text: string) => page.getByRole("listitem").filter({ hasText: text });

/**
 * The microphone has to be set up before this is called, since the page is loaded in here. The
 * mode is stored before the chat opens, so the page starts with it.
 */
async function openNewChat(page: Page, service: TestService, mode: "message" | "dictation" = "message") {
  service.controls.assistant.setPace(0);
  const headers = { Authorization: `Bearer ${await enterAsMaya(page, service)}` };
  await page.request.patch("/v1/me/preferences", { headers, data: { voice_input_mode: mode } });
  await page.goto("/chat");
  await composer(page).fill("By the way:");
}

/**
 * Refuses one upload: the next press of the button gets through without anything being reset. Only
 * a POST is met, so other requests to the path aren't touched.
 */
const failUpload = ({ controls }: TestService) =>
  controls.fail({ path: "/v1/media", method: "POST", how: { kind: "refuse", status: 503 } });

test("what didn't get through is sent with the next press, and in its own chat", async ({
  page,
  service,
}) => {
  const { assistant } = service.controls;
  await plugInMicrophone(page);
  await openNewChat(page, service);
  await button(page, "Record a voice message").press("Enter");
  await expect(page.getByText("Speak — ORVIK is listening")).toBeVisible();
  await expect(button(page, "Send voice message")).toBeFocused();
  await expectInOrder(page);
  // Waiting for the third second gives the recording a length that can be recognised on the sent
  // message, where 0:03 to 0:09 pass.
  await expect(page.getByText("0:03")).toBeVisible();

  failUpload(service);
  await button(page, "Send voice message").press("Enter");
  await expect(notice(page, "Couldn't send the recording.")).toBeVisible();
  await expect(page.getByText("Recording kept")).toBeVisible();
  // While the assistant is held, there is time to open another chat in the middle of the
  // transcription. The message must then turn up in the chat it was recorded for, not in the one
  // that is open when the text arrives.
  assistant.hold();
  await button(page, "Send voice message").press("Enter");
  await expect(page.getByText("Transcribing…")).toBeVisible();
  await page.getByRole("link", { name: "Lisbon in November" }).click();
  await expect(button(page, "Record a voice message")).toBeVisible();
  assistant.letGo();
  await page.getByRole("link", { name: "Where the Nasser kitchen stands" }).click();
  await button(page, "Transcript").click();
  const sent = message(page, "Where does the Nasser kitchen stand?");
  // The recorder's file doesn't say how long it is.
  await expect(sent).toContainText(/0:0[3-9]/);
  // The player stands at its beginning: sending or opening the message hasn't played it.
  await expect(sent.getByRole("slider")).toHaveAttribute("aria-valuenow", "0");
  // The draft was neither sent along with the recording nor lost with the change of chat.
  await expect(composer(page)).toHaveValue("By the way:");
});

test("dictation lands behind what is written, also when its first upload fails", async ({
  page,
  service,
}) => {
  await plugInMicrophone(page);
  await openNewChat(page, service, "dictation");
  await button(page, "Record a voice message").click();
  const dialog = page.getByRole("dialog", { name: "Listening" });
  await expect(dialog).toBeVisible();
  await expectInOrder(page);
  failUpload(service);
  // Enter ends the listening and starts the upload that is refused. Escape then closes the dialog
  // but not the recording, which can still be turned into text without being spoken again.
  await page.keyboard.press("Enter");
  await expect(page.getByRole("dialog", { name: "Recording kept" })).toBeVisible();
  await page.keyboard.press("Escape");
  await expect(page.getByRole("dialog")).toHaveCount(0);
  await button(page, "Turn the recording into text").click();
  await expect(composer(page)).toHaveValue("By the way: Where does the Nasser kitchen stand?");

  await button(page, "Record a voice message").click();
  await button(page, "Stop recording").click();
  // The pattern asks for a blank before the new sentence and nothing behind it, so a second
  // dictation is added to the first and doesn't replace it.
  await expect(composer(page)).toHaveValue(/ What did Omar send\?$/);
  await expect(composer(page)).toBeFocused();

  // Both ways out must drop the recording and give the focus back to the button that began it.
  for (const leave of [() => page.keyboard.press("Escape"), () => page.mouse.click(5, 5)]) {
    await button(page, "Record a voice message").click();
    await expect(dialog).toBeVisible();
    await leave();
    await expect(button(page, "Record a voice message")).toBeFocused();
  }
  // The refused upload, its repetition and the second dictation make three. The two recordings
  // that were left add none.
  expect(timesAsked(service, "/v1/media")).toBe(3);
});

for (const mode of ["message", "dictation"] as const) {
  test(`a refused microphone is told, and nothing else changes: ${mode}`, async ({ page, service }) => {
    await refuseMicrophone(page);
    await openNewChat(page, service, mode);
    await button(page, "Record a voice message").press("Enter");
    await expect(notice(page, "No microphone access")).toBeVisible();
    // The focus returns to the button, so whoever came by keyboard can try again from the same
    // place.
    await expect(button(page, "Record a voice message")).toBeFocused();
    await expect(composer(page)).toHaveValue("By the way:");
  });
}

test("after two minutes the microphone is off, and nothing is sent unasked", async ({
  page,
  service,
  clock,
}) => {
  await plugInMicrophone(page);
  await openNewChat(page, service);
  await button(page, "Record a voice message").click();
  await expect(page.getByText("Speak — ORVIK is listening")).toBeVisible();
  // Stops at 119 seconds, shown as 1:59, to see that the recording still runs. The one second
  // after that reaches the limit of 120.
  await clock.runFor(119_000);
  await expect(page.getByText("1:59")).toBeVisible();
  await clock.runFor(1_000);
  await expect(page.getByText("Limit reached — send or cancel")).toBeVisible();
  await button(page, "Cancel").click();
  await expect(button(page, "Record a voice message")).toBeVisible();
  // Reaching the limit only stops the recording, and Cancel throws it away, so no upload may have
  // been made.
  expect(timesAsked(service, "/v1/media")).toBe(0);
});

test("a full quota is called by its name", async ({ page, service }) => {
  await plugInMicrophone(page);
  await openNewChat(page, service);
  // The constant assertion keeps "refuse" a literal type; without it, kind would widen to any
  // string.
  const refusal = { kind: "refuse", status: 402, code: "quota_exceeded" } as const;
  service.controls.fail({ path: "/v1/media", method: "POST", how: refusal });
  await button(page, "Record a voice message").click();
  await button(page, "Send voice message").click();
  await expect(notice(page, "limit")).toBeVisible();
});

test("the service tells why there is no text", async ({ page, service }) => {
  await plugInMicrophone(page);
  await openNewChat(page, service);
  // A transcript of blanks counts as no speech, while a reason given by the service gets a notice
  // of its own. Both rounds use the same chat, so the second also shows that recording works again
  // after a failure.
  for (const [heard, text] of [
    [{ transcript: " " }, "No speech recognised."],
    [{ status_reason: "transcription is not configured" }, "Speech recognition isn't enabled"],
  ] as const) {
    service.controls.hear(heard);
    await button(page, "Record a voice message").click();
    await button(page, "Send voice message").click();
    await expect(notice(page, text)).toBeVisible();
  }
  // Neither recording may leave an empty message behind in the chat.
  await expect(page.locator("[data-message]")).toHaveCount(0);
});
