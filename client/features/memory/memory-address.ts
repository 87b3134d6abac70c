import { useNavigate, useSearch } from "@tanstack/react-router";
import { type MemorySearch, memorySearchSchema } from "./memory-params";

/** The whole state of the list lives in the address; changing it adds nothing to the history. */
export function useMemoryAddress() {
  const navigate = useNavigate();
  const address = useSearch({ strict: false, select: memorySearchSchema.parse, structuralSharing: true });
  return {
    address,
    show: (change: MemorySearch) =>
      void navigate({ to: ".", search: (now) => ({ ...now, ...change }), replace: true }),
  };
}
