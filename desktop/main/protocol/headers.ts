import { API_ORIGIN } from "~/desktop/main/build-settings";

const API_ORIGIN_WSS = API_ORIGIN.replace(/^http/, "ws");

const CSP_DIRECTIVES = [
  "default-src 'self'",
  "script-src 'self' 'unsafe-inline' 'wasm-unsafe-eval'",
  "style-src 'self' 'unsafe-inline'",
  "img-src 'self' data: blob: https:",
  "media-src 'self' blob:",
  "worker-src 'self' blob:",
  "frame-src 'self' blob:",
  `connect-src 'self' ${API_ORIGIN} ${API_ORIGIN_WSS}`,
  "font-src 'self'",
  "object-src 'none'",
  "frame-ancestors 'none'",
];

/** Set on every answer of the page protocol. */
export const RESPONSE_HEADERS = {
  "Cross-Origin-Opener-Policy": "same-origin",
  "Cross-Origin-Embedder-Policy": "credentialless",
  "Cross-Origin-Resource-Policy": "same-origin",
  "Content-Security-Policy": `${CSP_DIRECTIVES.join("; ")};`,
  "Referrer-Policy": "no-referrer",
} as const;
