import { useRouterState } from "@tanstack/react-router";
import type { ReactNode } from "react";
import { circleOfSearch } from "../circle-search";

/** Whether the page is on its way to another space. Its requests already go there. */
export function useIsLeavingSpace(): boolean {
  return useRouterState({
    select: ({ location, resolvedLocation }) =>
      resolvedLocation !== undefined &&
      circleOfSearch(location.search) !== circleOfSearch(resolvedLocation.search),
  });
}

interface WhileSpaceIsOpenProps {
  children: ReactNode;
  otherwise?: ReactNode;
}

/** Nothing of a space that is being left may stay, ask for more, or show what comes. */
export function WhileSpaceIsOpen({ children, otherwise = null }: WhileSpaceIsOpenProps) {
  return useIsLeavingSpace() ? otherwise : children;
}
