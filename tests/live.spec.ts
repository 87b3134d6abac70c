import { type BrowserContext, expect, type Page } from "@playwright/test";
import { enterAsMaya, test } from "./journey";
import { type TestService, timesAsked } from "./service";

/** Tabs with the recent chats, to which the journey adds others elsewhere. */
async function openTabs(context: BrowserContext, service: TestService, count: number) {
  const pages: Page[] = [];
  for (const _ of Array(count)) {
    const page = await context.newPage();
    if (pages.length === 0) await enterAsMaya(page, service);
    await page.goto("/mail");
    await expect(page.getByRole("button", { name: /^Account menu/ })).toBeVisible();
    pages.push(page);
  }
  await expect.poll(() => timesAsked(service, "/v1/events")).toBe(1);
  const { controls, samplePerson } = service;
  return {
    pages,
    cutStream: controls.dropStreams,
    async expectToHearOf(length: number) {
      controls.addLongChat(samplePerson.email, length);
      for (const page of pages) await expect(page.getByText(`${length} messages`)).toBeVisible();
    },
  };
}

test("what is done elsewhere appears in every tab, also when it was done while nobody listened", async ({
  context,
  service,
}) => {
  const { pages, cutStream, expectToHearOf } = await openTabs(context, service, 6);
  await expectToHearOf(3);
  cutStream();
  await expectToHearOf(4);
  service.controls.expireAccessTokens();
  cutStream();
  await expectToHearOf(5);
  // The first tab listened for all.
  await pages.shift()?.close();
  await expectToHearOf(6);
});

test("a machine that slept notices within seconds that its stream is dead", async ({
  clock,
  context,
  service,
}) => {
  await openTabs(context, service, 1);
  await clock.fastForward("08:00:00");
  await clock.runFor(4000);
  await expect.poll(() => timesAsked(service, "/v1/events")).toBe(2);
});
