import type { RunActivityEntry } from "../chat-records";

interface RunTraceProps {
  entries: readonly RunActivityEntry[];
}

/** What the assistant did for an answer. */
export function RunTrace({ entries }: RunTraceProps) {
  return entries.length > 0 && <p className="text-muted text-subtitle">{entries.at(-1)?.label}</p>;
}
