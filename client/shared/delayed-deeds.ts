import { create } from "zustand";
import { type CircleScope, currentCircleScope } from "~/client/api/circle-header";
import { onUserLeft } from "~/client/base/session";
import { toast } from "~/client/base/toast";

/** For so long the user can take back what they removed. */
const undoMs = 5000;

interface Deed {
  /** In the space in which the user acted. */
  run: (request: { circle: CircleScope; keepalive?: boolean }) => Promise<unknown>;
  /** Told when it failed. By then it counts as undone. */
  onFailure: (error: unknown) => void;
  /** What happens to it when the page closes before its time: it is done at once, or not at all. */
  whenPageCloses: "do" | "drop";
  notice: string;
  undoLabel: string;
}

/** What was removed on screen and not yet at the service, by name. */
export const WaitingDeeds = create<{ names: readonly string[] }>(() => ({ names: [] }));

const waiting = new Map<string, { deed: Deed; circle: CircleScope; timer: ReturnType<typeof setTimeout> }>();

function forget(name: string): void {
  clearTimeout(waiting.get(name)?.timer);
  waiting.delete(name);
  toast.dismiss(name);
}

const letShow = (name: string) =>
  WaitingDeeds.setState(({ names }) => ({ names: names.filter((one) => one !== name) }));

async function carryOut(name: string, keepalive = false): Promise<void> {
  const waits = waiting.get(name);
  if (!waits) return;
  const { deed, circle } = waits;
  forget(name);
  try {
    await deed.run({ circle, keepalive });
  } catch (error) {
    deed.onFailure(error);
  }
  // Whatever became of it, the lists tell.
  letShow(name);
}

function undo(name: string): void {
  forget(name);
  letShow(name);
}

/**
 * Does something after a while, and offers to take it back exactly as long as that is possible. The same name once more
 * replaces the deed that waits.
 */
export function doLater(name: string, deed: Deed): void {
  forget(name);
  const timer = setTimeout(() => void carryOut(name), undoMs);
  waiting.set(name, { deed, circle: currentCircleScope(), timer });
  WaitingDeeds.setState(({ names }) => ({ names: [...names.filter((one) => one !== name), name] }));
  toast.success(deed.notice, {
    id: name,
    // It goes with the deed, not with a clock of its own that stands still under the pointer.
    duration: Number.POSITIVE_INFINITY,
    action: { label: deed.undoLabel, onClick: () => undo(name) },
  });
}

/** Does at once all that waits, as before the user signs out. */
export const finishDeeds = (): Promise<unknown> =>
  Promise.all([...waiting.keys()].map((name) => carryOut(name)));

globalThis.addEventListener?.("pagehide", () => {
  for (const [name, { deed }] of waiting) {
    if (deed.whenPageCloses === "do") void carryOut(name, true);
    else undo(name);
  }
});

onUserLeft(() => {
  for (const name of [...waiting.keys()]) undo(name);
});
