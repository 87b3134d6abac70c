/*
 * Plans replies to a mail that was sent. For whoever in the table is among its addresses, a timer
 * on the world's clock later hands a fixed text to receiveMail, which files it in the sender's own
 * mailbox. The reply takes over thread and source, so it lands in the same conversation.
 */
import { cast, type Person } from "~/service/sample/cast";
import type { World } from "~/service/world";
import { receiveMail } from "./receive";
import type { Mail } from "./routes";

/** Who answers, after how many seconds, and what fits whatever they were asked. Nobody else ever does. */
const answers: readonly [Person, seconds: number, text: string][] = [
  [cast.omar, 30, "Read it. Tomorrow, on site."],
  [cast.lina, 40, "Read it twice. Do you tell the others, or do I?"],
  [cast.karim, 45, "Read. Done."],
  [cast.yusuf, 35, "Thank you, Maya! I'll see to it at once.\n\nThank you again,\nYusuf"],
  [
    cast.samir,
    60,
    "Dear Maya,\n\nThank you for your mail. I call you this afternoon.\n\nKind regards,\nSamir Aziz",
  ],
  [cast.dina, 50, "Got it. I'm free from six to seven, shall we talk then?"],
  [cast.rita, 90, "Got it, ma belle. More tonight, once I'm up the stairs."],
  [cast.joseph, 40, "There at four."],
  [cast.huda, 70, "وصلت رسالتك يا مايا. لو سمحتِ، سؤال واحد: هل يمكنني الرد غدًا؟"],
  [cast.khalid, 80, "وصلت. خطرت لي فكرة، أكتبها لك الليلة."],
  [cast.elena, 75, "Майя, спасибо! Один вопрос и одна радость, но уже после дежурства."],
];

/** Lets those answer whom a mail was sent to. */
export function expectAnswers(world: World, ownerId: string, sent: Mail, addresses: readonly string[]) {
  // Goes through the table and not through the addresses, so an address given twice still brings
  // one answer.
  for (const [person, seconds, text] of answers) {
    // Addresses are compared as whole strings, and the account's owner doesn't answer themselves.
    if (!addresses.includes(person.email) || person.id === ownerId) continue;
    // The clock counts in milliseconds: 30 seconds are 30000. "Quote" becomes "Re: Quote", which
    // stays as it is in the next round.
    world.clock.plan(world.clock.now() + seconds * 1000, () =>
      receiveMail(world, ownerId, {
        thread_id: sent.thread_id,
        source: sent.source,
        sender_name: person.name,
        sender_email: person.email,
        subject: sent.subject.startsWith("Re: ") ? sent.subject : `Re: ${sent.subject}`,
        body_text: text,
      }),
    );
  }
}
