import {
  queryOptions as keyedOptions,
  type QueryKey,
  skipToken,
  type UseMutationOptions,
  type UseMutationResult,
  type UseQueryOptions,
  type UseQueryResult,
  useMutation as useCachedMutation,
  useQuery as useCachedQuery,
} from "@tanstack/react-query";
import { refreshQueries } from "~/client/stores/query-cache";
import { type Address, addressKey, addressText, callEndpoint, type Declaration } from "./endpoint-call";
import type { ScopedRequestOptions } from "./request-options";

type QuerySettings<Answer, Data> = Partial<Omit<UseQueryOptions<Answer, Error, Data>, "initialData">>;

export interface QueryCall<Answer, Data = Answer> {
  /** Settings of the query cache. They replace the endpoint's own, its key included. */
  query?: QuerySettings<Answer, Data>;
  request?: ScopedRequestOptions;
}

type KeyedQueryResult<Data> = UseQueryResult<Data> & { queryKey: QueryKey };

interface QueryDeclaration<Answer> extends Declaration<Answer> {
  /** How long an answer counts as fresh, where that differs from the cache's own rule. */
  staleTime?: number;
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
  { staleTime, ...declaration }: QueryDeclaration<Answer>,
) {
  const path = (input: Input) => addressText(address(input));

  const fetch = async (input: Input, options?: ScopedRequestOptions): Promise<Answer> =>
    callEndpoint(declaration, address(input), { ...options, method: "GET" });

  const queryOptions = <Data = Answer>(input: Input, { query, request }: QueryCall<Answer, Data> = {}) =>
    keyedOptions<Answer, Error, Data>({
      queryKey: addressKey(address(input)),
      queryFn: ({ signal }) => fetch(input, { ...request, signal }),
      ...(staleTime === undefined ? {} : { staleTime }),
      ...query,
    });

  /** An input that can be no part of a path fails like an unknown one; it doesn't break the screen. */
  function optionsOrFailure<Data>(input: Input, call?: QueryCall<Answer, Data>) {
    try {
      return queryOptions(input, call);
    } catch (error) {
      const queryFn = () => Promise.reject(error);
      return keyedOptions<Answer, Error, Data>({ queryKey: ["refused", input], queryFn, retry: false });
    }
  }

  return {
    path,
    fetch,
    queryKey: (input: Input) => queryOptions(input).queryKey,
    queryOptions,
    useQuery<Data = Answer>(input: Input | null | undefined, call?: QueryCall<Answer, Data>) {
      const isAbsent = input === null || input === undefined;
      const options = isAbsent ? absentInput : optionsOrFailure(input, call);
      return withQueryKey(useCachedQuery<Answer, Error, Data>(options), options.queryKey);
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

interface MutationDeclaration<Answer> extends Declaration<Answer> {
  /** The mutation's key. */
  name: string;
  method?: "POST" | "PUT" | "PATCH" | "DELETE";
  /** Keeps what every call's answer says, such as the new state of a cached record. */
  onAnswer?: (answer: Answer) => void;
  /**
   * The paths whose answers the change makes old. Whatever is cached there or below is read anew, also when the
   * change failed: it may have been made all the same, or been refused because something had changed elsewhere.
   */
  refreshes?: readonly string[];
}

export interface MutationCall<Input, Answer, Context = unknown> {
  /** Settings of the mutation. They replace the endpoint's own, its key included. */
  mutation?: UseMutationOptions<Answer, Error, Input, Context>;
  request?: ScopedRequestOptions;
}

/**
 * Declares an endpoint that changes something. One input fills path and body; the body goes out as JSON, or as a
 * form when it is one, and not at all when it is undefined.
 *
 *     export const renameContact = defineMutation({
 *       name: "renameContact",
 *       method: "PATCH",
 *       path: ({ id }: { id: string; name: string }) => apiPath`/v1/contacts/${id}`,
 *       body: ({ name }) => ({ name }),
 *       answer: contactSchema,
 *     });
 */
export function defineMutation<Answer>(
  declaration: MutationDeclaration<Answer> & { path: string; body?: undefined },
): PlainMutation<Answer>;
export function defineMutation<Input, Answer>(
  declaration: MutationDeclaration<Answer> & {
    path: string | ((input: Input) => Address);
    body?: (input: Input) => unknown;
  },
): MutationByInput<Input, Answer>;
export function defineMutation<Input, Answer>({
  path,
  body,
  ...declaration
}: MutationDeclaration<Answer> & {
  path: string | ((input: Input) => Address);
  body?: (input: Input) => unknown;
}): PlainMutation<Answer> | MutationByInput<Input, Answer> {
  if (typeof path !== "string") return mutationByInput(path, body, declaration);
  return body ? mutationByInput(() => path, body, declaration) : plainMutation(path, declaration);
}

type PlainMutation<Answer> = ReturnType<typeof plainMutation<Answer>>;
type MutationByInput<Input, Answer> = ReturnType<typeof mutationByInput<Input, Answer>>;

function plainMutation<Answer>(path: string, declaration: MutationDeclaration<Answer>) {
  const mutation = mutationByInput<void, Answer>(() => path, undefined, declaration);
  return {
    ...mutation,
    path: () => path,
    fetch: (options?: ScopedRequestOptions) => mutation.fetch(undefined, options),
  };
}

function mutationByInput<Input, Answer>(
  address: (input: Input) => Address,
  body: ((input: Input) => unknown) | undefined,
  { name, method = "POST", onAnswer, refreshes = [], ...declaration }: MutationDeclaration<Answer>,
) {
  const path = (input: Input) => addressText(address(input));

  async function fetch(input: Input, options?: ScopedRequestOptions): Promise<Answer> {
    try {
      const answer = await callEndpoint(declaration, address(input), {
        ...options,
        method,
        body: requestBody(body?.(input)),
      });
      onAnswer?.(answer);
      return answer;
    } finally {
      refreshQueries(...refreshes);
    }
  }

  const mutationOptions = <Context = unknown>({
    mutation,
    request,
  }: MutationCall<Input, Answer, Context> = {}): UseMutationOptions<Answer, Error, Input, Context> => ({
    mutationKey: [name],
    mutationFn: (input) => fetch(input, request),
    ...mutation,
  });

  return {
    path,
    fetch,
    mutationKey: [name],
    mutationOptions,
    useMutation: <Context = unknown>(
      call?: MutationCall<Input, Answer, Context>,
    ): UseMutationResult<Answer, Error, Input, Context> => useCachedMutation(mutationOptions(call)),
  };
}

function requestBody(body: unknown): BodyInit | undefined {
  return body === undefined || body instanceof FormData ? body : JSON.stringify(body);
}
