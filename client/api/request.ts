import { RefusalCounterStore, StaffRefusalCounterStore } from "~/client/base/connectivity";
import { AuthSessionStore, noteSignIn } from "~/client/base/session";
import { applyCircleHeader, reportCircleRefusal, resolveCircleHeader } from "./circle-header";
import {
  ApiError,
  errorCodeFromBody,
  isStaffRefusal,
  isVerificationRequiredCode,
  parseRetryAfter,
  scopeRefusalCode,
} from "./errors";
import type { RequestOptions, ScopedRequestOptions } from "./request-options";
import { awaitSessionChange, refreshSession } from "./session/refresh";
import {
  createDeadline,
  type Deadline,
  defaultRequestTimeoutMs,
  requestFailure,
  resolveApiAddress,
  sendToApi,
} from "./transport";

/** How often one request goes out again after a refresh before a refusal ends the session. */
const maxRefreshResends = 1;

type BlobRequest = { responseType: "blob" };
type StreamRequest = { responseType: "stream" };
type ByteStream = ReadableStream<Uint8Array<ArrayBuffer>>;

/**
 * Calls the service with the session's token. Resolves to the answer's JSON value, its bytes or its stream, and
 * to null when the answer is empty; rejects with an `ApiError` or, when the caller cancelled, with the abort.
 */
export function apiRequest(
  path: string,
  options: RequestOptions & BlobRequest,
  circleId?: string | null,
): Promise<Blob | null>;
export function apiRequest(
  path: string,
  options: RequestOptions & StreamRequest,
  circleId?: string | null,
): Promise<ByteStream | null>;
export function apiRequest(
  path: string,
  options?: RequestOptions,
  circleId?: string | null,
): Promise<unknown>;
export async function apiRequest(
  path: string,
  options: RequestOptions = {},
  circleId: string | null = null,
): Promise<unknown> {
  return send({ path, options, circleId, isSameSignIn: noteSignIn() }, 0);
}

/** The same for the endpoints and for addresses that the service hands out: the open circle goes along. */
export function apiMutator(path: string, options: ScopedRequestOptions & BlobRequest): Promise<Blob | null>;
export function apiMutator(
  path: string,
  options: ScopedRequestOptions & StreamRequest,
): Promise<ByteStream | null>;
export function apiMutator(path: string, options?: ScopedRequestOptions): Promise<unknown>;
export async function apiMutator(
  path: string,
  { circle, ...options }: ScopedRequestOptions = {},
): Promise<unknown> {
  return apiRequest(
    path,
    options,
    resolveCircleHeader(path, { isPublic: options.auth === "none", scope: circle }),
  );
}

interface Call {
  path: string;
  options: RequestOptions;
  circleId: string | null;
  /** Whether the one who made the call is still signed in. */
  isSameSignIn: () => boolean;
}

async function send(call: Call, refreshes: number): Promise<unknown> {
  const {
    timeoutMs = defaultRequestTimeoutMs,
    auth = "required",
    responseType,
    holdsCookieTurn,
    onStatus,
    ...init
  } = call.options;
  const address = resolveApiAddress(call.path);
  const headers = requestHeaders(call, auth);
  const deadline = createDeadline(timeoutMs, init.signal);
  try {
    const request = { ...init, headers };
    const response = await sendToApi(address, request, deadline, holdsCookieTurn);
    if (response.ok) {
      const answer = await readAnswer(response, responseType, deadline);
      if (auth === "required" && !call.isSameSignIn()) {
        throw new DOMException("The session that asked has ended.", "AbortError");
      }
      onStatus?.(response.status);
      return answer;
    }
    const body = await readErrorBody(response, deadline);
    deadline.stop();
    if (response.status === 401 && auth === "required" && call.isSameSignIn()) {
      const renewal = await renewSession(headers.get("Authorization"), refreshes);
      if (renewal !== "none" && call.isSameSignIn()) {
        return await send(withoutAuthorization(call), renewal === "refreshed" ? refreshes + 1 : refreshes);
      }
    }
    throw refusal(call, auth, response, body);
  } finally {
    deadline.stop();
  }
}

