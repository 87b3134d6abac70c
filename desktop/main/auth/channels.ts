import { handle } from "~/desktop/main/ipc/serve";
import { announceAccountLeft } from "./account-change";
import { accountFromToken, readSessionAccount } from "./session-account";
import { isEncryptionAvailable } from "./string-encryption";
import { clearSession, readSession, writeSession } from "./token-store";

export function registerAuthHandlers() {
  handle("auth:get-session", readSession);
  handle("auth:set-session", async (session) => {
    const previousAccount = await readSessionAccount();
    await writeSession(session);
    if (previousAccount !== null && previousAccount !== accountFromToken(session.token)) {
      await announceAccountLeft();
    }
  });
  handle("auth:clear-session", async () => {
    await clearSession();
    await announceAccountLeft();
  });
  handle("auth:encryption-status", () => ({ available: isEncryptionAvailable() }));
}
