/*
 * Checks that a member's access means the same in the service's answers and in what the interface
 * offers. The table `areas` says what each level adds, and `startMembership` lets Maya set Lina's
 * grants and Lina try every listed request. One test is made for each area: it raises the level
 * step by step while the expected requests pile up, then looks at search and navigation with the
 * highest level set. A last test covers how mentions in the chat depend on access to contacts.
 */
import { expect, type Page } from "@playwright/test";
import { cast } from "~/service/sample/cast";
import { button, enterAs, enterAsMaya, test } from "./journey";
import type { TestService } from "./service";

/**
 * Lowest first: the loop below adds up what the levels open, so another order would expect the
 * wrong requests.
 */
const levels = ["off", "view", "prepare", "send"] as const;

interface Area {
  /** What a member is offered who may look at it. */
  navigation?: string;
  /**
   * How the only group of search results begins; without it the search has to say that it isn't
   * available.
   */
  search?: string;
  /** What each level opens besides what the levels before it do. */
  view: string[];
  /**
   * Left out, the level adds nothing: tasks name no `send`, so "send" there has to open just what
   * "prepare" does.
   */
  prepare?: string[];
  send?: string[];
}

/** What prepares something for the owner, whatever it is. */
const drafts = ["GET /v1/proposals?prepared_by=me", "POST /v1/proposals/prepare"];

/**
 * The keys are the names that the grants go by in the service. A request may stand under several
 * areas: "GET /v1/media/1" opens with mail at "prepare" and with chat at "view".
 */
const areas: Record<string, Area> = {
  calendar: {
    navigation: "Calendar",
    view: ["GET /v1/calendar/events"],
    prepare: drafts,
    send: ["POST /v1/calendar/events", "PATCH /v1/calendar/events/google/1", "DELETE /v1/schedules/1"],
  },
  tasks: {
    navigation: "Feed",
    view: ["GET /v1/tasks", "GET /v1/renewals"],
    prepare: ["DELETE /v1/tasks/1", "POST /v1/renewals"],
  },
  mail: {
    navigation: "Mail",
    search: "Mail",
    view: ["GET /v1/mail/search"],
    prepare: [...drafts, "POST /v1/mail/follow-ups", "GET /v1/media/1"],
    send: ["POST /v1/mail/send"],
  },
  messengers: {
    navigation: "Messengers",
    search: "Telegram",
    view: ["GET /v1/messenger/telegram/search"],
    prepare: [...drafts, "POST /v1/messenger/telegram/follow-ups"],
    send: ["POST /v1/messenger/telegram/dialogs/1/messages"],
  },
  contacts: {
    navigation: "Memory",
    view: ["GET /v1/contacts"],
    prepare: ["POST /v1/contacts", "DELETE /v1/contacts/1"],
  },
  memory: {
    navigation: "Memory",
    search: "Memory",
    view: ["GET /v1/memories"],
    prepare: ["POST /v1/memories", "DELETE /v1/memories/1"],
  },
  needs_you: { navigation: "Proactivity", view: ["GET /v1/proposals", "GET /v1/proposals?prepared_by=me"] },
  chat: { navigation: "New chat", view: ["GET /v1/conversations", "GET /v1/media/1"] },
};

/**
 * No area lists these, so they are expected to be refused at every level; they are tried along
 * with the rest through `everyRequest`.
 */
const ownersAlone = [
  "GET /v1/asks",
  "GET /v1/media",
  "GET /v1/off-limits",
  "GET /v1/storage/files",
  "POST /v1/connections",
  "DELETE /v1/conversations/1",
];

const opensOf = ({ view, prepare = [], send = [] }: Area) => ({ off: [], view, prepare, send });
/**
 * The set drops repeats such as the shared `drafts`. Its order is the one in which both sides of
 * the comparison below are filtered.
 */
const everyRequest = [
  ...new Set([
    ...Object.values(areas).flatMap((area) => Object.values(opensOf(area)).flat()),
    ...ownersAlone,
  ]),
];

