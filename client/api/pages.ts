import {
  type InfiniteData,
  infiniteQueryOptions,
  type Query,
  type QueryFunctionContext,
  type QueryKey,
  skipToken,
  type UseInfiniteQueryOptions,
  type UseInfiniteQueryResult,
  useInfiniteQuery,
} from "@tanstack/react-query";
import { changeAnswers, isAtOrBelow, queryClient } from "~/client/base/query-cache";
import { mapRecords, recordWith } from "./cached-records";
import { type Address, callEndpoint, type Declaration, inputKey } from "./endpoint-call";
import type { ScopedRequestOptions } from "./request-options";
import { useWithUnsaved } from "./unsaved-changes";

interface PageOf<Item> {
  items: Item[];
  /** Leads to the next page; the last one has none. */
  next_cursor?: string | null;
}

interface PagesDeclaration<Input, Page> extends Declaration<Page> {
  /** The path and the parameters of every page. */
  path: (input: Input) => Address;
  /** How long an answer counts as fresh, where that differs from the cache's own rule. */
  staleTime?: number;
  /**
   * A list that grows at its start: a change reads its newest page anew and keeps what was read further down, as long
   * as the two join. Without this, as many pages are read as there were.
   */
  growsAtStart?: boolean;
}

/** Settings of the query cache that a list's hook takes. */
type ListSettings<Page extends PageOf<unknown>> = Pick<
  Partial<UseInfiniteQueryOptions<Page, Error, Page["items"], QueryKey, string | null>>,
  "enabled" | "refetchInterval"
>;

/** A list as far as it has been read. */
export interface PagedList<Item> {
  /** "error" when nothing could be read, "partial" when a further page could not. */
  state: "loading" | "ready" | "partial" | "error";
  error: Error | null;
  /** Each item once, at its first place. */
  items: readonly Item[];
  hasMore: boolean;
  isLoadingMore: boolean;
  loadMore: () => void;
  /** Reads again what could not be read. */
  retry: () => void;
}

/**
 * Declares a list that comes page by page. Its hook waits while the input is null.
 *
 *     export const { queryKey: tasksQueryKey, useList: useTasks } = definePages({
 *       path: (filter: TaskFilter) => ["/v1/tasks", filter],
 *       answer: z.object({ items: z.array(taskSchema), next_cursor: z.string().nullish() }),
 *     });
 */
export function definePages<Page extends PageOf<{ id: string | number }>, Input = void>({
  path,
  staleTime,
  growsAtStart = false,
  ...declaration
}: PagesDeclaration<Input, Page>) {
  const queryKey = (input: Input): QueryKey => ["infinite", ...inputKey(path, input)];

  async function readPage(
    input: Input,
    { pageParam, signal, client, queryKey: key }: QueryFunctionContext<QueryKey, string | null>,
  ): Promise<Page> {
    const before = growsAtStart ? client.getQueryData<InfiniteData<Page>>(key) : undefined;
    const known = before && !outgrown.has(before) && before.pages[before.pageParams.indexOf(pageParam)];
    if (known && pageParam !== firstPage) return known;
    const page = await callEndpoint(declaration, pageAddress(path(input), pageParam), {
      method: "GET",
      signal,
    });
    const joined = known && joinToOlder(page, known);
    if (known && !joined) outgrown.add(before);
    return joined || page;
  }

  const listOptions = (input: Input | null, settings?: ListSettings<Page>) =>
    infiniteQueryOptions({
      queryKey: input === null ? ["absent"] : queryKey(input),
      queryFn: input === null ? skipToken : (context) => readPage(input, context),
      initialPageParam: firstPage,
      getNextPageParam: ({ next_cursor }: Page) => next_cursor || null,
      select: joinPages<Page["items"][number]>,
      meta: { list: path },
      ...(staleTime === undefined ? {} : { staleTime }),
      ...settings,
    });

  return {
    queryKey,
    listOptions,
    useList(input: Input | null, settings?: ListSettings<Page>) {
      const options = listOptions(input, settings);
      const select = useWithUnsaved(options.queryKey, options.select);
      return toPagedList(useInfiniteQuery({ ...options, select }));
    },
    /** Reads the list anew, as far as it takes to find an item. */
    async find(
      input: Input,
      id: string | number,
      options: ScopedRequestOptions,
    ): Promise<Page["items"][number]> {
      let cursor = firstPage;
      for (;;) {
        const { items, next_cursor }: Page = await callEndpoint(
          declaration,
          pageAddress(path(input), cursor),
          {
            ...options,
            method: "GET",
          },
        );
        cursor = next_cursor || null;
        if (cursor === null || items.some((item) => item.id === id)) return recordWith({ id }, items);
      }
    },
    /** Changes the items of every list of this kind, as far as it has been read; null takes an item away. */
    changeItems(change: (item: Page["items"][number]) => Page["items"][number] | null): void {
      changeAnswers(
        ({ meta }) => meta?.list === path,
        (answer) => mapRecords(answer, change),
      );
    },
  };
}

/** What was read of lists and doesn't join their newest page any more. */
const outgrown = new WeakSet<object>();

/** Has the next read of the lists at a path take the older pages too, after a change that isn't only at their start. */
export function rereadOlderPages(path: string): void {
  const predicate = ({ queryKey }: Query) => isAtOrBelow(path, queryKey);
  for (const { state } of queryClient.getQueryCache().findAll({ predicate })) {
    if (typeof state.data === "object" && state.data) outgrown.add(state.data);
  }
}

/** Always the same, for whoever watches for changes. */
const nothing: never[] = [];

export function toPagedList<Item>(list: UseInfiniteQueryResult<Item[]>): PagedList<Item> {
  const { data: items, error, isFetchingNextPage, fetchNextPage } = list;
  const isPartial = list.isFetchNextPageError && !isFetchingNextPage;
  const loadMore = () => {
    if (!isFetchingNextPage) void fetchNextPage();
  };
  return {
    state: items ? (isPartial ? "partial" : "ready") : error ? "error" : "loading",
    error,
    items: items ?? nothing,
    hasMore: list.hasNextPage,
    isLoadingMore: isFetchingNextPage,
    loadMore,
    retry: isPartial ? loadMore : () => void list.refetch(),
  };
}

declare module "@tanstack/react-query" {
  interface Register {
    /** The lists of one declaration are known by it, whatever their parameters. */
    queryMeta: { list?: unknown };
  }
}

const firstPage: string | null = null;

function pageAddress(address: Address, cursor: string | null): Address {
  const [path, parameters] = typeof address === "string" ? [address] : address;
  return [path, { ...parameters, cursor: cursor ?? undefined }];
}

/** The newest page, made to end where it ended before; null when the two have nothing in common. */
function joinToOlder<Page extends PageOf<{ id: string | number }>>(page: Page, before: Page): Page | null {
  const places = new Map(before.items.map(({ id }, place) => [id, place]));
  const lastKnown = page.items.findLast(({ id }) => places.has(id));
  if (!lastKnown || !page.next_cursor || !before.next_cursor) return null;
  const older = before.items.slice((places.get(lastKnown.id) ?? 0) + 1);
  return { ...page, items: [...page.items, ...older], next_cursor: before.next_cursor };
}

/** An item that moved to another page between two reads would stand there twice. */
function joinPages<Item extends { id: string | number }>({ pages }: InfiniteData<{ items: Item[] }>): Item[] {
  const itemById = new Map<string | number, Item>();
  for (const item of pages.flatMap(({ items }) => items)) {
    if (!itemById.has(item.id)) itemById.set(item.id, item);
  }
  return [...itemById.values()];
}
