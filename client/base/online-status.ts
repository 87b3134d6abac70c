import { useEffect } from "react";
import { ConnectivityStore } from "./connectivity";
import { queryClient } from "./query-cache";

/** Whether the page is offline. Keeps the shared flag in step with the browser; back online, screens ask anew. */
export function useOnlineStatus(): boolean {
  const offline = ConnectivityStore((state) => state.offline);
  useEffect(() => {
    const { setOffline } = ConnectivityStore.getState();
    const goOffline = () => setOffline(true);
    const goOnline = () => {
      setOffline(false);
      void queryClient.refetchQueries({ type: "active" });
    };
    setOffline(!navigator.onLine);
    addEventListener("offline", goOffline);
    addEventListener("online", goOnline);
    return () => {
      removeEventListener("offline", goOffline);
      removeEventListener("online", goOnline);
    };
  }, []);
  return !offline;
}
