import { useSearch } from "@tanstack/react-router";
import { useChangeAddress } from "~/client/shared/use-change-address";
import { memorySearchSchema } from "../memory-params";

/** The whole state of the list lives in the address; changing it adds nothing to the history. */
export function useMemoryAddress() {
  const address = useSearch({ strict: false, select: memorySearchSchema.parse, structuralSharing: true });
  return { address, show: useChangeAddress() };
}
