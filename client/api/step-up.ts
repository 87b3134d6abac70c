import type { z } from "zod";
import { refreshQueries } from "~/client/base/query-cache";
import { type AuthMethod, AuthSessionStore, noteSignIn } from "~/client/base/session";
import { sessionTransport } from "~/client/platform/bridge";
import { defineMutation } from "./endpoint";
import { ApiError, isApiError, isUnanswered } from "./errors";
import type { ScopedRequestOptions } from "./request-options";
import { publicCookieRequest } from "./session/presets";
import { changeSession, renewTokens } from "./session/refresh";
import { installSignIn } from "./session/tokens";

/*
 * Calls that prove the user once more. In the desktop application they carry the refresh token, which must not be
 * renewed under their hands: they are sent, renewed and sent again here, as one change of the session.
 */

interface RefreshTokenBody {
  refresh_token: string;
}

/** The two forms of one call: with the refresh token in its body, and with the session cookie. */
interface StepUpCall<Fields, Answer> {
  body: (body: Fields & RefreshTokenBody, options?: ScopedRequestOptions) => Promise<Answer>;
  cookie: (body: Fields, options?: ScopedRequestOptions) => Promise<Answer>;
  /** The paths that the call makes old. They are read anew once its session is in place. */
  refreshes: readonly string[];
}

interface StepUpDeclaration<Answer> {
  name: string;
  method?: "POST" | "DELETE";
  /** The path of the form with the token. That with the cookie lies below "/v1/auth/web". */
  path: string;
  answer: z.ZodType<Answer>;
  refreshes?: readonly string[];
}

export function defineStepUp<Fields extends object, Answer = unknown>({
  refreshes = [],
  ...declaration
}: StepUpDeclaration<Answer>): StepUpCall<Fields, Answer> {
  const { fetch: body } = defineMutation({
    ...declaration,
    body: (fields: Fields & RefreshTokenBody) => fields,
  });
  const { fetch: cookie } = defineMutation({
    ...declaration,
    path: declaration.path.replace(/^\/v1(\/auth)?/, "/v1/auth/web"),
    body: (fields: Fields) => (Object.keys(fields).length > 0 ? fields : undefined),
    request: publicCookieRequest,
  });
  return { body, cookie, refreshes };
}

const STEP_UP_REQUEST_OPTIONS = { auth: "no-refresh" } satisfies ScopedRequestOptions;

interface StepUpOptions {
  timeoutMs?: number;
}

/** The session couldn't be renewed for a call, which has done nothing then. */
class RenewalError extends ApiError {}

/** Whether nobody knows what became of a call: it may have been carried out without an answer that says so. */
export const isStepUpUnanswered = (error: unknown): boolean =>
  isUnanswered(error) && !(error instanceof RenewalError);

/** Sends the call. The session stays as it is. */
export function stepUpRequest<Fields, Answer>(
  call: StepUpCall<Fields, Answer>,
  fields: Fields,
): Promise<Answer> {
  return changeSession(async () => {
    const answer = await sendStepUp(call, fields);
    refreshQueries(...call.refreshes);
    return answer;
  });
}

/**
 * Sends a call that replaces the session, and installs the new one from its answer. Requests that the service
 * refuses in between wait for it.
 */
export function stepUpWithRefresh<Fields, Answer>(
  call: StepUpCall<Fields, Answer>,
  fields: Fields,
  method?: AuthMethod,
): Promise<Answer> {
  return changeSession(async () => {
    const isSameSignIn = noteSignIn();
    const answer = await sendStepUp(call, fields);
    if (!isSameSignIn()) throw stepUpUnauthorizedError();
    await installSignIn(answer, { method });
    refreshQueries(...call.refreshes);
    return answer;
  });
}

/**
 * Sends the call and, when the session's tokens have run out, once more with new ones. For whoever is changing the
 * session already.
 */
export async function sendStepUp<Fields, Answer>(
  call: StepUpCall<Fields, Answer>,
  fields: Fields,
  options?: StepUpOptions,
): Promise<Answer> {
  const isSameSignIn = noteSignIn();
  const isRefusedSession = (error: unknown) => isApiError(error) && error.status === 401 && isSameSignIn();
  try {
    return await sendWithCredential(call, fields, options);
  } catch (error) {
    if (!isRefusedSession(error)) throw error;
    const renewal = await renewTokens();
    if (renewal.status === "retryable" || renewal.status === "invalid-response") {
      const { status, statusText, body, code, retryAfterSeconds } = renewal.error;
      throw new RenewalError(status, statusText, body, { code, retryAfterSeconds });
    }
    if (renewal.status === "missing-credential") throw signOutUnauthorized();
    if (renewal.status !== "refreshed") throw error;
  }
  try {
    return await sendWithCredential(call, fields, options);
  } catch (error) {
    throw isRefusedSession(error) ? signOutUnauthorized() : error;
  }
}

async function sendWithCredential<Fields, Answer>(
  call: StepUpCall<Fields, Answer>,
  fields: Fields,
  options?: StepUpOptions,
): Promise<Answer> {
  const request = { ...options, ...STEP_UP_REQUEST_OPTIONS };
  if (sessionTransport() === "cookie") return call.cookie(fields, request);
  const { refreshToken } = AuthSessionStore.getState();
  if (refreshToken === null) throw signOutUnauthorized();
  return call.body({ ...fields, refresh_token: refreshToken }, request);
}

const stepUpUnauthorizedError = () => new ApiError(401, "Unauthorized", null, { code: "session_invalid" });

function signOutUnauthorized(): ApiError {
  AuthSessionStore.getState().signOut();
  return stepUpUnauthorizedError();
}
