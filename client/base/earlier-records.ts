import { z } from "zod";
import { readDeviceRecord, removeDeviceValue, writeDeviceValue } from "./device-storage";
import { isTelegramHost } from "./host";
import { AuthSessionStore } from "./session";

/*
 * What earlier installations kept on the device names no account. It belongs to the user whose session outlived the
 * update: they find it again in today's records. Everybody else's start, sign-in and sign-out only removes it.
 */

AuthSessionStore.subscribe(({ accountId: account }, before) => {
  if (account === before.accountId) return;
  const isRestored = before.accountId === null && !isTelegramHost();
  const records = isRestored && account !== null ? [...unsentInChats(account), ...messengerMarks()] : [];
  removeEarlierRecords();
  const at = Date.now();
  for (const [key, state] of records) writeDeviceValue(key, JSON.stringify({ account, state, at }));
});

/** For whoever signs in by hand: they may be somebody else than the user before them. */
export function removeEarlierRecords(): void {
  for (const key of ["orvik-chat", "orvik-digest-dismissals"]) removeDeviceValue(key);
  for (const [key] of messengerMarks()) removeDeviceValue(key);
}

type TodaysRecord = [key: string, state: unknown];

const namelessFile = (id: string) => ({ id, filename: id, mime: "", size_bytes: 0 });

const messageSchema = z.looseObject({
  id: z.string(),
  role: z.string(),
  status: z.string(),
  errorCode: z.string().default("send_failed"),
  attachments: z.array(z.union([z.looseObject({}), z.string().transform(namelessFile)])).optional(),
  /** The service had taken the message before its run was stopped. */
  mayHaveDuplicatePersisted: z.boolean().default(false),
});

const chatsSchema = z.object({
  version: z.literal(1),
  state: z.object({
    runIdBySession: z.record(z.string(), z.string()).catch({}),
    localBySession: z.record(z.string(), z.array(messageSchema)).catch({}),
    draftTextBySession: z.record(z.string(), z.string()).catch({}),
  }),
});

/** The messages and texts that the service doesn't have. Nothing is sent before its user asks for it again. */
function unsentInChats(account: string): TodaysRecord[] {
  const { data } = chatsSchema.safeParse(readDeviceRecord("orvik-chat"));
  if (!data) return [];
  const { runIdBySession, localBySession, draftTextBySession } = data.state;
  // New chats have come to name the space that they were begun in. No page sees to what an earlier one has left.
  const nameOf = (item: string, session: string) =>
    `${account}:earlier ${item} ${session.replace(/^draft:/, "draft:own:")}`;
  const messages = Object.entries(localBySession).flatMap(([session, local]) =>
    local
      .filter(({ role, status, mayHaveDuplicatePersisted }) => {
        const isTaken = mayHaveDuplicatePersisted || (status === "sending" && session in runIdBySession);
        return role === "user" && ["queued", "sending", "failed"].includes(status) && !isTaken;
      })
      .map(
        (message): TodaysRecord => [
          `orvik-chat-message:${nameOf(message.id, session)}`,
          [{ ...message, status: "failed" }],
        ],
      ),
  );
  const drafts = Object.entries(draftTextBySession)
    .filter(([, text]) => text.trim() !== "")
    .map(
      ([session, text]): TodaysRecord => [
        `orvik-chat-draft:${nameOf("draft", session)}`,
        { text, mentions: [] },
      ],
    );
  return [...messages, ...drafts];
}

/** Today's records have the same keys, but the account and the spaces in them fit neither shape. */
const marksSchemas = {
  "orvik.messenger.dialogs": z.record(z.string(), z.looseObject({})),
  "orvik.messenger.read": z.record(z.string(), z.string()),
};

const messengerMarks = (): TodaysRecord[] =>
  Object.entries(marksSchemas).flatMap(([key, schema]) => {
    const { data } = schema.safeParse(readDeviceRecord(key));
    return data ? [[key, { bySpace: { own: data } }]] : [];
  });
