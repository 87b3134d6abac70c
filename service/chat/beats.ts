import type { Doer } from "~/service/circles/doer";
import type { World } from "~/service/world";
import type { FixKind, PendingCallRecord, Suggestion } from "./protocol";

/** What the assistant does next while it works on a message; a script is a list of these. */
export type Beat =
  | { does: "think"; text: string }
  /** What was asked about before has been allowed or not. */
  | { does: "use"; call: Call; isAllowed?: boolean }
  | { does: "say"; text: string }
  /** Waits for decisions, carries out what was allowed and goes on with what that leads to. */
  | { does: "ask"; calls: AskedCall[]; next: (allowed: Call[]) => Beat[] }
  | { does: "suggest"; suggestions: Suggestion[] }
  | { does: "wait"; seconds: number }
  | { does: "fail" };

type Args = Record<string, unknown>;

/**
 * The use of a tool: what it answers, and what it changes in the owner's world. Its name tells the area, by which a member
 * may have it or not. What it is about stands first among its arguments.
 */
export type Call = {
  tool: string;
  args: Args;
  result: string;
  /** Whoever it is done for is named for it, as if they had done it by hand. */
  change?: (world: World, who: Doer, args: Args) => unknown;
};

export type AskedCall = Call & {
  effect: PendingCallRecord["effect_class"];
  summary: string;
  /** The tool by which something from outside was read that led to this call. */
  source?: string;
  findings?: Finding[];
};

/** Something that the check before sending has found. Its fix changes the call's arguments. */
type Finding = { message: string; fix?: { kind: FixKind; label?: string; args: Args } };

export const think = (text: string): Beat => ({ does: "think", text });
export const use = (tool: string, args: Args, result: string, change?: Call["change"]): Beat => ({
  does: "use",
  call: { tool, args, result, change },
});
/** Blocks of markdown. */
export const say = (...blocks: string[]): Beat => ({ does: "say", text: blocks.join("\n\n") });
export const ask = (calls: AskedCall[], next: (allowed: Call[]) => Beat[]): Beat => ({
  does: "ask",
  calls,
  next,
});
export const suggest = (...suggestions: Suggestion[]): Beat => ({ does: "suggest", suggestions });
export const wait = (seconds: number): Beat => ({ does: "wait", seconds });
export const fail: Beat = { does: "fail" };
