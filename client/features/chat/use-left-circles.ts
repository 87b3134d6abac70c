import { useEffect } from "react";
import { useActiveCircleId } from "~/client/shared/circle/active-circle";
import { useCircles } from "~/client/shared/circle/circles-api";
import { circleIdOf } from "./chat-records";
import { ChatStore } from "./chat-store";

/** What was said in a circle leaves the device when the membership ends. */
export function useLeftCircles(): void {
  // Whoever leaves a space leaves behind what was read there, and is drawn anew to read it again.
  useActiveCircleId();
  const { data: memberships } = useCircles();
  useEffect(() => {
    if (!memberships) return;
    const known = new Set<string | null>([null, ...memberships.map(({ id }) => id)]);
    ChatStore.getState().forget((_, space = "own") => !known.has(circleIdOf(space)));
  }, [memberships]);
}
