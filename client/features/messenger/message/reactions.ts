import type { MessageReaction } from "~/client/shared/chats/chats-api";

export const MESSENGER_QUICK_REACTIONS = ["👍", "❤\uFE0F", "🔥", "😂", "🙏"];

/** The reactions once the user has chosen an emoji, of which they have one at a time. An empty one takes it back. */
export function applyReaction(reactions: readonly MessageReaction[], chosen: string): MessageReaction[] {
  const emoji = plainEmoji(chosen);
  const counted = reactions.map((reaction) => {
    const mine = plainEmoji(reaction.emoji) === emoji;
    return { ...reaction, count: reaction.count - Number(reaction.mine ?? false) + Number(mine), mine };
  });
  const isNew = emoji !== "" && counted.every(({ mine }) => !mine);
  return [...counted.filter(({ count }) => count > 0), ...(isNew ? [{ emoji, count: 1, mine: true }] : [])];
}

/** Messengers write an emoji with or without the mark that asks for its coloured form. */
const plainEmoji = (emoji: string) => emoji.replaceAll("\uFE0F", "");
