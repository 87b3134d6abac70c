/*
 * Follows the session store and brings its latest state to the desktop's credential storage, as
 * either a write or a removal. A change only marks a write as due; the state is read when the
 * queued microtask or a flush gets to it, and the writes then run one after another. Failures are
 * reported and shown in a notice, and they also reach whoever waits in flush. The encryption
 * warning stands apart from this and keeps its own flag.
 */
import { type AuthMethod, AuthSessionStore } from "~/client/base/session";
import { hasPlatformBridge, isDesktopShell } from "~/client/platform/bridge";
import { reportError } from "~/client/platform/report-error";
import {
  clearDesktopSession,
  getSessionEncryptionStatus,
  setDesktopSession,
} from "~/client/platform/stored-session";
import { showNotice } from "../notices";

interface SessionSnapshot {
  token: string | null;
  refreshToken: string | null;
  authMethod: AuthMethod | null;
  persistSession: boolean;
}

type PersistableSession = SessionSnapshot & { token: string; refreshToken: string };

interface SessionSync {
  /** Settles when every change made so far is written; rejects when the last write failed. */
  flush: () => Promise<void>;
}

let writer: SessionSync | null = null;

/** Starts the page's one writer, which keeps the desktop's stored credential in step with the session. */
export function startSessionWriter(): SessionSync {
  writer ??= followSession();
  return writer;
}

export async function flushSessionWriter(): Promise<void> {
  await writer?.flush();
}

function followSession(): SessionSync {
  let isWriteDue = false;
  let lastWrite: Promise<void> = Promise.resolve();

  AuthSessionStore.subscribe(() => {
    if (isWriteDue) return;
    isWriteDue = true;
    // All changes of one task become one write.
    queueMicrotask(writeIfDue);
  });

  function writeIfDue(): void {
    // A flush may have been quicker than the microtask, which then finds nothing to do.
    if (!isWriteDue) return;
    isWriteDue = false;
    const snapshot = readSessionSnapshot();
    const write = () => writeDesktopSession(snapshot);
    // Passed twice so that a failed write doesn't hold up the next one.
    lastWrite = lastWrite.then(write, write);
    // Handled on a branch: lastWrite itself still rejects, which flush relies on.
    lastWrite.catch((error) => reportSessionWriteFailure(error, snapshot));
  }

  return {
    async flush() {
      let awaited: Promise<void>;
      do {
        writeIfDue();
        awaited = lastWrite;
        // Leaves the loop by throwing if the write failed; otherwise a change made during the wait
        // calls for another round.
        await awaited;
      } while (isWriteDue || awaited !== lastWrite);
    },
  };
}

function readSessionSnapshot(): SessionSnapshot {
  const { token, refreshToken, authMethod, persistSession } = AuthSessionStore.getState();
  return { token, refreshToken, authMethod, persistSession };
}

/**
 * A session without a refresh token doesn't qualify even if it is to be remembered, so the stored
 * credential is cleared instead.
 */
function isPersistableSession(snapshot: SessionSnapshot): snapshot is PersistableSession {
  return snapshot.persistSession && Boolean(snapshot.token && snapshot.refreshToken);
}

async function writeDesktopSession(snapshot: SessionSnapshot): Promise<void> {
  if (!hasPlatformBridge()) return;
  if (!isPersistableSession(snapshot)) return clearDesktopSession();
  const { token, refreshToken, authMethod } = snapshot;
  await setDesktopSession({ token, refreshToken, ...(authMethod && { method: authMethod }) });
}

async function reportSessionWriteFailure(error: unknown, snapshot: SessionSnapshot): Promise<void> {
  reportError(error);
  const isKept = isPersistableSession(snapshot);
  await showNotice("error", isKept ? "auth:session.persistenceFailed" : "auth:session.signOutCleanupFailed");
}

let hasWarnedOfEncryption = false;

/** Warns once a page when this device can't encrypt the credential, so that it lives only as long as the app. */
export async function checkSessionEncryption(): Promise<void> {
  if (!isDesktopShell() || hasWarnedOfEncryption) return;
  try {
    const { available } = await getSessionEncryptionStatus();
    // Asked again because another call may have warned during the wait.
    if (available || hasWarnedOfEncryption) return;
    hasWarnedOfEncryption = true;
    await showNotice("warning", "auth:session.degradedEncryptionWarning");
  } catch (error) {
    reportError(error);
  }
}
