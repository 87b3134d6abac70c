/*
 * Turns the facts of one job into whole conversations. Each function in exchanges takes a scene
 * and gives back a subject, the people and their letters in order, with the same length, price and
 * names woven through text, tables and papers. The functions keep no state: what varies comes from
 * the scene, through its values, its dates and the choice that say makes. Letters have no date of
 * their own, only a distance to the one before, so whoever uses an exchange has to set its
 * beginning and add up the hours.
 */
import { cast, type Person } from "~/service/sample/cast";
import { catalogue, priceTable } from "./earlier-pages";

/**
 * Used as the very objects from cast, both in people and in from. sample.ts leaves the sender out
 * of the recipients by comparing objects, so a copy of a person would be listed as a recipient of
 * their own letter.
 */
const { maya, lina, dalia, omar, samir, teak, gulf, stone, sahl, tariq, aigul, joseph, permits, rita } = cast;

/** Something that was built for somebody, and what the day's letters are about. */
export type Scene = {
  /**
   * Every subject names the job together with the thing, in one of its three languages. Since
   * sample.ts derives ids from subjects, two scenes with the same job and thing would give several
   * conversations the same ids. Only subjects that also hold the length could still differ.
   */
  job: string;
  /**
   * Writes in two of the exchanges, about the go-ahead and about the invoice. In the one between
   * Lina and Maya the client is only spoken of, by name.
   */
  client: Person;
  /** In English, Arabic and Russian. */
  thing: string;
  /**
   * Follows the word for lamps in a subject and a preposition on the permit office's page, so one
   * form has to fit both.
   */
  thingAr: string;
  /**
   * Stands after a colon in the subject about linen, so no sentence around it asks for another
   * case.
   */
  thingRu: string;
  /** Its length, and what it costs. */
  mm: number;
  /**
   * Text, because it is only shown, while the length is a number that letters reckon with. From
   * 2400 they make 2414 when Samir measures again, 2340 when the client wants it shorter, and 2.4
   * metres of linen. The length also numbers papers, as in "GC-2400" and "87-2400".
   */
  aed: string;
  /** A day so many days later, such as "12 November" and "Thursday". */
  date: (later: number) => string;
  /**
   * Like date, it knows nothing of a letter's hours, so the number has to allow for them. The
   * second letter from Teak & Co. comes 190 + 6 = 196 hours after the first, a little over eight
   * days. It therefore promises days 9 to 11: anything below 8 would already be over. Negative
   * numbers look back, as date(-2) does in Samir's second letter.
   */
  weekday: (later: number) => string;
  /**
   * Russian has no counterpart, as the letters about linen name no day that is worked out.
   */
  dateAr: (later: number) => string;
  /** One of several ways to say it, so that people repeat themselves no more than they do. */
  say: (...ways: string[]) => string;
};

/**
 * A mail before its day and time are settled. The first letter of an exchange has no hours, and
 * the others count from the one before, not from the beginning: 3, 20 and 1 in the exchange about
 * the quote put its last letter a whole day after the first. Fractions are allowed, and 0.3 is 18
 * minutes.
 */
type Letter = {
  /**
   * Has to be among the people of the exchange, or the sender would have no part in their own
   * conversation.
   */
  from: Person;
  /** After the letter before. */
  hours?: number;
  text: string[];
  /**
   * Comes in addition to the text and doesn't replace it. Search and snippets in routes.ts go by
   * the text alone, so what stands only in the page, such as a row of the price table, isn't found
   * by them.
   */
  html?: string;
  /** A page with a heading and lines, which comes along. */
  paper?: [filename: string, heading: string, ...lines: string[]];
};

/**
 * Close to a Thread in sample.ts, but with hours between the letters where that has days and
 * times.
 */
type Exchange = {
  /**
   * Written without "Re: ", which sample.ts puts in front once somebody answers.
   */
  subject: string;
  /**
   * Only Outlook is ever named, as a thread without a source counts as Gmail in sample.ts.
   */
  source?: "outlook";
  /**
   * Includes those who only read. Maya writes nothing in the exchange between Dalia and Lina, yet
   * she has to be listed: sample.ts gives an account only the conversations that its person is in.
   */
  people: Person[];
  /**
   * The order carries the story, so what comes along can't move to another letter. Gulf
   * Carpentry's first one has a table but no paper, Maya asks for the attachment, and only the
   * third brings the PDF.
   */
  letters: Letter[];
};

