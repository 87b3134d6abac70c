import { apiOrigin } from "~/client/base/build-settings";
import { ConnectivityStore } from "~/client/base/connectivity";
import { tabLocks } from "~/client/base/device-storage";
import { awaitService, isGatewayFailure } from "~/client/base/outage";
import { ApiError, isApiError, networkError, timeoutError } from "./errors";

export const defaultRequestTimeoutMs = 30_000;

/** The API's origin; in a browser, the page's own unless the build names another. */
export const apiBaseUrl = (): string => apiOrigin || location.origin;

/** Resolves an API path, or an address that the service handed out. Nothing but the API itself is ever asked. */
export function resolveApiAddress(path: string): URL {
  const address = parseAddress(path, apiBaseUrl());
  if (address?.origin !== apiBaseUrl()) {
    throw new ApiError(0, "Refused Address", null, { code: "address_refused" });
  }
  return address;
}

/** Null also for an address with a tab or a line break, which would be read as if they weren't there. */
export function parseAddress(text: string, base?: string): URL | null {
  return !/[\t\n\r]/.test(text) && URL.canParse(text, base) ? new URL(text, base) : null;
}

export interface Deadline {
  /** Aborted by the time-out, or by the caller. */
  signal: AbortSignal;
  /** The time runs only while the request is really on its way. */
  start: () => void;
  stop: () => void;
}

export function createDeadline(timeoutMs: number, callerSignal?: AbortSignal | null): Deadline {
  const controller = new AbortController();
  const timeOut = () => controller.abort(new DOMException("timeout", "TimeoutError"));
  let timer: ReturnType<typeof setTimeout> | undefined;
  return {
    signal: callerSignal ? AbortSignal.any([callerSignal, controller.signal]) : controller.signal,
    start: () => {
      timer = setTimeout(timeOut, timeoutMs);
    },
    stop: () => clearTimeout(timer),
  };
}

/** Whether the request core itself gave the request up because its time was over. */
function isTimeoutError(error: unknown): boolean {
  return error instanceof DOMException && error.name === "TimeoutError" && error.message === "timeout";
}

/**
 * What really ended a request. Browsers report an abort in the middle of a body by an error of their own, so
 * the signal is asked first.
 */
export function requestFailure(error: unknown, signal: AbortSignal): unknown {
  const failure = signal.aborted ? signal.reason : error;
  if (isTimeoutError(failure)) return timeoutError();
  return failure instanceof TypeError ? networkError() : failure;
}

/**
 * Each answer to the session cookie may replace it, and an old one ends the session. So requests that carry it go
 * out one at a time across all tabs of the browser, and whatever must not cut one off waits for its turn, too.
 */
export async function takeCookieTurn<Result>(
  work: () => Result | Promise<Result>,
  signal?: AbortSignal,
): Promise<Result> {
  return tabLocks()?.request("orvik.session-cookie", { signal }, work) ?? work();
}

/** Sends a request. When it gets no answer, the service is asked until there is one. */
export async function sendToApi(
  address: URL,
  request: RequestInit,
  deadline: Deadline,
  holdsCookieTurn = false,
): Promise<Response> {
  const { signal } = deadline;
  const carriesCookie = request.credentials === "include";
  // A request with the cookie outlives the page that is left, or the cookie in its answer would be lost.
  const keepalive = carriesCookie || request.keepalive;
  const send = () => {
    deadline.start();
    // A browser keeps answers on the disk, where they would outlast a sign-out.
    return fetch(address, { ...request, signal, keepalive, cache: "no-store" });
  };
  const { setOffline } = ConnectivityStore.getState();
  try {
    const response = await (carriesCookie && !holdsCookieTurn ? takeCookieTurn(send, signal) : send());
    setOffline(false);
    if (isGatewayFailure(response.status)) void awaitService();
    return response;
  } catch (error) {
    const failure = requestFailure(error, signal);
    if (isApiError(failure)) {
      if (failure.code === "network_error") setOffline(true);
      void awaitService();
    }
    throw failure;
  }
}
