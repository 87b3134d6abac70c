import { useNavigate, useSearch } from "@tanstack/react-router";
import { createContext, useContext, useMemo } from "react";
import { screenPaths } from "~/client/base/paths";
import { queryClient } from "~/client/base/query-cache";
import {
  type CircleAccess,
  type CircleCapability,
  type CircleScreen,
  circleAllows,
  OWN_CIRCLE_ACCESS,
  resolveCircleAccess,
  screenAllows,
} from "./access";
import { circlesQueryKey } from "./circles-api";
import { firstAllowedCirclePath } from "./screens";
import {
  type CircleSendMode,
  CircleSendRefusalStore,
  circleSendMode,
  refusalPlace,
  type WriteCapability,
} from "./send-mode";

/** The space that the page is in. The signed-in frame provides it; outside of it everything is the user's own. */
export const ActiveCircleContext = createContext<CircleAccess>(OWN_CIRCLE_ACCESS);

export const useActiveCircle = (): CircleAccess => useContext(ActiveCircleContext);

/** The membership that the address names, or null in the user's own space. */
export function useActiveCircleId(): string | null {
  return useSearch({ strict: false, select: ({ circle }) => circle ?? null });
}

export const useCircleCapability = (capability: CircleCapability): boolean =>
  circleAllows(useActiveCircle(), capability);

export const useCircleScreenAllowed = (screen: CircleScreen): boolean =>
  screenAllows(useActiveCircle(), screen);

export function useCircleSendMode(capability: WriteCapability): CircleSendMode {
  const access = useActiveCircle();
  const place = refusalPlace(useActiveCircleId(), access);
  const isRefused = CircleSendRefusalStore(({ refused }) => refused[capability] === place);
  return useMemo(() => circleSendMode(access, capability, isRefused), [access, capability, isRefused]);
}

declare module "@tanstack/react-router" {
  interface HistoryState {
    /** Set where the user didn't ask to go: the keys that they still press are meant for the screen before. */
    isUnasked?: boolean;
  }
}

interface Move {
  /** Takes the place of the current entry in the history. */
  replace?: boolean;
  isUnasked?: boolean;
}

/** Enters a circle or leaves it. What was read in the space that is left goes with the change of address. */
export function useCircleNavigation() {
  const navigate = useNavigate();
  return {
    enterCircle(membershipId: string, { replace }: Move = {}) {
      const memberships = queryClient.getQueryData(circlesQueryKey());
      const to = firstAllowedCirclePath(resolveCircleAccess(membershipId, memberships));
      return navigate({ to, search: { circle: membershipId }, replace });
    },
    returnToOwnSpace({ replace, isUnasked }: Move = {}) {
      const search = { circle: undefined };
      return navigate({ to: screenPaths.chat, search, replace, state: { isUnasked } });
    },
  };
}
