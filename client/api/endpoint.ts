import {
  queryOptions as keyedOptions,
  type QueryKey,
  skipToken,
  type UseMutationOptions,
  type UseQueryOptions,
  type UseQueryResult,
  useMutation as useCachedMutation,
  useQuery as useCachedQuery,
} from "@tanstack/react-query";
import { refreshQueries } from "~/client/base/query-cache";
import { addOnce, type Twins } from "./add-once";
import type { RecordChange } from "./cached-records";
import { currentCircleScope, noteSpace } from "./circle-header";
import { type Address, addressText, callEndpoint, type Declaration, inputKey } from "./endpoint-call";
import { inTurn } from "./in-turn";
import type { ScopedRequestOptions } from "./request-options";
import { keepChanges, showWhileSaving, useWithUnsaved } from "./unsaved-changes";

type QuerySettings<Answer, Data> = Partial<Omit<UseQueryOptions<Answer, Error, Data>, "initialData">>;

interface QueryCall<Answer, Data = Answer> {
  /** Settings of the query cache. They replace the endpoint's own, its key included. */
  query?: QuerySettings<Answer, Data>;
  request?: ScopedRequestOptions;
}

type KeyedQueryResult<Data> = UseQueryResult<Data> & { queryKey: QueryKey };

interface QueryDeclaration<Answer> extends Declaration<Answer> {
  /** How long an answer counts as fresh, where that differs from the cache's own rule. */
  staleTime?: number;
  /** "POST" where the reading makes what is read. */
  method?: "GET" | "POST";
}

/**
 * Declares an endpoint that is read. With a constant path its functions take only options; with a path made from
 * an input they take that input first, and the hook waits while it is absent.
 *
 *     export const contact = defineQuery({ path: (id: string) => apiPath`/v1/contacts/${id}`, answer: contactSchema });
 *     export const { fetch: getContact, queryKey: contactQueryKey, useQuery: useContact } = contact;
 */
export function defineQuery<Input, Answer>(
  declaration: QueryDeclaration<Answer> & { path: (input: Input) => Address },
): QueryByInput<Input, Answer>;
export function defineQuery<Answer>(
  declaration: QueryDeclaration<Answer> & { path: string },
): PlainQuery<Answer>;
export function defineQuery<Input, Answer>({
  path,
  ...declaration
}: QueryDeclaration<Answer> & { path: string | ((input: Input) => Address) }):
  | PlainQuery<Answer>
  | QueryByInput<Input, Answer> {
  return typeof path === "string" ? plainQuery(path, declaration) : queryByInput(path, declaration);
}

type PlainQuery<Answer> = ReturnType<typeof plainQuery<Answer>>;
type QueryByInput<Input, Answer> = ReturnType<typeof queryByInput<Input, Answer>>;

function plainQuery<Answer>(path: string, declaration: QueryDeclaration<Answer>) {
  const query = queryByInput((_: "") => path, declaration);
  return {
    path: () => path,
    fetch: (options?: ScopedRequestOptions) => query.fetch("", options),
    queryKey: () => query.queryKey(""),
    queryOptions: <Data = Answer>(call?: QueryCall<Answer, Data>) => query.queryOptions("", call),
    useQuery: <Data = Answer>(call?: QueryCall<Answer, Data>) => query.useQuery("", call),
  };
}

function queryByInput<Input, Answer>(
  address: (input: Input) => Address,
  { staleTime, method = "GET", ...declaration }: QueryDeclaration<Answer>,
) {
  const path = (input: Input) => addressText(address(input));

  const fetch = async (input: Input, options?: ScopedRequestOptions): Promise<Answer> =>
    callEndpoint(declaration, address(input), { ...options, method });

  const queryOptions = <Data = Answer>(input: Input, { query, request }: QueryCall<Answer, Data> = {}) =>
    keyedOptions<Answer, Error, Data>({
      queryKey: inputKey(address, input),
      queryFn: ({ signal }) => fetch(input, { ...request, signal }),
      ...(staleTime === undefined ? {} : { staleTime }),
      ...query,
    });

  return {
    path,
    fetch,
    queryKey: (input: Input) => queryOptions(input).queryKey,
    queryOptions,
    useQuery<Data = Answer>(input: Input | null | undefined, call?: QueryCall<Answer, Data>) {
      const isAbsent = input === null || input === undefined;
      const options = isAbsent ? absentInput : queryOptions(input, call);
      const select = useWithUnsaved(options.queryKey, call?.query?.select);
      return withQueryKey(useCachedQuery<Answer, Error, Data>({ ...options, select }), options.queryKey);
    },
  };
}

const absentInput: { queryKey: QueryKey; queryFn: typeof skipToken } = {
  queryKey: ["absent"],
  queryFn: skipToken,
};