/**
 * The English name of a thing is written for the middle of a sentence, after "the" or "a", but
 * Omar's letters begin with it. Wrapped around say, this covers all of the ways at once. It raises
 * the first character and leaves the others, so "oak shelf" becomes "Oak shelf", and an empty text
 * stays empty.
 */
const capital = (text: string) => text.charAt(0).toUpperCase() + text.slice(1);

/**
 * Sets greeting and signature around both letters that Samir writes about a quote. Each argument
 * becomes a paragraph of its own. The signature is a single string with line breaks, because as
 * three entries it would be torn apart by blank lines when the paragraphs are joined.
 */
const dearMaya = (...text: string[]) => [
  "Dear Maya,",
  ...text,
  "Kind regards,\nSamir Aziz\nAl Noor Joinery, Al Quoz",
];

/** What the studio and those it works with write to each other about every job. */
export const exchanges: readonly ((scene: Scene) => Exchange)[] = [
  ({ job, thing, mm, aed, date, weekday, say }) => ({
    subject: `Quote for the ${thing}, ${job}`,
    people: [samir, maya],
    letters: [
      {
        from: samir,
        text: dearMaya(`The ${thing} for ${job} in oak, ${mm} mm: AED ${aed}. This holds until ${date(21)}.`),
        paper: [`Quote ${mm}.pdf`, samir.role, `${thing}, ${job}`, `Oak, ${mm} mm`, `AED ${aed}`],
      },
      {
        from: maya,
        hours: 3,
        text: [
          say(
            `The wall isn't straight. Is ${mm} the long side or the short one?`,
            `Is ${mm} measured at the floor or at the ceiling? They disagree.`,
            `Does ${mm} leave room for the door?`,
          ),
        ],
      },
      {
        from: samir,
        hours: 20,
        text: dearMaya(
          say(
            `I measured again: ${mm + 14} at the longest place. I was there at eight, and then I called you.`,
            `You are right to ask. We make it ${mm + 8}, and I will call you on ${weekday(1)} about the rest.`,
            `It was ${mm} on ${date(-2)} and ${mm + 5} this morning. We take the second, since the wall will not move again.`,
          ),
        ),
      },
      {
        from: maya,
        hours: 1,
        text: [
          say(
            "Then the long one. Go ahead.",
            "Go ahead, please.",
            "Yes. And thank you for the rule.",
            "Good. When?",
          ),
        ],
      },
    ],
  }),
  ({ job, thing, mm, say }) => ({
    subject: `${job}, ${thing}`,
    people: [omar, maya],
    letters: [
      {
        from: omar,
        text: [
          capital(
            say(
              `${thing} is in. Three millimetres spare.`,
              `${thing} arrived. Wrong door. Now right.`,
              `${thing} fits. Photo when dry.`,
              `${thing} up. Neighbour wants one.`,
            ),
          ),
        ],
      },
      { from: maya, hours: 0.5, text: [say(`All ${mm} of it?`, "Is it level?", "Who carried it?")] },
      {
        from: omar,
        hours: 2,
        text: [say("Yes. Checked twice.", "Yes. Nobody believes me.", "Yes. Ask Khalid.")],
      },
    ],
  }),
  ({ job, client, thing, mm, weekday, say }) => ({
    subject: `Who tells ${client.name}? (${thing}, ${job})`,
    source: "outlook",
    people: [lina, maya],
    letters: [
      { from: lina, text: [`Does the ${thing} have to be ${mm} wide? And does ${client.name} know?`] },
      {
        from: maya,
        hours: 4,
        text: [
          say(
            `It does. Not before ${weekday(2)}.`,
            `${mm - 40} would do. No.`,
            "Yes, and yes since this morning.",
          ),
        ],
      },
      {
        from: lina,
        hours: 1,
        text: [
          say(
            "By phone? Or with cake?",
            "Will you tell the joiner? Or is that me again?",
            "Can I draw it? Or is it drawn?",
          ),
        ],
      },
      { from: maya, hours: 0.3, text: [say("With cake.", "You.", "Draw it, please.")] },
    ],
  }),
  ({ job, thing, date, say }) => ({
    subject: `Samples of the ${thing} for ${job}`,
    source: "outlook",
    people: [teak, maya],
    letters: [
      {
        from: teak,
        text: ["Hello Maya,", `The samples of the ${thing} leave us early next week.`, "Teak & Co."],
      },
      {
        from: maya,
        hours: 190,
        text: [
          say(
            "It is the end of next week.",
            "Nothing has come yet. Should I worry?",
            "Early next week was on Monday.",
          ),
        ],
      },
      {
        from: teak,
        hours: 6,
        text: [
          "Hello Maya,",
          say(
            `You are right, and we are sorry. They left this morning and reach you by ${date(10)}. We put in a second one in ash.`,
            `They are on the van, truly this time. Look out for it on ${date(9)}.`,
            `Our finisher was ill. The samples are dry now and with you by ${date(11)}.`,
          ),
          "Teak & Co.",
        ],
      },
    ],
  }),
  ({ job, thing, mm, aed, say }) => ({
    subject: `Offer GC-${mm}, ${thing}, ${job}`,
    source: "outlook",
    people: [gulf, maya],
    letters: [
      {
        from: gulf,
        text: [
          "Dear Ms Haddad,",
          `Please find attached our offer for the ${thing}, AED ${aed}, for your kind consideration.`,
          "Gulf Carpentry, Sales",
        ],
        html: priceTable(thing, mm, aed),
      },
      {
        from: maya,
        hours: 18,
        text: [
          say(
            "Nothing is attached.",
            "There is only a table in it. Is that the offer?",
            "Could I have it as a PDF?",
          ),
        ],
      },
      {
        from: gulf,
        hours: 2,
        text: ["Dear Ms Haddad,", "Please find it attached.", "Gulf Carpentry, Sales"],
        paper: [`GC-${mm}.pdf`, gulf.name, `${thing}, ${job}`, `AED ${aed}`],
      },
    ],
  }),
  ({ job, thing, mm, say }) => ({
    subject: `Slab for the ${thing}, ${job}`,
    people: [stone, maya],
    letters: [
      { from: stone, text: [`${mm} x 640 x 20. 41 kg. One vein, 40 from the left.`] },
      {
        from: maya,
        hours: 2,
        text: [say("Is it beautiful?", "What colour is the vein?", "Does it look like the last one?")],
      },
      { from: stone, hours: 1, text: [say("It is 20 thick.", "2 wide.", "It is 30 longer.")] },
    ],
  }),
  ({ job, thingAr, dateAr, say }) => ({
    subject: `مصابيح ${thingAr}، ${job}`,
    people: [tariq, maya],
    letters: [
      {
        from: tariq,
        text: [
          "مرحبًا مايا،",
          `أربعة من ستة جاهزة، واثنان في الطريق. المجموع ستة من ستة قبل ${dateAr(6)}.`,
          "طارق",
        ],
      },
      {
        from: maya,
        hours: 5,
        text: [say("شكرًا يا طارق. هل ضوؤها دافئ مثل السابقة؟", "ممتاز. من يركّبها؟", "شكرًا. والمفاتيح؟")],
      },
      {
        from: tariq,
        hours: 16,
        text: [
          say("2700 كلفن، ستة من ستة. عددتها مرتين.", "أخي، ومعه سلّم واحد.", "ستة مفاتيح، وواحد زيادة."),
        ],
      },
    ],
  }),
  ({ job, thingRu, mm, say }) => ({
    subject: `Лён: ${thingRu}, ${job}`,
    people: [aigul, maya],
    letters: [
      { from: aigul, text: [`Лён, ${mm / 1000} метра. Два оттенка: песок и соль. Какой?`] },
      {
        from: maya,
        hours: 3,
        text: [
          say(
            "Salt, please. The sand one is the wall already.",
            "Sand. It has to look older.",
            "Could I see both by daylight?",
          ),
        ],
      },
      {
        from: aigul,
        hours: 22,
        text: [say("Соль. Шью.", "Песок. К пятнице.", "Привезу утром. Фото не врёт, но почти.")],
      },
    ],
  }),
  ({ job, client, thing, mm, aed, weekday, say }) => ({
    subject: `${job}: where we stand on the ${thing}`,
    people: [maya, client],
    letters: [
      {
        from: maya,
        text: [
          `Good morning,\n\nthe ${thing} is drawn: ${mm} mm, AED ${aed}, and it can be there within three weeks.`,
          `I need a yes or a no by ${weekday(3)}. A "maybe" costs us the carpenter.`,
          "Maya",
        ],
      },
      {
        from: client,
        hours: 30,
        text: [
          say(
            `Yes to the ${thing}. Could it be a little shorter than ${mm}?`,
            `Yes. Does AED ${aed} include putting it up?`,
            `A yes from me and a "maybe" from my mother.`,
          ),
        ],
      },
      {
        from: maya,
        hours: 1,
        text: [say(`${mm - 60}, and not a millimetre less.`, "It does.", "Then I bring her a drawing.")],
      },
    ],
  }),
  ({ job, client, thing, date, say }) => ({
    subject: `Invoice, ${thing}, ${job}`,
    source: "outlook",
    people: [maya, client],
    letters: [
      {
        from: maya,
        text: [
          `Attached is the invoice for the ${thing}, due on ${date(30)}.`,
          say("Thank you for the coffee.", "It was a pleasure to build.", "Call me when something squeaks."),
        ],
        paper: [`Invoice ${thing}.pdf`, "Haddad Saab", `${thing}, ${job}`, `Due on ${date(30)}`],
      },
      {
        from: client,
        hours: 70,
        text: [say("Paid.", "Paid this morning. It squeaks a little.", "Done, with thanks.")],
      },
    ],
  }),
  ({ job, thing, weekday, say }) => ({
    subject: `${job}, this week (${thing})`,
    source: "outlook",
    people: [dalia, maya, lina],
    letters: [
      {
        from: dalia,
        text: [
          `1. The ${thing} comes on ${weekday(1)}, between eight and noon.\n2. Somebody has to be there. I wrote "Maya".\n3. The key is with the guard, who likes dates.`,
        ],
      },
      {
        from: lina,
        hours: 1,
        text: [
          say(
            "Which guard? And which dates?",
            "Is Maya free then? Does Maya know?",
            "Until noon? Or until lunch?",
          ),
        ],
      },
      {
        from: dalia,
        hours: 0.5,
        text: [
          say(
            "1. The tall one.\n2. Medjool.",
            "1. She is.\n2. She does now.",
            "1. Noon.\n2. Lunch is at one.",
          ),
        ],
      },
    ],
  }),
  ({ job, thing, say }) => ({
    subject: `The plotter and the ${thing}, ${job}`,
    source: "outlook",
    people: [maya, joseph],
    letters: [
      {
        from: maya,
        text: [
          say(
            `Joseph, the ${thing} comes out of the plotter twice as long as it is. Are you near?`,
            `Joseph, it stops in the middle of the ${thing} and sighs.`,
            `Joseph, black has become brown. The ${thing} looks better for it, but the client won't agree.`,
          ),
        ],
      },
      { from: joseph, hours: 0.3, text: ["There at four."] },
    ],
  }),
  ({ job, thing, thingAr, mm }) => ({
    subject: `Reference 87-${mm}, ${thing}, ${job}`,
    source: "outlook",
    people: [permits, maya],
    letters: [
      {
        from: permits,
        text: [
          `Reference 87-${mm}`,
          `No permit is needed for a ${thing}.`,
          `المرجع 87-${mm}: لا يلزم تصريح.`,
        ],
        // As offices write it: nothing says that it runs from the right.
        html: `<p>المرجع 87-${mm}</p><p>السيدة مايا حداد، لا يلزم تصريح من أجل ${thingAr} (${job}). يرجى عدم الرد على هذه الرسالة.</p><p>Permit Office, 2nd floor</p>`,
      },
    ],
  }),
  ({ job, thing, mm, say }) => ({
    subject: `What we have in ${mm} mm (${thing}, ${job})`,
    people: [sahl, maya],
    letters: [
      {
        from: sahl,
        text: ["You asked for a few greens. Here are all of them."],
        html: catalogue(thing, mm),
      },
      {
        from: maya,
        hours: 9,
        text: [
          say(
            "Number 12. And I need to lie down.",
            "Number 74, and two of number 75.",
            "Is there one between 31 and 32?",
          ),
        ],
      },
    ],
  }),
  ({ job, thing, mm, say }) => ({
    subject: `A ${thing}, and steps (${job})`,
    people: [rita, maya],
    letters: [
      {
        from: rita,
        text: [
          "Ma chère,",
          `I saw your ${thing} for ${job}. It is lovely, and there is a step behind it that somebody will fall down. Ce sera moi.`,
          "Rita",
        ],
      },
      {
        from: maya,
        hours: 7,
        text: [
          say(
            `It's ${mm} away from the step.`,
            "The step gets a light.",
            "You always fall down the first one.",
          ),
        ],
      },
      { from: rita, hours: 12, text: [say("I have long legs.", "Then I fall beautifully.", "C'est vrai.")] },
    ],
  }),
];
