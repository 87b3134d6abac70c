import { openMessage } from "~/service/chat/conversations";
import { type ChatContext, conversationsIn } from "~/service/chat/reach";
import { Refusal } from "~/service/core/refusal";
import type { Proposal } from "~/service/proposals/store";
import type { World } from "~/service/world";
import type { MediaFile } from "./routes";

/** One of the owner's files. A member has those that they brought along, and those that stand in their own chats. */
export function fileFor(world: World, c: ChatContext, id: string): MediaFile {
  const { account, grants, user } = c.var;
  const file = world.media.get(account.id, id);
  if (!grants || file.broughtBy === user.id) return file;
  const said = conversationsIn(world, c).flatMap(({ messages }) =>
    messages.map((message) => openMessage(grants, message)),
  );
  if (!JSON.stringify(said).includes(id)) throw new Refusal(404);
  return file;
}

/** What a member brought along for a draft goes with it, unless another one still needs it. */
export function dropFilesOf({ media, proposals }: World, ownerId: string, draft: Proposal) {
  const { preparedBy } = draft.inner;
  if (!preparedBy) return;
  const waiting = JSON.stringify(proposals.preparedBy(ownerId, preparedBy));
  for (const { id, broughtBy } of media.all(ownerId)) {
    const isPart = draft.actions.some(({ attachments = [] }) => attachments.some((file) => file.id === id));
    if (isPart && broughtBy === preparedBy && !waiting.includes(id)) media.remove(ownerId, id);
  }
}
