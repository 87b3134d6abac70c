import { expect, type Page } from "@playwright/test";
import { say, think } from "~/service/chat/beats";
import { enterAsMaya, test } from "./journey";
import type { TestService } from "./service";

async function openChat(page: Page, service: TestService) {
  await enterAsMaya(page, service);
  await page.goto("/pages/chat.html");
}

async function send(page: Page, text: string) {
  await page.getByLabel("Message").fill(text);
  await page.getByLabel("Message").press("Enter");
}

const messages = (page: Page) => page.getByRole("listitem");

test("messages are answered one after another", async ({ page, service }) => {
  await openChat(page, service);
  service.controls.assistant.plan(think("Hm, what would that be?"), say("One."));
  service.controls.assistant.plan(say("Two."));
  await send(page, "First");
  await send(page, "Second");
  await expect(messages(page)).toHaveText([
    "user: First (sent)",
    "assistant: One. (sent)",
    "user: Second (sent)",
    "assistant: Two. (sent)",
  ]);
  await expect(page.getByRole("status")).toHaveText("idle");
});
