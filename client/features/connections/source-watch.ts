import { useEffect, useRef } from "react";
import { refreshSources, useConnectionList } from "./connections-api";

/**
 * An account that comes or goes, wherever that happened, takes its mails, chats, events and files along: whatever the
 * page shows of them is read anew.
 */
export function useSourceWatch(): void {
  const { data } = useConnectionList();
  const connected = data?.items
    .filter((record) => record.connected)
    .map(({ provider, connected_at }) => `${provider} ${connected_at}`)
    .join();
  const before = useRef(connected);
  useEffect(() => {
    if (connected === undefined) return;
    if (before.current !== undefined && before.current !== connected) refreshSources();
    before.current = connected;
  }, [connected]);
}
