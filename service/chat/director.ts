import { EventEmitter, once } from "node:events";
import type { Beat } from "./beats";

/** What a test tells the assistant. */
export function createDirector() {
  const scripts: Beat[][] = [];
  let write: (text: string) => Beat[] | undefined = () => undefined;
  const signals = new EventEmitter().setMaxListeners(0);
  let pace = 1;
  let isHeld = false;

  return {
    /** 1 is a human pace, 0.5 twice as fast, 0 as fast as it goes. */
    setPace(factor: number) {
      pace = factor;
    },
    /** The next message that nobody has planned for yet is answered by this, whatever it says. */
    plan: (...script: Beat[]) => scripts.push(script),
    /** Every other message is answered by what this makes of it. */
    planBy(writer: typeof write) {
      write = writer;
    },
    /** The assistant stops where it is, until it is let go. */
    hold() {
      isHeld = true;
    },
    letGo() {
      isHeld = false;
      signals.emit("go");
    },
    nextScript: (text: string) => scripts.shift() ?? write(text),
    async pause(ms: number) {
      if (ms * pace > 0) await new Promise((resolve) => setTimeout(resolve, ms * pace));
      if (isHeld) await once(signals, "go");
    },
  };
}
