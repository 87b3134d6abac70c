import { Surface } from "./surface";

type Headers = Record<string, string>;
type HeadersListener = (
  details: { url: string; requestHeaders: Headers },
  proceed: (change: { requestHeaders?: Headers }) => void,
) => void;

/** Hears of the requests that the main process starts, not of those that pages send. */
export class WebRequest extends Surface {
  #onHeaders: HeadersListener | null = null;

  onBeforeSendHeaders(_filter: { urls: string[] }, listener: HeadersListener | null) {
    this.#onHeaders = listener;
  }

  /** The headers that a request to an address goes out with. */
  headersFor(url: string, requestHeaders: Headers): Promise<Headers> {
    return new Promise((resolve) => {
      if (!this.#onHeaders) return resolve(requestHeaders);
      this.#onHeaders({ url, requestHeaders }, (change) => resolve(change.requestHeaders ?? requestHeaders));
    });
  }
}
