/*
 * Answers a ping with pong and the caller's own ts.
 */
import { handle } from "./serve";

export function registerPingHandler() {
  handle("app:ping", ({ ts }) => ({ pong: true, ts }));
}
