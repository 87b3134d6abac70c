/*
 * Reads paged lists through a real query observer and the shared query cache, with only the
 * network replaced. showList puts a list on screen over a fake service and hands back that
 * service, so a test can change its messages or take it down between two reads. A test waits for
 * the cache to fall idle before it looks at the list or at the addresses asked for.
 */
import { InfiniteQueryObserver, notifyManager } from "@tanstack/react-query";
import { afterEach, expect, test, vi } from "vitest";
import { z } from "zod";
import { queryClient, refreshQueries } from "~/client/base/query-cache";
import { definePages, rereadOlderPages, toPagedList } from "./pages";

const pagesOf = (kind: { growsAtStart?: true }) =>
  definePages({
    path: (filter: { unread?: boolean }) => ["/v1/mail/messages", { limit: 2, ...filter }],
    answer: z.object({
      items: z.array(z.object({ id: z.number() })),
      next_cursor: z.string().nullish(),
    }),
    ...kind,
  });
const plainPages = pagesOf({});

// The tests share one cache and most use the same query key, so pages left there would show up in
// the next test.
afterEach(() => {
  queryClient.clear();
  vi.unstubAllGlobals();
});

/** A list on screen, of messages that the service has in pages of two. */
function showList(messages: { id: number }[], { isDown = false, pages = plainPages } = {}) {
  const asked: string[] = [];
  const service = { messages, isDown };
  vi.stubGlobal("location", new URL("https://orvik.test/"));
  vi.stubGlobal("fetch", async (address: URL) => {
    asked.push(address.search);
    if (service.isDown) return Response.json({}, { status: 400 });
    // The cursor is a plain offset, and a missing one gives 0. A message put in front therefore
    // shifts what a later cursor finds.
    const start = Number(address.searchParams.get("cursor"));
    const isLast = start + 2 >= service.messages.length;
    return Response.json({
      items: service.messages.slice(start, start + 2),
      next_cursor: isLast ? null : String(start + 2),
    });
  });
  const observer = new InfiniteQueryObserver(queryClient, {
    ...pages.listOptions({ unread: true }),
    retry: false,
  });
  const list = () => toPagedList(observer.getCurrentResult());
  const seen: number[][] = [];
  // Subscribing is what starts the first read. From then on the ids of each announced state are
  // noted, passing ones included.
  observer.subscribe(notifyManager.batchCalls(() => seen.push(list().items.map(({ id }) => id))));
  const idle = () => vi.waitFor(() => expect(queryClient.isFetching()).toBe(0));
  return { asked, service, list, seen, idle };
}

test("a list is read page by page, and an item that moved between two reads stands there once", async () => {
  const { asked, service, list, idle } = showList([{ id: 1 }, { id: 2 }, { id: 3 }]);
  expect(list()).toMatchObject({ state: "loading", items: [] });
  await idle();
  expect(list()).toMatchObject({ state: "ready", items: [{ id: 1 }, { id: 2 }], hasMore: true });

  service.messages.unshift({ id: 0 });
  // Cursor 2 now finds 2 and 3, so 2 arrives a second time and must be dropped. The second call
  // must not send a request of its own.
  list().loadMore();
  list().loadMore();
  await idle();
  expect(list()).toMatchObject({ state: "ready", items: [{ id: 1 }, { id: 2 }, { id: 3 }], hasMore: false });
  expect(asked).toEqual(["?limit=2&unread=true", "?limit=2&unread=true&cursor=2"]);
});

test("what can't be read is said, keeps what was read, and is read by trying again", async () => {
  const { service, list, idle } = showList([{ id: 1 }, { id: 2 }, { id: 3 }], { isDown: true });
  await idle();
  expect(list()).toMatchObject({ state: "error", items: [] });
  service.isDown = false;
  list().retry();
  await idle();
  service.isDown = true;
  list().loadMore();
  await idle();
  expect(list()).toMatchObject({ state: "partial", items: [{ id: 1 }, { id: 2 }], hasMore: true });
  service.isDown = false;
  // In the partial state this asks for the further page; after the first failure, with nothing
  // read, it read the list from its start.
  list().retry();
  await idle();
  expect(list()).toMatchObject({ state: "ready", items: [{ id: 1 }, { id: 2 }, { id: 3 }] });
});

test("a further page that is asked for while the list is read anew doesn't keep it old", async () => {
  const { service, list, idle } = showList([{ id: 1 }, { id: 2 }, { id: 3 }]);
  await idle();
  // Had the old first page stayed, cursor 2 would find nothing among the two messages left, and
  // the list would still show 1 and 2.
  service.messages.shift();
  refreshQueries("/v1/mail");
  list().loadMore();
  await idle();
  expect(list().items).toEqual([{ id: 2 }, { id: 3 }]);
});

test("a change of items reaches every page, also while a further one is being read", async () => {
  const { service, list, seen, idle } = showList([{ id: 1 }, { id: 2 }, { id: 3 }]);
  await idle();
  list().loadMore();
  service.messages.splice(1, 1);
  plainPages.changeItems((item) => (item.id === 2 ? null : item));
  // Emptied after the change, so that only states announced from here on are checked for a
  // returning 2.
  seen.length = 0;
  await idle();
  expect(list().items).toEqual([{ id: 1 }, { id: 3 }]);
  expect(seen.flat()).not.toContain(2);
});

test("a list that grows at its start reads its newest page anew and keeps the rest, as long as they join", async () => {
  const messages = [5, 4, 3, 2, 1].map((id) => ({ id }));
  const { asked, service, list, idle } = showList(messages, { pages: pagesOf({ growsAtStart: true }) });
  const ids = () => list().items.map(({ id }) => id);
  await idle();
  for (const _ of [1, 2]) {
    list().loadMore();
    await idle();
  }
  asked.length = 0;
  service.messages = [6, 5, 4, 3, 2, 1].map((id) => ({ id }));
  refreshQueries("/v1/mail");
  await idle();
  // The newest page comes back as 6, 5 and gets the known 4 appended; the older pages come from
  // the cache, hence the single request.
  expect(ids()).toEqual([6, 5, 4, 3, 2, 1]);
  expect(asked).toHaveLength(1);

  service.messages = [6, 5, 3, 2, 1].map((id) => ({ id }));
  // Without this, 6 and 5 would join the known page and 4 would stay, though the service no longer
  // has it.
  rereadOlderPages("/v1/mail");
  refreshQueries("/v1/mail");
  await idle();
  expect(ids()).toEqual([6, 5, 3, 2, 1]);

  // The newest page, 9 and 8, shares nothing with the known one, so all three pages are read anew
  // and end at 4.
  service.messages = [9, 8, 7, 6, 5, 4, 3, 2, 1].map((id) => ({ id }));
  refreshQueries("/v1/mail");
  await idle();
  expect(ids()).toEqual([9, 8, 7, 6, 5, 4]);
  // An answer without a next cursor is never joined to older items, even though 9 is known.
  service.messages = [{ id: 9 }];
  refreshQueries("/v1/mail");
  await idle();
  expect([ids(), list().hasMore]).toEqual([[9], false]);
});
