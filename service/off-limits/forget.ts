import { type BriefContent, plainSummaries } from "~/service/briefs/brief";
import type { Beat } from "~/service/chat/beats";
import { areaOf, areasOf, type Origin, withoutParts } from "~/service/circles/sight";
import type { Mail } from "~/service/mail/routes";
import { taskIdOf } from "~/service/tasks/store";
import type { World } from "~/service/world";

const channels = ["mail", "messengers"] as const;

/** What tells that something was learned from mails or chats that are off-limits, as it stands in JSON. */
type Signs = Record<(typeof channels)[number], readonly string[]>;

/** Whether something that was drawn from there tells of what is off-limits. */
const tells = (signs: Signs, origins: Iterable<Origin | undefined>, made: unknown): boolean => {
  const from = new Set(origins);
  return channels.some((channel) => from.has(channel) && speaksOf(made, signs[channel]));
};

/** Takes away what ORVIK has made of an owner's mails and chats before they were off-limits. */
export function forgetOffLimits(world: World, ownerId: string) {
  const { briefs, proposals, tasks } = world;
  const signs = signsOf(world, ownerId);
  for (const card of proposals.all(ownerId)) {
    const { id, kind, source, ...told } = card;
    // What a member has written for the owner isn't ORVIK's.
    if (kind === "circle_draft") continue;
    if (tells(signs, [areaOf(source)], told)) {
      proposals.remove(ownerId, id);
      tasks.remove(ownerId, taskIdOf(id));
      continue;
    }
    const evidence = withoutTraces(card.evidence, signs);
    if (evidence !== card.evidence) proposals.put(ownerId, { ...card, evidence });
  }
  for (const task of tasks.all(ownerId)) {
    const told = [tasks.answerOf(task), task.inner.question];
    if (!task.inner.brief && tells(signs, tasks.areasOf(task), told)) tasks.remove(ownerId, task.id);
  }
  for (const brief of briefs.all(ownerId)) {
    const { summary } = brief.content;
    const content = withoutSigns(brief.content, signs);
    if (content === brief.content) continue;
    // Its task shows the same brief.
    brief.content = content;
    briefs.put(ownerId, brief);
    for (const card of proposals.all(ownerId)) {
      if (card.reason === summary) proposals.put(ownerId, { ...card, reason: content.summary });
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
export const readsOffLimits = (world: World, ownerId: string, script: readonly Beat[]): boolean =>
  tells(signsOf(world, ownerId), areasOf(script), script);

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
    messengers: messengers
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

/** The very same thing where it tells of nothing that is off-limits. */
function withoutTraces<Made extends object>(made: Made, signs: Signs): Made {
  const open = withoutParts(made, (origins, part) => tells(signs, origins, part));
  return JSON.stringify(open).length < JSON.stringify(made).length ? { ...made, ...open } : made;
}

function withoutSigns<Content extends BriefContent>(content: Content, signs: Signs): Content {
  const open = withoutTraces(content, signs);
  // Its sentence may have come from there too.
  return open === content ? content : { ...open, summary: plainSummaries[content.kind] };
}
