import { type Query, QueryClient, type QueryKey, replaceEqualDeep } from "@tanstack/react-query";

const freshForMs = 60_000;

/** How often a failed query is tried again; screens with their own retry test use it as their bound. */
export const defaultQueryRetries = 1;

/** What the service doesn't have won't be there a moment later. */
export const retryUnlessGone = (failures: number, error: Error): boolean =>
  failures < defaultQueryRetries && !("status" in error && error.status === 404);

/** What the service answered, shared by all screens. The session store empties it when the account changes. */
export const queryClient = new QueryClient({
  defaultOptions: {
    queries: {
      staleTime: freshForMs,
      gcTime: 5 * freshForMs,
      retry: retryUnlessGone,
      refetchOnWindowFocus: false,
      // The page refetches by itself when the connection returns.
      refetchOnReconnect: false,
      // A request made offline fails and says so, instead of waiting unseen.
      networkMode: "always",
    },
    mutations: { networkMode: "always" },
  },
});

const queryCache = queryClient.getQueryCache();

/**
 * Says that what lies at these API paths or below them has changed: what is on screen is read anew at once, the
 * rest when it is next shown. A read that is under way ends first, so that changes which come faster than answers
 * never keep a list from being shown; then it is made once more, since its answer may be from before the change.
 */
export function refreshQueries(...paths: string[]): void {
  const predicate = ({ queryKey }: Query) => paths.some((path) => isAtOrBelow(path, queryKey));
  for (const query of queryCache.findAll({ predicate, fetchStatus: "fetching" })) overtake(query);
  void queryClient.invalidateQueries({ predicate }, { cancelRefetch: false });
}

/** Waits until what is on screen of these API paths has been read, well or not. */
export async function whenRead(...paths: string[]): Promise<void> {
  const predicate = ({ queryKey }: Query) => paths.some((path) => isAtOrBelow(path, queryKey));
  while (queryCache.findAll({ predicate, type: "active", fetchStatus: "fetching" }).length > 0) {
    await new Promise<void>((resolve) => {
      const stop = queryCache.subscribe(({ type }) => {
        if (type !== "updated") return;
        stop();
        // A read that was overtaken by a change begins anew at once.
        setTimeout(resolve);
      });
    });
  }
}

/** Reads what is on screen of these API paths anew and waits for it; the rest is read when it is next shown. */
export function readAnew(...paths: string[]): Promise<void> {
  refreshQueries(...paths);
  return whenRead(...paths);
}

const retryMs = 5_000;

/** Waits until nothing that is cached of an API path is older than its last change, however long that takes. */
export function whenRenewed(path: string): Promise<void> {
  const predicate = ({ queryKey }: Query) => isAtOrBelow(path, queryKey);
  const isOld = () => queryCache.findAll({ predicate }).some(({ state }) => state.isInvalidated);
  return new Promise((resolve) => {
    const retry = setInterval(() => {
      void queryClient.refetchQueries({ predicate, type: "active", stale: true }, { cancelRefetch: false });
    }, retryMs);
    // Other events come before it is known whether a read was overtaken.
    const stop = queryCache.subscribe(({ type }) => (type === "updated" || type === "removed") && check());
    check();

    function check() {
      if (isOld()) return;
      clearInterval(retry);
      stop();
      resolve();
    }
  });
}

/** A change of an answer, whatever its shape. Made twice it does no more than made once. */
type AnswerChange = (answer: unknown) => unknown;

/** Changes what is cached, for good. It grows no fresher by that, and a read that is under way doesn't undo it. */
export function changeAnswers<Answer>(
  predicate: (query: Query) => boolean,
  change: (answer: Answer) => Answer,
): void;
export function changeAnswers(predicate: (query: Query) => boolean, change: AnswerChange): void {
  for (const query of queryCache.findAll({ predicate })) {
    changeAnswer(query, change);
    if (query.state.fetchStatus === "fetching") overtake(query, change);
  }
}

function changeAnswer(query: Query, change: AnswerChange): void {
  const { data } = query.state;
  if (data === undefined) return;
  const changed = change(data);
  // Thousands of records take longer to compare than a frame lasts: whoever holds so many keeps the same ones itself.
  const isShared = query.options.structuralSharing !== false;
  query.setState({ data: isShared ? replaceEqualDeep(data, changed) : changed });
}

/** Reads that began before a change, with the changes that their answers may lack. */
const overtaken = new WeakMap<Query, readonly AnswerChange[]>();

function overtake(query: Query, ...changes: AnswerChange[]): void {
  overtaken.set(query, [...(overtaken.get(query) ?? []), ...changes]);
}

queryCache.subscribe((event) => {
  if (event.type !== "updated") return;
  const { query, action } = event;
  // A further page takes the place of a read that was to renew the ones before it.
  if (action.type === "fetch" && action.meta?.fetchMore && query.state.isInvalidated) overtake(query);
  const changes = overtaken.get(query);
  if (query.state.fetchStatus !== "idle" || !changes) return;
  overtaken.delete(query);
  for (const change of changes) changeAnswer(query, change);
  void queryClient.invalidateQueries({ queryKey: query.queryKey, exact: true });
});

/** A key's path is its first element that begins with "/". */
export function pathOfKey(queryKey: QueryKey): string | undefined {
  return queryKey.find(
    (element): element is string => typeof element === "string" && element.startsWith("/"),
  );
}

export const isAtOrBelow = (path: string, queryKey: QueryKey): boolean =>
  `${pathOfKey(queryKey)}/`.startsWith(`${path}/`);
