import type { BriefContent } from "~/service/briefs/brief";
import type { Mail } from "~/service/mail/routes";
import { taskIdOf } from "~/service/tasks/store";
import type { World } from "~/service/world";

type Channel = "mail" | "chats";

/** What tells that something was learned from mails or chats that are off-limits, as it stands in JSON. */
type Signs = Record<Channel, readonly string[]>;

const channelOf: Readonly<Record<string, Channel>> = { mail: "mail", telegram: "chats", whatsapp: "chats" };

/** Which of a brief's lists come from where. */
const briefLists = { mail: "mail", follow_ups: "mail", chats: "chats" } as const;

const toolsOf: Record<Channel, RegExp> = {
  mail: /"tool":"(mailbox|gmail|outlook)_(?!calendar)/,
  chats: /"tool":"(telegram|whatsapp)_/,
};

/** Takes away what ORVIK has made of an owner's mails and chats before they were off-limits. */
export function forgetOffLimits(world: World, ownerId: string) {
  const { briefs, proposals, tasks } = world;
  const signs = signsOf(world, ownerId);
  for (const { id, kind, source = "", ...card } of proposals.all(ownerId)) {
    const channel = channelOf[source];
    // What a member has written for the owner isn't ORVIK's.
    if (kind === "circle_draft" || !channel || !speaksOf(card, signs[channel])) continue;
    proposals.remove(ownerId, id);
    tasks.remove(ownerId, taskIdOf(id));
  }
  for (const brief of briefs.all(ownerId)) {
    const content = withoutSigns(brief.content, signs);
    if (content === brief.content) continue;
    briefs.put(ownerId, { ...brief, content });
    const { summary } = content;
    for (const task of tasks.all(ownerId)) {
      if (task.summary === brief.content.summary) tasks.put(ownerId, { ...task, summary });
    }
    for (const card of proposals.all(ownerId)) {
      if (card.reason === brief.content.summary) proposals.put(ownerId, { ...card, reason: summary });
    }
  }
}

/** A new brief as far as ORVIK may write it. */
export const briefWithinLimits = <Content extends BriefContent>(
  world: World,
  ownerId: string,
  content: Content,
): Content => withoutSigns(content, signsOf(world, ownerId));

/** Whether an answer would have ORVIK read what is off-limits. */
export function readsOffLimits(world: World, ownerId: string, script: unknown): boolean {
  const signs = signsOf(world, ownerId);
  const text = JSON.stringify(script);
  return (["mail", "chats"] as const).some(
    (channel) => toolsOf[channel].test(text) && speaksOf(script, signs[channel]),
  );
}

function signsOf({ accounts, mail, messengers, offLimits }: World, ownerId: string): Signs {
  const isOffLimits = offLimits.mailTest(ownerId);
  const name = accounts.get(ownerId)?.displayName;
  const received = mail.all(ownerId).filter(({ sender_name }) => sender_name !== name);
  // Somebody who writes from another address as well may still be spoken of.
  const open = new Set(received.filter((one) => !isOffLimits(one)).flatMap(signsOfMail));
  return {
    mail: received
      .filter(isOffLimits)
      .flatMap(signsOfMail)
      .filter((sign) => sign && !open.has(sign)),
    chats: messengers
      .all(ownerId)
      .filter(offLimits.chatTest(ownerId))
      .flatMap(({ id, title }) => [id, title])
      .map(within),
  };
}

/** A subject may be a plain word, which tells something only where it stands alone. */
const signsOfMail = ({ id, subject, sender_name, sender_email }: Mail) => [
  JSON.stringify(subject.replace(/^Re: /, "")),
  ...[id, sender_name, sender_email].map(within),
];

const within = (text: string) => JSON.stringify(text).slice(1, -1);

function speaksOf(value: unknown, signs: readonly string[]): boolean {
  const text = JSON.stringify(value);
  return signs.some((sign) => text.includes(sign));
}

function withoutSigns<Content extends BriefContent>(content: Content, signs: Signs): Content {
  const kept = Object.entries(briefLists).flatMap(([field, channel]) => {
    const list = content[field];
    if (!Array.isArray(list)) return [];
    const open = list.filter((item) => !speaksOf(item, signs[channel]));
    return open.length < list.length ? [[field, open] as const] : [];
  });
  if (kept.length === 0) return content;
  // Its sentence may have come from there too.
  return { ...content, ...Object.fromEntries(kept), summary: "Here is what your day holds." };
}
