import type { Context } from "hono";
import type { SignedInEnv } from "~/service/auth/signed-in";
import { Refusal } from "~/service/core/refusal";
import type { World } from "~/service/world";
import type { Conversation } from "./conversations";

export type ChatContext = Context<SignedInEnv>;

/** An owner sees all conversations of their space, a member those that they began in it. */
export const conversationsIn = ({ conversations }: World, { var: { account, user } }: ChatContext) =>
  conversations.all(account.id).filter(({ author }) => user === account || author.id === user.id);

/** The conversation that the request's address names. */
export function conversationOf(world: World, c: ChatContext): Conversation {
  const found = conversationsIn(world, c).find(({ id }) => id === c.req.param("id"));
  if (!found) throw new Refusal(404);
  return found;
}

/** The same for whoever wants to write in it: nobody does in somebody else's. */
export function ownConversationOf(world: World, c: ChatContext): Conversation {
  const conversation = conversationOf(world, c);
  if (conversation.author.id !== c.var.user.id) throw new Refusal(403, { code: "circle_chat_read_only" });
  return conversation;
}
