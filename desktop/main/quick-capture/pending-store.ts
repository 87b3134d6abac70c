import { readFile, rm, writeFile } from "node:fs/promises";
import { app, safeStorage } from "electron";
import { z } from "zod";
import { readSessionAccount } from "~/desktop/main/auth/session-account";
import { isEncryptionAvailable } from "~/desktop/main/auth/string-encryption";
import { draftOf, replaceFile } from "~/desktop/main/files/replace-file";
import { createSerialQueue } from "~/desktop/main/files/serial-queue";
import { errorFields, log } from "~/desktop/main/observability/log";
import { resolveInside } from "~/desktop/main/protocol/paths";
import { quickCaptureSubmittedPushSchema } from "~/desktop/shared/contracts/quick-capture";

export const MAX_PENDING_CAPTURES = 8;
const PENDING_CAPTURES_FILE_NAME = "quick-capture-pending.enc";
const pendingCapturesFileMode = 0o600;
const PENDING_CAPTURE_MAX_AGE_MS = 24 * 60 * 60 * 1000;

const pendingCaptureSchema = z.object({
  capture: quickCaptureSubmittedPushSchema,
  queuedAt: z.int().nonnegative(),
});
export type PendingCapture = z.infer<typeof pendingCaptureSchema>;

/** Captures that wait, oldest first, and the account that they belong to. */
const pendingRecordSchema = z.object({
  version: z.literal(1),
  account: z.string().min(1),
  captures: z.array(pendingCaptureSchema).max(MAX_PENDING_CAPTURES),
});
type PendingRecord = z.infer<typeof pendingRecordSchema>;

const enqueueIo = createSerialQueue();

/** Mirrors the queue in its file, as it is by the time of writing. Without an owner or encryption there is no file. */
export async function persistPendingCaptures(readQueue: () => readonly PendingCapture[]) {
  await enqueueIo(async () => {
    const isWorthWriting = readQueue().length > 0 && isEncryptionAvailable();
    const account = isWorthWriting ? await readSessionAccount() : null;
    const captures = [...readQueue()];
    if (account === null || captures.length === 0) await deletePendingFile();
    else await writeEncrypted({ version: 1, account, captures });
  }).catch((error: unknown) => log.warn("quick-capture queue not saved", errorFields(error)));
}

export async function discardPersistedCaptures() {
  await enqueueIo(deletePendingFile).catch((error: unknown) =>
    log.warn("quick-capture queue not deleted", errorFields(error)),
  );
}

/**
 * The captures that the last run left for the account that is signed in. Their file stays until the queue that takes
 * them in is saved over it, so that they outlive another crash; a file without any is deleted.
 */
export function takePersistedCaptures(now: number): Promise<PendingCapture[]> {
  return enqueueIo(async () => {
    const encrypted = await readPendingFile();
    if (!encrypted) return [];
    try {
      const captures = (await decodeCaptures(encrypted)).filter(
        ({ queuedAt }) => queuedAt <= now && now - queuedAt <= PENDING_CAPTURE_MAX_AGE_MS,
      );
      if (captures.length === 0) await deletePendingFile();
      return captures;
    } catch (error) {
      log.warn("quick-capture queue not restored", errorFields(error));
      await deletePendingFile().catch(() => {}); // Nobody will ever read it.
      return [];
    }
  });
}

async function decodeCaptures(encrypted: Buffer): Promise<PendingCapture[]> {
  if (encrypted.length === 0 || !isEncryptionAvailable()) return [];
  const { data } = pendingRecordSchema.safeParse(JSON.parse(safeStorage.decryptString(encrypted)));
  return data && data.account === (await readSessionAccount()) ? data.captures : [];
}

async function readPendingFile(): Promise<Buffer | null> {
  try {
    return await readFile(pendingFile());
  } catch (error) {
    const isMissing = error instanceof Error && "code" in error && error.code === "ENOENT";
    if (!isMissing) log.warn("quick-capture queue not read", errorFields(error));
    return null;
  }
}

async function writeEncrypted(record: PendingRecord) {
  const encrypted = safeStorage.encryptString(JSON.stringify(record));
  await replaceFile(pendingFile(), (draft) =>
    writeFile(draft, encrypted, { mode: pendingCapturesFileMode, flush: true }),
  );
}

/** Removes the file, or at least what is in it, and what a crash has left half written. */
async function deletePendingFile() {
  const empty = (path: string) => writeFile(path, "", { mode: pendingCapturesFileMode });
  await Promise.all(
    [pendingFile(), draftOf(pendingFile())].map((path) => rm(path, { force: true }).catch(() => empty(path))),
  );
}

function pendingFile(): string {
  return resolveInside(app.getPath("userData"), PENDING_CAPTURES_FILE_NAME);
}
