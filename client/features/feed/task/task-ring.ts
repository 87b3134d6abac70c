/*
 * Turns a task into the state of its progress ring: a fixed step and tone for each status, and a
 * percentage on top while it runs.
 */
import type { RingState } from "~/client/features/proposals/progress-ring";
import { type Task, type TaskStatus, taskDisplayProgress, taskStatus } from "./task";

const rings = {
  running: { step: 2, tone: "acting" },
  awaiting: { step: 2, tone: "yourTurn" },
  done: { step: 3, tone: "done" },
  failed: { step: 2, tone: "failed" },
  stopped: { step: 2, tone: "muted" },
} satisfies Record<TaskStatus, RingState>;

export function taskRingState(task: Task): RingState {
  const status = taskStatus(task);
  // Spreading makes a new object, so one task's progress never ends up in the shared table.
  return status === "running" ? { ...rings.running, progress: taskDisplayProgress(task) } : rings[status];
}
