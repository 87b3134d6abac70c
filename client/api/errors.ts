/** The longest wait that the client believes when the service asks for one. */
const maxRetryAfterSeconds = 86_400;

interface ApiErrorDetails {
  code?: string;
  retryAfterSeconds?: number | null;
}

/** A call to the service that failed. The status is 0 when no answer arrived. */
export class ApiError extends Error {
  override readonly name = "ApiError";
  readonly code: string;
  readonly retryAfterSeconds: number | null;

  constructor(
    readonly status: number,
    readonly statusText: string,
    readonly body: unknown,
    { code = `http_${status}`, retryAfterSeconds = null }: ApiErrorDetails = {},
  ) {
    super(`API request failed: ${status} ${statusText}`);
    this.code = code;
    this.retryAfterSeconds = retryAfterSeconds;
  }
}

export const isApiError = (error: unknown): error is ApiError => error instanceof ApiError;

/** The service's refusal to a session that may do only some things. */
export const scopeRefusalCode = "insufficient_scope";

/** Its refusals to whoever isn't staff, and to staff who signed in without their second factor. */
export const staffRefusalCodes = {
  notStaff: "admin_required",
  noSecondFactor: "admin_mfa_required",
} as const;

export const isStaffRefusal = (code: string): boolean =>
  Object.values<string>(staffRefusalCodes).includes(code);

export const isNotFound = (error: unknown): boolean => isApiError(error) && error.status === 404;

/** Whether the caller itself gave the request up. */
export function isAbortError(error: unknown): boolean {
  return error instanceof DOMException && error.name === "AbortError";
}

export const timeoutError = () => new ApiError(0, "Timeout", null, { code: "timeout" });
export const networkError = () => new ApiError(0, "Network Error", null, { code: "network_error" });

/** Whether the service may answer the same request later. */
export function isRetryableStatus(status: number): boolean {
  return status === 408 || status === 429 || status >= 500;
}

/** Whether nobody knows what became of a request: it may have been carried out without an answer that says so. */
export const isUnanswered = (error: unknown): boolean =>
  isApiError(error) && (error.status === 0 || error.status >= 500);

/** The service's own code of a failed answer: its code, else its problem type, else a title in snake_case. */
export function errorCodeFromBody(body: unknown, status: number): string {
  const { code, type, title } = fieldsOf(body);
  if (isFilledText(code)) return code;
  if (isFilledText(type) && type !== "about:blank") return type;
  if (isFilledText(title) && /^[a-z][a-z0-9]*(_[a-z0-9]+)+$/.test(title)) return title;
  return `http_${status}`;
}

/** Reads a "Retry-After" header that holds whole seconds. */
export function parseRetryAfter(header: string | null): number | null {
  const text = header?.trim() ?? "";
  return /^\d+$/.test(text) && Number(text) <= maxRetryAfterSeconds ? Number(text) : null;
}

export function isVerificationRequiredCode(code: string): boolean {
  return code === "email_not_verified" || code === "verification_required";
}

interface ValidationItem {
  loc: unknown[];
}

/** What a refused form names: the path of each field that did not pass. */
export function apiValidationErrors(error: unknown): ValidationItem[] {
  const { errors } = fieldsOf(bodyOf(error));
  return Array.isArray(errors) ? errors.filter(isValidationItem) : [];
}

function isValidationItem(item: unknown): item is ValidationItem {
  return Array.isArray(fieldsOf(item).loc);
}

export function apiErrorHasField(error: unknown, field: string): boolean {
  return apiValidationErrors(error).some(({ loc }) => loc.includes(field));
}

export function errorBodyString(error: unknown, field: string): string | undefined {
  const value = fieldsOf(bodyOf(error))[field];
  return typeof value === "string" ? value : undefined;
}

export function errorBodyInteger(error: unknown, field: string): number | undefined {
  const value = fieldsOf(bodyOf(error))[field];
  return Number.isInteger(value) ? Number(value) : undefined;
}

/** When the request may be tried again, in epoch milliseconds, by the answer's "Retry-After" header. */
export function retryAtFromHeader(error: unknown, now = Date.now()): number | null {
  const seconds = isApiError(error) ? error.retryAfterSeconds : null;
  return seconds === null ? null : now + seconds * 1000;
}

/** The same by the header or, without one, by the field "retry_after" of the body. */
export function retryAtFromError(error: unknown, now = Date.now()): number | null {
  const byHeader = retryAtFromHeader(error, now);
  if (byHeader !== null) return byHeader;
  const seconds = errorBodyInteger(error, "retry_after");
  const isBelievable = seconds !== undefined && seconds >= 0 && seconds <= maxRetryAfterSeconds;
  return isBelievable ? now + seconds * 1000 : null;
}

const accountNotFoundCodes = ["account_not_found", "email_not_found", "user_not_found"];

export function isAccountNotFoundError(error: unknown): boolean {
  return isApiError(error) && (error.status === 404 || accountNotFoundCodes.includes(error.code));
}

function bodyOf(error: unknown): unknown {
  return isApiError(error) ? error.body : null;
}

function fieldsOf(value: unknown): Record<string, unknown> {
  return typeof value === "object" && value !== null ? { ...value } : {};
}

function isFilledText(value: unknown): value is string {
  return typeof value === "string" && value !== "";
}