function requestHeaders({ options, circleId }: Call, auth: RequestOptions["auth"]): Headers {
  const headers = new Headers(options.headers);
  const { token } = AuthSessionStore.getState();
  if (auth === "none") headers.delete("Authorization");
  else if (token !== null && !headers.has("Authorization")) headers.set("Authorization", `Bearer ${token}`);
  applyCircleHeader(headers, circleId);
  // The browser writes the type of a form itself, with the boundary of its parts.
  if (options.body instanceof FormData) headers.delete("Content-Type");
  return headers;
}

function withoutAuthorization(call: Call): Call {
  const headers = new Headers(call.options.headers);
  headers.delete("Authorization");
  return { ...call, options: { ...call.options, headers } };
}

/** Only an answer without content reads as null. One that breaks off, takes too long or is no JSON fails. */
async function readAnswer(
  response: Response,
  responseType: RequestOptions["responseType"],
  { signal }: Deadline,
): Promise<unknown> {
  if (response.status === 204) return null;
  if (responseType === "stream") return response.body;
  try {
    if (responseType === "blob") return await response.blob();
    const text = await response.text();
    return text === "" ? null : JSON.parse(text);
  } catch (error) {
    if (error instanceof SyntaxError) {
      throw new ApiError(502, "Unexpected Answer", null);
    }
    throw requestFailure(error, signal);
  }
}

/** A refusal counts by its status, so a body that can't be read doesn't hide it. */
async function readErrorBody(response: Response, { signal }: Deadline): Promise<unknown> {
  try {
    return await response.json();
  } catch (error) {
    const failure = requestFailure(error, signal);
    if (signal.aborted && !(failure instanceof ApiError)) throw failure;
    return null;
  }
}

/** Sees to it that a refused request may go out again: "newer" when a later token came without its doing. */
async function renewSession(
  refused: string | null,
  refreshes: number,
): Promise<"refreshed" | "newer" | "none"> {
  const hasNewerToken = () => {
    const { token } = AuthSessionStore.getState();
    return token !== null && refused !== `Bearer ${token}`;
  };
  // What refused the request may be a change of the session whose answer is still on its way.
  await awaitSessionChange();
  if (hasNewerToken()) return "newer";

  const { token, signOut } = AuthSessionStore.getState();
  if (refreshes >= maxRefreshResends) {
    signOut();
    return "none";
  }
  const result = await refreshSession();
  if (result.status === "refreshed") return "refreshed";
  if (hasNewerToken()) return "newer";
  if (result.status === "retryable" || result.status === "invalid-response") throw result.error;
  // Whoever holds no token has no session to end: a page that still asks as it closes changes nothing.
  if (result.status === "missing-credential" && token !== null) signOut();
  return "none";
}

function refusal(call: Call, auth: RequestOptions["auth"], response: Response, body: unknown): ApiError {
  const code = errorCodeFromBody(body, response.status);
  if (response.status === 403 && call.isSameSignIn()) reportForbidden(call.circleId, auth, code);
  const retryAfterSeconds = parseRetryAfter(response.headers.get("Retry-After"));
  return new ApiError(response.status, response.statusText, body, { code, retryAfterSeconds });
}

function reportForbidden(circleId: string | null, auth: RequestOptions["auth"], code: string): void {
  if (auth === "required") {
    if (isVerificationRequiredCode(code)) AuthSessionStore.getState().setEmailVerificationRequired(true);
    if (code === scopeRefusalCode) RefusalCounterStore.getState().reportRefusal();
    if (isStaffRefusal(code)) StaffRefusalCounterStore.getState().reportRefusal();
  }
  reportCircleRefusal(circleId, code);
}
