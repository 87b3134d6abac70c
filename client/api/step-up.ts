import type { z } from "zod";
import { sessionTransport } from "~/client/platform/bridge";
import { type AuthMethod, AuthSessionStore, noteSignIn } from "~/client/stores/session";
import { defineMutation } from "./endpoint";
import { ApiError, isApiError } from "./errors";
import type { ScopedRequestOptions } from "./request-options";
import { publicCookieRequest } from "./session/presets";
import { awaitPendingRefresh, refreshSession } from "./session/refresh";
import { installSignIn } from "./session/tokens";

/*
 * Calls that prove the user once more. In the desktop application they carry the refresh token, so the request
 * core must not renew it under their hands: they are sent, renewed and sent again here.
 */

interface RefreshTokenBody {
  refresh_token: string;
}

/** The two forms of one call: with the refresh token in its body, and with the session cookie. */
export interface StepUpCall<Fields, Answer> {
  body: (body: Fields & RefreshTokenBody, options?: ScopedRequestOptions) => Promise<Answer>;
  cookie: (body: Fields, options?: ScopedRequestOptions) => Promise<Answer>;
}

interface StepUpDeclaration<Answer> {
  name: string;
  method?: "POST" | "DELETE";
  /** The path of the form with the token. That with the cookie lies below "/v1/auth/web". */
  path: string;
  answer: z.ZodType<Answer>;
}

export function defineStepUp<Fields extends object, Answer = unknown>(
  declaration: StepUpDeclaration<Answer>,
): StepUpCall<Fields, Answer> {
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
  return { body, cookie };
}

export const STEP_UP_REQUEST_OPTIONS = { auth: "no-refresh" } satisfies ScopedRequestOptions;

interface StepUpOptions {
  timeoutMs?: number;
}

/** Sends the call. The session stays as it is. */
export async function stepUpRequest<Fields, Answer>(
  call: StepUpCall<Fields, Answer>,
  fields: Fields,
  options?: StepUpOptions,
): Promise<Answer> {
  const { answer } = await sendStepUpWithResend(call, fields, options);
  return answer;
}

/**
 * Sends a call that replaces the session, and installs the new one from its answer. A token that was renewed
 * meanwhile changes nothing about that: the answer may hold what the service tells only once.
 */
export async function stepUpWithRefresh<Fields, Answer>(
  call: StepUpCall<Fields, Answer>,
  fields: Fields,
  method?: AuthMethod,
): Promise<Answer> {
  const { answer, session } = await sendStepUpWithResend(call, fields);
  if (!session.isSameSignIn()) throw stepUpUnauthorizedError();
  installSignIn(answer, { method, remember: session.persistSession });
  return answer;
}

interface StepUpSession {
  sessionGeneration: number;
  refreshToken: string | null;
  persistSession: boolean;
  isSameSignIn: () => boolean;
}

interface Answered<Answer> {
  answer: Answer;
  /** The session that the attempt was sent for. */
  session: StepUpSession;
}

interface Refused {
  refusal: ApiError;
  session: StepUpSession;
}

async function sendStepUpWithResend<Fields, Answer>(
  call: StepUpCall<Fields, Answer>,
  fields: Fields,
  options?: StepUpOptions,
): Promise<Answered<Answer>> {
  const first = await sendStepUpOnce(call, fields, options);
  if ("answer" in first) return first;
  if (!isSameStepUpSession(first.session)) throw first.refusal;

  const refresh = await refreshSession();
  if (refresh.status === "retryable" || refresh.status === "invalid-response") throw refresh.error;
  if (refresh.status === "missing-credential") throw signOutUnauthorized();
  if (refresh.status !== "refreshed") throw first.refusal;

  const second = await sendStepUpOnce(call, fields, options);
  if ("answer" in second) return second;
  throw isSameStepUpSession(second.session) ? signOutUnauthorized() : second.refusal;
}

async function sendStepUpOnce<Fields, Answer>(
  call: StepUpCall<Fields, Answer>,
  fields: Fields,
  options?: StepUpOptions,
): Promise<Answered<Answer> | Refused> {
  await awaitPendingRefresh();
  const session = stepUpSessionSnapshot();
  try {
    return {
      answer: await sendStepUp(call, fields, session, { ...options, ...STEP_UP_REQUEST_OPTIONS }),
      session,
    };
  } catch (error) {
    if (isApiError(error) && error.status === 401) return { refusal: error, session };
    throw error;
  }
}

function sendStepUp<Fields, Answer>(
  call: StepUpCall<Fields, Answer>,
  fields: Fields,
  { refreshToken }: StepUpSession,
  options: ScopedRequestOptions,
): Promise<Answer> {
  if (sessionTransport() === "cookie") return call.cookie(fields, options);
  if (refreshToken === null) throw signOutUnauthorized();
  return call.body({ ...fields, refresh_token: refreshToken }, options);
}

function stepUpSessionSnapshot(): StepUpSession {
  const { sessionGeneration, refreshToken, persistSession } = AuthSessionStore.getState();
  return { sessionGeneration, refreshToken, persistSession, isSameSignIn: noteSignIn() };
}

function isSameStepUpSession({ sessionGeneration, refreshToken }: StepUpSession): boolean {
  const now = AuthSessionStore.getState();
  return now.sessionGeneration === sessionGeneration && now.refreshToken === refreshToken;
}

const stepUpUnauthorizedError = () => new ApiError(401, "Unauthorized", null, { code: "session_invalid" });

function signOutUnauthorized(): ApiError {
  AuthSessionStore.getState().signOut();
  return stepUpUnauthorizedError();
}