/** Lina, whom Maya lets into little. */
async function startMembership(page: Page, elsewhere: Page, service: TestService) {
  const [mayas, linas] = [await enterAsMaya(elsewhere, service), await enterAs(page, service, cast.lina)];
  const request = (token: string, method: string, path: string, more: object = {}) =>
    page.request.fetch(path, { method, headers: { Authorization: `Bearer ${token}`, ...more } });
  // The first circle in Lina's list. Its `id` serves both as the member whom Maya changes and as
  // the circle that Lina's requests name in their header.
  const [{ id }] = await (await request(linas, "GET", "/v1/circles")).json();
  return {
    id,
    async letInto(given: Record<string, string>) {
      // Names every area, so nothing is left over from an earlier call: `{ mail: "view" }` sends
      // mail as "view" and the other seven as "off".
      const grants = Object.fromEntries(Object.keys(areas).map((area) => [area, given[area] ?? "off"]));
      const headers = { Authorization: `Bearer ${mayas}` };
      const data = { preset: "custom", grants };
      expect((await page.request.patch(`/v1/circle/members/${id}`, { headers, data })).ok()).toBe(true);
    },
    /** The requests that the service doesn't refuse. */
    async findOpen() {
      // All requests go out at once, deletions among them, so none may count on what another
      // leaves behind.
      const statuses = await Promise.all(
        everyRequest.map(async (one) => {
          const [method = "", path = ""] = one.split(" ");
          return (await request(linas, method, path, { "X-Orvik-Circle": id })).status();
        }),
      );
      // Only 403 counts as refused. A 404 for an id that doesn't exist, or a 400 for a missing
      // body, still means that the member was let through.
      return everyRequest.filter((_, index) => statuses[index] !== 403);
    },
  };
}

for (const [name, area] of Object.entries(areas)) {
  test(`who is let into ${name} alone is offered what the service gives, and nothing else`, async ({
    page,
    elsewhere,
    service,
  }) => {
    const { id, letInto, findOpen } = await startMembership(page, elsewhere, service);
    const opened: string[] = [];
    for (const level of levels) {
      await letInto({ [name]: level });
      opened.push(...opensOf(area)[level]);
      // For mail at "prepare" this expects the search, both drafts, the follow-ups and the media
      // file. The level is passed along to name the failing step.
      expect(await findOpen(), level).toEqual(everyRequest.filter((one) => opened.includes(one)));
    }

    const refused: string[] = [];
    // Listens before the page loads, since the interface shouldn't even ask for what this member
    // is refused.
    page.on("response", (response) => {
      if (response.status() === 403) refused.push(response.url());
    });
    await page.goto(`/feed?circle=${id}`);
    await page.getByRole("button", { name: "Search everywhere" }).click();
    await page.getByPlaceholder("What are you looking for?").fill("kitchen");
    const search = page.getByRole("dialog", { name: "Search everywhere" });
    if (!area.search) await expect(search.getByText("Not available in this circle")).toBeVisible();
    // An empty array wants no group at all, and an array of one wants exactly one.
    await expect(search.getByRole("group")).toHaveText(area.search ? [new RegExp(`^${area.search}`)] : []);
    await page.keyboard.press("Escape");
    const navigation = page.getByRole("navigation", { name: "Primary navigation" });
    await expect(navigation.getByRole("link")).toHaveText(area.navigation ?? []);
    expect(refused).toEqual([]);
  });
}

test("whoever may chat in a circle mentions those whom they may see, and hands over no files", async ({
  page,
  elsewhere,
  service,
}) => {
  const { id, letInto } = await startMembership(page, elsewhere, service);
  await letInto({ chat: "prepare" });
  await page.goto(`/chat?circle=${id}`);
  const field = page.getByRole("textbox");
  const contacts = page.getByRole("listbox", { name: "Mention a contact" });
  await field.pressSequentially("@Samir");
  // Shows that the page has taken in the text; a count of 0 straight after the typing would prove
  // little.
  await expect(button(page, "Send")).toBeEnabled();
  await expect(contacts).toHaveCount(0);
  await expect(page.getByRole("button", { name: /Attach|Model/ })).toHaveCount(0);

  await letInto({ chat: "prepare", contacts: "view" });
  await page.evaluate(() => dispatchEvent(new Event("visibilitychange")));
  // Cleared and typed again key by key, so that the mention is looked up with the new access.
  await field.fill("");
  await field.pressSequentially("@Samir");
  await expect(contacts).toHaveText(/Samir Aziz/);
});
