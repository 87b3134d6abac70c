import { AuthSessionStore } from "~/client/stores/session";
import { clearPasswordResetState } from "./start-address";

let watcher: { stop: () => void } | null = null;

/** A reset token or verification code never outlives the session in which it was parked. */
export function watchSessionEnd(): { stop: () => void } {
  if (watcher) return watcher;
  const unsubscribe = AuthSessionStore.subscribe(({ token }, before) => {
    if (before.token !== null && token === null) clearPasswordResetState();
  });
  watcher = {
    stop: () => {
      unsubscribe();
      watcher = null;
    },
  };
  return watcher;
}
