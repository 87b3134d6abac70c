import { covers } from "~/service/core/covers";
import { Refusal } from "~/service/core/refusal";

/** All that a session of the mini app may ask for, each with what lies below it. */
const rights: readonly [method: "GET" | "any", path: string][] = [
  ["GET", "/v1/me"],
  ["GET", "/v1/events"],
  ["GET", "/v1/briefs"],
  ["GET", "/v1/connections"],
  ["GET", "/v1/media"],
  ["any", "/v1/proposals"],
  ["any", "/v1/tasks"],
  ["any", "/v1/calendar"],
  ["any", "/v1/schedules"],
  ["any", "/v1/conversations"],
  ["any", "/v1/agent/runs"],
];

export function checkMiniAppRight(method: string, path: string) {
  const isAllowed = rights.some(
    ([known, pattern]) => [method, "any"].includes(known) && covers(pattern, path),
  );
  if (!isAllowed) throw new Refusal(403, { code: "insufficient_scope" });
}