/** Adds the key without copying the result: the cache watches which of its fields a screen reads. */
function withQueryKey<Data>(result: UseQueryResult<Data>, queryKey: QueryKey): KeyedQueryResult<Data> {
  return Object.create(result, { queryKey: { value: queryKey, enumerable: true } });
}

interface MutationDeclaration<Input, Answer> extends Declaration<Answer> {
  /** The mutation's key. */
  name: string;
  method?: "POST" | "PUT" | "PATCH" | "DELETE";
  path: string | ((input: Input) => Address);
  /** Goes out as JSON, or as a form when it is one, and not at all when it is undefined. */
  body?: (input: Input) => unknown;
  /**
   * Stands in for `body` where the record has to be read anew first, with the options that it is given: because the body
   * is the whole record, and the input holds only what the user changed, or to compare it with what the user was shown.
   * What can't be read isn't changed.
   */
  wholeBody?: (input: Input, options: ScopedRequestOptions) => Promise<unknown>;
  /**
   * What becomes of cached records. It shows at once, and no longer when the service refuses it. Such changes go out
   * one after another when they have the same path, as do those with a `wholeBody`.
   */
  shows?: (input: Input) => RecordChange | readonly RecordChange[];
  /**
   * For what would stand there twice when the user presses again after a lost answer: finds everything that looks like
   * what is added.
   */
  twins?: (input: Input, options: ScopedRequestOptions) => Promise<Twins<Answer>>;
  /** What the answer says of cached records, such as their new state. */
  keeps?: (answer: Answer, input: Input) => RecordChange;
  /**
   * The paths whose answers the change makes old. Whatever is cached there or below is read anew, also when the
   * change failed: it may have been made all the same, or been refused because something had changed elsewhere.
   */
  refreshes?: readonly string[];
}

interface MutationCall<Input, Answer> {
  /** Settings of the mutation. They replace the endpoint's own, its key included. */
  mutation?: UseMutationOptions<Answer, Error, Input>;
}

/**
 * Declares an endpoint that changes something. One input fills path and body and says what shows meanwhile. Answer
 * and change are kept only while the space is open in which the user acted.
 *
 *     export const { useMutation: useRenameContact } = defineMutation({
 *       name: "renameContact",
 *       method: "PATCH",
 *       path: ({ id }: { id: string; name: string }) => apiPath`/v1/contacts/${id}`,
 *       body: ({ name }) => ({ name }),
 *       answer: contactSchema,
 *       shows: ({ id, name }) => ({ path: "/v1/contacts", id, change: { name } }),
 *       refreshes: ["/v1/memories"],
 *     });
 */
export function defineMutation<Input = void, Answer = unknown>({
  name,
  method = "POST",
  path: declaredPath,
  body,
  wholeBody,
  shows,
  twins,
  keeps,
  refreshes = [],
  ...declaration
}: MutationDeclaration<Input, Answer>) {
  const address = typeof declaredPath === "string" ? () => declaredPath : declaredPath;
  const path = (input: Input) => addressText(address(input));

  async function fetch(input: Input, options?: ScopedRequestOptions): Promise<Answer> {
    const circle = options?.circle ?? declaration.request?.circle ?? currentCircleScope();
    const isInPlace = noteSpace(circle);
    const send = async () => {
      const request = requestBody(wholeBody ? await wholeBody(input, { circle }) : body?.(input));
      return callEndpoint(declaration, address(input), {
        keepalive: shows && mayOutlivePage(request),
        ...options,
        circle,
        method,
        body: request,
      });
    };
    const findTwins = twins && (() => twins(input, { circle }));
    const sendOnce = () =>
      findTwins
        ? addOnce({ name: JSON.stringify([circle, path(input), input]), add: send, findTwins })
        : send();
    const sendInTurn = () =>
      shows || wholeBody ? inTurn(path(input), sendOnce, { leavesWithPage: true }) : sendOnce();
    try {
      const answer = await (shows
        ? showWhileSaving([shows(input)].flat(), isInPlace, sendInTurn)
        : sendInTurn());
      if (keeps) keepChanges([keeps(answer, input)], isInPlace);
      return answer;
    } finally {
      refreshQueries(...refreshes);
    }
  }

  const mutationOptions = ({ mutation }: MutationCall<Input, Answer> = {}) => ({
    mutationKey: [name],
    mutationFn: (input: Input) => fetch(input),
    ...mutation,
  });

  return {
    path,
    fetch,
    mutationKey: [name],
    mutationOptions,
    useMutation: (call?: MutationCall<Input, Answer>) => useCachedMutation(mutationOptions(call)),
  };
}

/** What shows as changed has to arrive, also when the page is closed at once. Browsers allow that to small requests only. */
const mayOutlivePage = (body: BodyInit | undefined) =>
  body === undefined || (typeof body === "string" && body.length < 4096);

function requestBody(body: unknown): BodyInit | undefined {
  return body === undefined || body instanceof FormData ? body : JSON.stringify(body);
}
