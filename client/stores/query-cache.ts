import { QueryClient } from "@tanstack/react-query";

const freshForMs = 60_000;

/** How often a failed query is tried again; screens with their own retry test use it as their bound. */
export const defaultQueryRetries = 1;

/** What the service answered, shared by all screens. The session store empties it when the account changes. */
export const queryClient = new QueryClient({
  defaultOptions: {
    queries: {
      staleTime: freshForMs,
      gcTime: 5 * freshForMs,
      retry: defaultQueryRetries,
      refetchOnWindowFocus: false,
      // The page refetches by itself when the connection returns.
      refetchOnReconnect: false,
      // A request made offline fails and says so, instead of waiting unseen.
      networkMode: "always",
    },
    mutations: { networkMode: "always" },
  },
});
