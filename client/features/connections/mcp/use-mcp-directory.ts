/*
 * Joins the servers found for a term with the attempts to connect them, and gives the directory
 * its rows, its fold and its actions. Typed text reaches the query only after a pause. While an
 * attempt is connecting, the query is repeated, which is how a consent given on another page gets
 * noticed; a server that is then listed as connected has its attempt ended.
 */
import { useEffect, useState } from "react";
import { useStore } from "zustand";
import { isNotFound } from "~/client/api/errors";
import { showFailure } from "~/client/api/notices";
import { useDebouncedValue } from "~/client/ui/use-debounced-value";
import { type McpServer, useMcpServers, useRemoveMcpServer } from "./mcp-api";
import { createServerConnects } from "./server-connects";
import { connectedFirst, serverRowState } from "./server-rows";

const searchPauseMs = 250;
const consentPollMs = 2_000;
const collapsedRowCount = 24;

/** The directory as it is searched and shown. The server that the address names is always among the rows. */
export function useMcpDirectory(wantedId: string | undefined) {
  // The function itself is passed, so React calls it for the first render and every later one gets
  // the same store.
  const [connects] = useState(createServerConnects);
  const states = useStore(connects.store);
  const [text, setText] = useState("");
  const term = useDebouncedValue(text.trim(), searchPauseMs);
  const isWaiting = Object.values(states).some((state) => state?.kind === "connecting");
  const { data, isError, refetch } = useMcpServers(term, isWaiting && consentPollMs);
  // If the service no longer finds the server, there is nothing left to remove, so no failure is
  // shown.
  const { mutate: remove } = useRemoveMcpServer({
    mutation: { onError: (error) => !isNotFound(error) && void showFailure(error) },
  });

  // Returned as the cleanup, so leave runs when the directory goes away.
  useEffect(() => connects.leave, [connects]);
  // Only servers with an attempt are ended, not every connected one at each answer.
  useEffect(() => {
    for (const { id, connected } of data?.items ?? []) if (connected && states[id]) connects.end(id);
  }, [connects, data, states]);

  const rows = connectedFirst(
    (data?.items ?? []).map((server) => ({ server, state: serverRowState(server, states[server.id]) })),
  );
  const [choice, setChoice] = useState<"all" | "some">();
  // Index 24 is the first one folded away: 24 >= 24 unfolds the list, 23 doesn't, and neither does
  // -1 for a server that isn't found.
  const isWantedBelow = rows.findIndex(({ server }) => server.id === wantedId) >= collapsedRowCount;
  // Once the button has been pressed, the choice outweighs the wanted server.
  const showsAll = choice ? choice === "all" : isWantedBelow;

  // Data goes before the error, so a failed repeat leaves the known rows standing.
  return {
    text,
    setText,
    state: data ? "ready" : isError ? "error" : "pending",
    rows: showsAll ? rows : rows.slice(0, collapsedRowCount),
    total: rows.length,
    hiddenCount: Math.max(0, rows.length - collapsedRowCount),
    showsAll,
    toggleAll: () => setChoice(showsAll ? "some" : "all"),
    retry: () => void refetch(),
    connect: (server: McpServer) => void connects.connect(server),
    // The attempt ends first. Otherwise its state would show again as soon as the server no longer
    // reads connected.
    disconnect({ id }: McpServer) {
      connects.end(id);
      remove({ id });
    },
  } as const;
}
