/*
 * Serves the credential's channels to the pages. Reading, signing in and signing out share one
 * queue, while the encryption status is answered outside it, as it touches no credential.
 * Listeners hear of a leaving account before its credential is replaced or removed; if one of them
 * rejects, the stored credential stays as it is.
 */
import { createSerialQueue } from "~/desktop/main/files/serial-queue";
import { handle } from "~/desktop/main/ipc/serve";
import { announceAccountLeft } from "./account-change";
import { accountFromToken, readSessionAccount } from "./session-account";
import { isEncryptionAvailable } from "./string-encryption";
import { clearSession, readSession, writeSession } from "./token-store";

/** Signing in and out take several steps each; nothing may come between them, nor a page read what they replace. */
const inTurn = createSerialQueue();

export function registerAuthHandlers() {
  handle("auth:get-session", () => inTurn(readSession));
  handle("auth:set-session", (session) =>
    inTurn(async () => {
      // The token store waits on a queue of its own inside this turn. With one queue for both,
      // this step would wait for itself.
      const previousAccount = await readSessionAccount();
      // A first sign-in has no previous account and announces nothing, nor does `ada` after `ada`;
      // `ada` followed by a token without a readable account does.
      if (previousAccount !== null && previousAccount !== accountFromToken(session.token)) {
        await announceAccountLeft();
      }
      await writeSession(session);
    }),
  );
  handle("auth:clear-session", () =>
    inTurn(async () => {
      await announceAccountLeft();
      await clearSession();
    }),
  );
  handle("auth:encryption-status", () => ({ available: isEncryptionAvailable() }));
}
