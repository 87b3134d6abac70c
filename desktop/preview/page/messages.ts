/** What a page's side of the preview is told when its document starts. */
export interface BridgeSettings {
  /** The page's way to the main process stands under this name until the page's side takes it away. */
  transportName: string;
  /** Under this name the main process finds the page's side. */
  deliveryName: string;
  /** Where pages of a private scheme live in the browser: their host and scheme. */
  schemeOfHost: Record<string, string>;
  platform: string;
  arguments: string[];
}

/** What a page's side asks of the main process. */
export type PageCall =
  | { kind: "invoke" | "send"; channel: string; args: unknown[] }
  | { kind: "check-permission" | "request-permission"; permission: string; mediaTypes: string[] };

export type PageAnswer = { value: unknown } | { error: string };

export type Transport = (call: PageCall) => Promise<PageAnswer>;
