import type { FixKind, PendingCallRecord, Suggestion } from "./protocol";

/** What the assistant does next while it works on a message. A scene is a list of these. */
export type Beat =
  | { does: "think"; text: string }
  | { does: "use"; call: Call; isAllowed: boolean }
  | { does: "say"; text: string }
  /** Waits for decisions on calls, carries the allowed ones out and goes on with what they lead to. */
  | { does: "ask"; calls: AskedCall[]; next: (allowed: Call[]) => Beat[] }
  | { does: "suggest"; suggestions: Suggestion[] }
  | { does: "wait"; seconds: number }
  | { does: "fail" };

/** The use of a tool and what comes of it. */
export type Call = { tool: string; args: Record<string, unknown>; result: string };

export type AskedCall = Call & {
  effect: PendingCallRecord["effect_class"];
  summary: string;
  /** The tool whose result from outside the call follows. */
  source?: string;
  findings?: Finding[];
};

/** What the check before sending has found. The fix changes the call's arguments. */
export type Finding = {
  message: string;
  fix?: { kind: FixKind; label?: string; args: Record<string, unknown> };
};

export const think = (text: string): Beat => ({ does: "think", text });
export const use = (tool: string, args: Record<string, unknown>, result: string): Beat => ({
  does: "use",
  call: { tool, args, result },
  isAllowed: true,
});
export const say = (text: string): Beat => ({ does: "say", text });
export const ask = (calls: AskedCall[], next: (allowed: Call[]) => Beat[]): Beat => ({
  does: "ask",
  calls,
  next,
});
export const suggest = (...suggestions: Suggestion[]): Beat => ({ does: "suggest", suggestions });
export const wait = (seconds: number): Beat => ({ does: "wait", seconds });
export const fail: Beat = { does: "fail" };
