import { z } from "zod";
import { create } from "zustand";
import { validItems } from "~/client/api/valid-items";
import { deviceKeys, removeDeviceValue } from "~/client/base/device-storage";
import { readUserValue, writeUserValue } from "~/client/base/kept-for-user";
import { AuthSessionStore } from "~/client/base/session";
import { dropUserFile, findUserFiles, keepUserFile, readUserFile } from "~/client/base/user-files";
import { attachmentSchema } from "../mail-api";
import { mailSourceSchema } from "../mail-params";

const mailDraftSchema = z.object({
  id: z.string(),
  source: mailSourceSchema,
  to: z.string(),
  cc: z.string(),
  bcc: z.string(),
  subject: z.string(),
  html: z.string(),
  replyToMessageId: z.string().nullable(),
  forwardOfMessageId: z.string().nullable(),
  /** What goes along from the mail that is forwarded. */
  forwardAttachments: z.array(attachmentSchema),
  updatedAt: z.number(),
});
export type MailDraft = z.infer<typeof mailDraftSchema>;

/** What waits on this device to be finished, the newest first. */
export const MailDraftStore = create<{ drafts: readonly MailDraft[] }>(() => ({ drafts: [] }));

/** Each draft has a place of its own, so that tabs which write at once take nothing from each other. */
const keyPrefix = "orvik-mail-draft.";
const keyOf = (id: string) => `${keyPrefix}${id}`;

/** Those for which local storage has no room. They are kept as files. */
let spare: readonly MailDraft[] = [];
const isSpare = (id: string) => spare.some((draft) => draft.id === id);

function showDrafts(): void {
  const kept = deviceKeys()
    .filter((key) => key.startsWith(keyPrefix))
    .map(readUserValue);
  const newestFirst = [...validItems(kept, mailDraftSchema), ...spare].sort(
    (one, other) => other.updatedAt - one.updatedAt,
  );
  const ids = newestFirst.map(({ id }) => id);
  MailDraftStore.setState({ drafts: newestFirst.filter(({ id }, place) => ids.indexOf(id) === place) });
}

async function readDrafts(): Promise<void> {
  spare = [];
  showDrafts();
  const names = await findUserFiles(keyPrefix);
  spare = [...spare, ...validItems(await Promise.all(names.map(readDraftFile)), mailDraftSchema)];
  if (spare.length > 0) showDrafts();
}

async function readDraftFile(name: string): Promise<unknown> {
  const file = await readUserFile(name);
  return file && JSON.parse(await file.text());
}

/** As any tab has saved it last. */
export function readMailDraft(id: string): MailDraft | undefined {
  showDrafts();
  return MailDraftStore.getState().drafts.find((draft) => draft.id === id);
}

/** Resolves to whether the device keeps it. Until it is closed, this page has it in any case. */
export async function saveMailDraft(draft: MailDraft): Promise<boolean> {
  // Whoever signs out in another tab leaves nothing behind in this one.
  if (AuthSessionStore.getState().accountId === null) return false;
  const key = keyOf(draft.id);
  const wasSpare = isSpare(draft.id);
  const hasRoom = writeUserValue(key, draft);
  spare = spare.filter(({ id }) => id !== draft.id);
  if (!hasRoom) spare = [draft, ...spare];
  showDrafts();
  if (!hasRoom) return keepUserFile(key, new Blob([JSON.stringify(draft)]));
  if (wasSpare) dropUserFile(key);
  return true;
}

export function removeMailDraft(id: string): void {
  removeDeviceValue(keyOf(id));
  if (isSpare(id)) dropUserFile(keyOf(id));
  spare = spare.filter((draft) => draft.id !== id);
  showDrafts();
}

globalThis.addEventListener?.("storage", ({ key }) => {
  if (key === null || key.startsWith(keyPrefix)) showDrafts();
});
AuthSessionStore.subscribe(({ accountId }, before) => {
  if (accountId !== before.accountId) void readDrafts();
});
void readDrafts();
