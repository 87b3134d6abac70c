import { type RegisteredRouter, useNavigate, type useSearch } from "@tanstack/react-router";
import { useCallback } from "react";

type Address = ReturnType<typeof useSearch<RegisteredRouter, undefined, false>>;

/** Changes what the address says of the screen that is shown, which adds nothing to the history. */
export function useChangeAddress() {
  const navigate = useNavigate();
  return useCallback(
    (change: Address) => void navigate({ to: ".", search: (now) => ({ ...now, ...change }), replace: true }),
    [navigate],
  );
}
