import { type Grants, ownersAreas, reaches } from "~/service/circles/rights";
import { areaOf, needsFor, sees } from "~/service/circles/sight";
import { type AskedCall, ask, type Beat, type Call, say } from "./beats";

/** Whether somebody may see all that the assistant would look at. */
export const mayRead = (grants: Grants | null, script: readonly Beat[]): boolean =>
  sees(grants, script.flatMap(callsOf));

/** What a scene adds where somebody may see that, too; the rest of its answer stands without it. */
export const ifOpen = (grants: Grants | null, ...script: Beat[]): Beat[] =>
  mayRead(grants, script) ? script : [];

/** Whether nothing of a script has to be left out for them. */
export const mayHave = (grants: Grants | null, script: readonly Beat[]): boolean =>
  mayRead(grants, script) && script.every((beat) => changesOf(beat).every(mayPrepare(grants)));

/** A member who asks: how far they may go, and which questions would bring them an answer. */
type Member = { grants: Grants; isOffered: (question: string) => boolean };

/**
 * What the assistant does of a script for a member, as far as they may do it by hand: it ends before a change that they
 * may not even prepare, and what they may only prepare waits for the owner.
 */
export function scriptFor(member: Member, [beat, ...rest]: readonly Beat[]): Beat[] {
  if (!beat) return [];
  const { grants, isOffered } = member;
  const changes = changesOf(beat);
  if (!changes.every(mayPrepare(grants))) return [onlyLooks];
  switch (beat.does) {
    case "suggest": {
      const suggestions = beat.suggestions.filter((one) => one.kind !== "reply" || isOffered(one.text));
      return [{ ...beat, suggestions }, ...scriptFor(member, rest)];
    }
    case "ask": {
      const next = (allowed: Call[]) => scriptFor(member, beat.next(allowed));
      return [{ ...beat, next }, ...scriptFor(member, rest)];
    }
    case "use": {
      if (changes.every(mayMake(grants))) break;
      const next = (allowed: Call[]) =>
        allowed.length > 0 ? scriptFor(member, rest) : [say("Then it stays as it is.")];
      return [ask([preparedCall(beat.call)], next)];
    }
  }
  return [beat, ...scriptFor(member, rest)];
}

const onlyLooks = say("Here I may only look for you. To change or send anything is the owner's.");

function callsOf(beat: Beat): Call[] {
  if (beat.does === "ask") return beat.calls;
  return beat.does === "use" ? [beat.call] : [];
}

/** The calls by which something becomes another. */
const changesOf = (beat: Beat) => callsOf(beat).filter(({ change }) => change || beat.does === "ask");

const mayPrepare =
  (grants: Grants | null) =>
  ({ tool }: Call) =>
    reaches(grants, { chat: "prepare" }) && reaches(grants, needsFor(tool, "prepare"));

/** What never leaves ORVIK needs nobody's word. */
const mayMake =
  (grants: Grants) =>
  ({ tool }: Call) =>
    !ownersAreas.some((area) => area === areaOf(tool)) || reaches(grants, needsFor(tool, "send"));

const preparedCall = (call: Call): AskedCall => ({
  ...call,
  effect: "write",
  summary: String(Object.values(call.args)[0] ?? call.tool),
});
