import { readFile, rm, writeFile } from "node:fs/promises";
import { app, safeStorage } from "electron";
import { draftOf, replaceFile } from "~/desktop/main/files/replace-file";
import { createSerialQueue } from "~/desktop/main/files/serial-queue";
import { log } from "~/desktop/main/observability/log";
import { resolveInside } from "~/desktop/main/protocol/paths";
import { type AuthSession, authSessionSchema } from "~/desktop/shared/contracts/auth";
import { isEncryptionAvailable } from "./string-encryption";

const SESSION_FILE_NAME = "auth-session.enc";
const SESSION_FILE_MODE = 0o600;

/** The credential while the disk doesn't hold it, for want of encryption or space: it lives as long as the process. */
let memorySession: AuthSession | null = null;
let warnedAboutDegradedMode = false;

/** Every access to the credential takes its turn. */
const enqueueIo = createSerialQueue();

/** The stored credential, or null; one that can't be read any more stays where it is until the next one replaces it. */
export function readSession(): Promise<AuthSession | null> {
  return enqueueIo(async () => {
    // Newer than any file, also when encryption has become available since.
    if (memorySession) return memorySession;
    if (!isEncryptionAvailable()) {
      warnAboutDegradedMode();
      return null;
    }
    try {
      const text = safeStorage.decryptString(await readFile(sessionFile()));
      return authSessionSchema.safeParse(JSON.parse(text)).data ?? null;
    } catch (error) {
      if (!isMissingFile(error)) log.warn("failed to read the stored session", messageField(error));
      return null;
    }
  });
}

/** Stores the credential encrypted; without encryption it is kept in memory and never reaches the disk. */
export function writeSession(session: AuthSession): Promise<void> {
  return enqueueIo(async () => {
    // Its predecessor is worth nothing any more, whatever becomes of the file.
    memorySession = session;
    if (isEncryptionAvailable()) {
      const encrypted = encrypt(session);
      await replaceFile(sessionFile(), (draft) =>
        writeFile(draft, encrypted, { mode: SESSION_FILE_MODE, flush: true }),
      );
      memorySession = null;
    } else {
      warnAboutDegradedMode();
      await destroyStoredSession();
    }
  });
}

export function clearSession(): Promise<void> {
  return enqueueIo(async () => {
    memorySession = null;
    await destroyStoredSession();
  });
}

function sessionFile(): string {
  return resolveInside(app.getPath("userData"), SESSION_FILE_NAME);
}

function encrypt({ token, refreshToken, method }: AuthSession): Buffer {
  return safeStorage.encryptString(JSON.stringify({ token, refreshToken, method }));
}

/** Also a copy that was being written when the application was killed. */
async function destroyStoredSession() {
  await Promise.all([sessionFile(), draftOf(sessionFile())].map(destroyFile));
}

/** Removes a file, or at least what is in it. */
async function destroyFile(path: string) {
  try {
    await rm(path, { force: true });
  } catch (error) {
    log.warn("failed to remove the session file — overwriting it instead", messageField(error));
    await writeFile(path, "", { mode: SESSION_FILE_MODE }).catch((writeError: unknown) => {
      log.warn("failed to overwrite the session file after a failed delete", messageField(writeError));
      throw writeError;
    });
  }
}

function warnAboutDegradedMode() {
  if (warnedAboutDegradedMode) return;
  warnedAboutDegradedMode = true;
  log.warn("the system's encryption is unavailable; the session will not persist across restarts");
}

function isMissingFile(error: unknown): boolean {
  return error instanceof Error && "code" in error && error.code === "ENOENT";
}

function messageField(error: unknown) {
  return { message: error instanceof Error ? error.message : "unknown error" };
}
