/** The runtime's numbers for the network errors that a page load meets. */
const codes: Record<string, number> = {
  ERR_ABORTED: -3,
  ERR_FILE_NOT_FOUND: -6,
  ERR_TIMED_OUT: -7,
  ERR_BLOCKED_BY_CLIENT: -20,
  ERR_CONNECTION_CLOSED: -100,
  ERR_CONNECTION_RESET: -101,
  ERR_CONNECTION_REFUSED: -102,
  ERR_NAME_NOT_RESOLVED: -105,
  ERR_INTERNET_DISCONNECTED: -106,
  ERR_ADDRESS_UNREACHABLE: -109,
};
const ERR_FAILED = -2;

export interface LoadError {
  name: string;
  code: number;
}

/** Finds the network error that a message of the browser speaks of. */
export function readLoadError(message: string): LoadError {
  const name =
    message.match(/ERR_[A-Z_]+/)?.[0] ?? (/interrupted|closed/.test(message) ? "ERR_ABORTED" : "ERR_FAILED");
  return { name, code: codes[name] ?? ERR_FAILED };
}
