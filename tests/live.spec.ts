import { type BrowserContext, expect, type Page } from "@playwright/test";
import { enterAsMaya, test } from "./journey";
import { type TestService, timesAsked } from "./service";

/** Opens tabs that show the tasks. The answer changes a task elsewhere. */
async function openTasks(context: BrowserContext, service: TestService, tabs: number) {
  let title = "Choose the oak";
  await context.route("**/v1/tasks", (route) => route.fulfill({ json: { items: [{ id: "t1", title }] } }));
  const pages: Page[] = [];
  for (const _ of Array(tabs)) {
    const page = await context.newPage();
    if (pages.length === 0) await enterAsMaya(page, service);
    await page.goto("/pages/live.html");
    await expect(page.getByRole("listitem")).toHaveText(title);
    pages.push(page);
  }
  await expect.poll(() => timesAsked(service, "/v1/events")).toBe(tabs);
  return {
    change(newTitle: string) {
      title = newTitle;
    },
    async expectShown() {
      for (const page of pages) await expect(page.getByRole("listitem")).toHaveText(title);
    },
  };
}

test("what is changed elsewhere appears in every tab, also when the stream was cut meanwhile", async ({
  context,
  service,
}) => {
  const { change, expectShown } = await openTasks(context, service, 2);
  change("Choose the walnut");
  service.controls.announceChange(service.samplePerson.email);
  await expectShown();

  change("Choose the ash");
  service.controls.dropStreams();
  await expectShown();

  change("Choose the teak");
  service.controls.expireAccessTokens();
  service.controls.dropStreams();
  await expectShown();
});

test("a machine that slept notices that its stream is dead", async ({ clock, context, service }) => {
  const { change, expectShown } = await openTasks(context, service, 1);
  change("Choose the walnut");
  await clock.fastForward("08:00:00");
  await clock.runFor(5000);
  await expectShown();
});
