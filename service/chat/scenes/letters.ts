/*
 * Chat scenes in which the assistant acts for the user: it saves a memory, writes to people or
 * clears out a newsletter. A script first plays what was looked up, if anything, then hands the
 * proposed calls to `ask`, whose second argument turns the calls that were allowed into a closing
 * line. Some calls carry findings, each with a fix that names the arguments to replace. The memory
 * scene is the exception, as it saves without asking.
 */
import { remember } from "~/service/memory/write";
import { cast } from "~/service/sample/cast";
import { ask, type Call, say, think, use } from "../beats";
import { fileLink, list } from "../markdown";
import type { Scene } from "../scenes";
import { mailTo, messageTo } from "./calls";

const { adel, aigul, elena, huda, lina, omar, permits, sahl, tower } = cast;

/**
 * Takes both closing lines first and returns the function that `ask` wants as its second argument.
 * One allowed call is enough for `sent`, and `kept` needs an empty list.
 */
const sentOrKept = (sent: string, kept: string) => (allowed: Call[]) => [
  say(allowed.length > 0 ? sent : kept),
];

/**
 * Patterns overlap: "Ask Elena whether half past four suits her" fits both `/half past/i` and
 * `/elena|handover/i`. Look at how a scene is picked before changing the order or widening a
 * pattern.
 */
export const letterScenes: Scene[] = [
  {
    example: "Remember that Huda wants a darker grout",
    hears: /^remember( that)? /i,
    title: "Something to remember",
    script: ({ text }) => {
      // Cuts the same prefix that `hears` demands, so a change to one belongs in the other.
      // "Remember that Huda wants a darker grout." becomes "Huda wants a darker grout": " that"
      // goes too when it is there, and one full stop at the end.
      const said = text.replace(/^remember( that)? /i, "").replace(/\.$/, "");
      // What follows the prefix may start in lower case, so "remember to call" is kept as "To
      // call". `charAt` gives an empty string for empty text, where an index would give undefined.
      const content = said.charAt(0).toUpperCase() + said.slice(1);
      // The callback closes over `content`, so the text shown in the call and the text passed to
      // `remember` are the same. World and person come from whoever runs the callback.
      return [
        use("save_memory", { content }, "Saved", (world, who) => remember(world, who, content)),
        say("Noted."),
      ];
    },
  },
  {
    example: "Answer everybody who waits for me",
    hears: /everybody|everyone|who waits|waits for me/i,
    title: "Three answers",
    // Each `source` below repeats the name of a tool used earlier in this script, so rename them
    // together. The closing line counts what was allowed: 3 gives the full sentence, 1 gives "1 of
    // 3 went out", and 0 is falsy and becomes "None of 3 went out". The 3 is written out in both
    // the test and the text, so another message means changing both.
    script: ({ weekday }) => [
      think(
        "Omar asks about the tiles, Huda about grout and fronts, and the tower about the goods lift. None of them needs more than a line.",
      ),
      use("telegram_read_chat", { chat: "Nasser kitchen" }, "14 m² are in stock. Shall I hold them?"),
      use(
        "whatsapp_read_messages",
        { chat: huda.name },
        "هل يمكن أن تكون الفواصل أغمق قليلًا؟ والواجهات مطفأة؟",
      ),
      use("mailbox_read", { subject: "Goods lift" }, "Would one o'clock suit you?"),
      say("Three short ones, each in the language it was asked in."),
      ask(
        [
          messageTo({
            tool: "telegram_send",
            chat: "Nasser kitchen",
            text: "Yes, hold all 14, please.",
            source: "telegram_read_chat",
          }),
          messageTo({
            tool: "whatsapp_send_message",
            chat: huda.name,
            text: "نعم للاثنين: فواصل أغمق بدرجة، وواجهات مطفأة بفارق 1,900 درهم.",
            source: "whatsapp_read_messages",
          }),
          mailTo({
            tool: "outlook_reply",
            to: tower,
            subject: `Re: Goods lift on ${weekday(2)}`,
            text: "One o'clock is fine. Greetings to the piano.",
            source: "mailbox_read",
          }),
        ],
        (allowed) => [
          say(
            allowed.length === 3
              ? "All three have their answer."
              : `${allowed.length || "None"} of 3 went out. The rest waits for you.`,
          ),
        ],
      ),
    ],
  },
  {
    example: "Ask Elena whether half past four suits her",
    hears: /half past/i,
    title: "Half past four",
    // The sums in the texts depend on each other: 16:00 plus 25 minutes of road is 16:25, which
    // leaves the five minutes before half past four. The refusal line falls back on four o'clock,
    // the time that the handover scene puts in its subject.
    script: () => [
      use("calendar_list_events", {}, list("Mrs Nasser, worktop", "Handover, Marina flat")),
      think(
        "Mrs Nasser until 16:00, then 25 minutes of road. Half past four leaves five to find a parking space.",
      ),
      ask(
        [
          messageTo({
            tool: "telegram_send",
            chat: elena.name,
            text: "Would half past four suit you too? I come straight from another kitchen.",
          }),
        ],
        sentOrKept(
          "Asked. She answers between two operations.",
          "Then it stays at four, and somebody waits.",
        ),
      ),
    ],
  },
  {
    example: "Send Elena the handover list",
    hears: /elena|handover/i,
    title: "Handover list for Elena",
    // Three findings on one mail, each with a fix for a different argument. `attachments` adds the
    // missing file, `email_cc` drops the copy, and `email_body` brings the whole text again with
    // the number masked, so a change to `text` must be repeated there. The key `email_cc` is
    // present with the value undefined on purpose: merged over the old arguments it clears the
    // address, while a key left out would change nothing.
    script: () => [
      use("google_drive_search", { text: "handover list" }, "Handover list.md"),
      say("She should know before tomorrow what is still open.", fileLink("Handover list.md")),
      ask(
        [
          mailTo({
            to: elena,
            subject: "Tomorrow at four",
            text: "Here is the list. Open are the balcony lock and the six pendants.\n\nThe front door opens with 4417.",
            args: { email_cc: aigul.email },
            findings: [
              {
                message: "The text speaks of a list, but nothing is attached.",
                fix: {
                  kind: "attach_file",
                  label: "Handover list.md",
                  args: { attachments: ["Handover list.md"] },
                },
              },
              {
                message: `${aigul.name} gets a copy. She hung the curtains and has no part in the handover.`,
                fix: { kind: "remove_recipient", label: aigul.name, args: { email_cc: undefined } },
              },
              {
                message: "The code of the front door stands in the text.",
                fix: {
                  kind: "mask_number",
                  args: {
                    email_body:
                      "Here is the list. Open are the balcony lock and the six pendants.\n\nThe front door opens with ••••.",
                  },
                },
              },
            ],
          }),
        ],
        sentOrKept("Elena has it.", "It stays here. I can send it after you have been to the flat."),
      ),
    ],
  },
  {
    example: "Send Omar the lighting plan",
    hears: /lighting|light plan/i,
    title: "Lighting plan for Omar",
    // The search finds nothing, so the fix can't name a file as the handover scene does:
    // `pick_file` has empty arguments and no label, and the choice is left to the user. The
    // finding is needed because the text says "Here it is" while the call has no attachment.
    script: () => [
      use("google_drive_search", { text: "lighting plan" }, "Nothing found"),
      ask(
        [
          mailTo({
            tool: "gmail_reply",
            to: omar,
            subject: "Re: Lighting plan",
            text: "Here it is: 36 spots in 4 rows.",
            findings: [
              {
                message: "The lighting plan isn't among your files.",
                fix: { kind: "pick_file", args: {} },
              },
            ],
          }),
        ],
        sentOrKept("Sent. His electrician starts at seven.", "Not sent. You promised it for today."),
      ),
    ],
  },
  {
    example: "Tell Lina that I sign for the keys",
    hears: /\bkeys\b|tell lina/i,
    title: "Who signs for the keys",
    // Fixes use other names than the helpers: `messageTo` takes `chat`, but its fix sets
    // `chat_name`, just as `email_to` and `email_body` answer to the `to` and `text` of `mailTo`.
    // The fix here moves the message from the group to the one person who asked. In the pattern,
    // `\b` keeps "monkeys" from counting as keys.
    script: () => [
      ask(
        [
          messageTo({
            tool: "telegram_send",
            chat: "Marina flat",
            text: "I sign for the keys.",
            findings: [
              {
                message: `${omar.name} reads this group too, and only ${lina.name} asked.`,
                fix: { kind: "switch_chat", label: lina.name, args: { chat_name: lina.name } },
              },
            ],
          }),
        ],
        sentOrKept("She knows.", "Then she'll ask again. Twice."),
      ),
    ],
  },
  {
    example: "Tell the permit office when the drawings come",
    hears: /permit|drawings come/i,
    title: "Drawings for the permit office",
    // The deadline in the mail that is read and the day promised in the answer both come from an
    // offset of 2, so they must change together or the reply promises another day than the one
    // asked for. The fix clears `email_cc`, which leaves the office as the only recipient.
    script: ({ date, weekday }) => [
      use("mailbox_read", { subject: "Permit 88-1204, Warehouse 14" }, `Two drawings in A1 by ${date(2)}`),
      ask(
        [
          mailTo({
            tool: "outlook_reply",
            to: permits,
            subject: "Re: Permit 88-1204, Warehouse 14",
            text: `Reference 88-1204: both drawings of the second stair reach you on ${weekday(2)} before noon.`,
            args: { email_cc: omar.email },
            source: "mailbox_read",
            findings: [
              {
                message: `${omar.name} would get it too.`,
                fix: { kind: "reply_sender_only", label: permits.name, args: { email_cc: undefined } },
              },
            ],
          }),
        ],
        sentOrKept("Sent, with the reference first.", "Not sent. The drawings count, not the letter."),
      ),
    ],
  },
  {
    example: "Write Mrs Nasser that the grout can be darker",
    hears: /(write|tell) .*grout/i,
    title: "Darker grout",
    // The mail is addressed to one of two people on purpose, so that the finding has something to
    // correct: its fix puts the other one's address into `email_to`. The pattern wants "write" or
    // "tell" before "grout", so the memory example, which also ends in "grout", doesn't match it.
    script: () => [
      ask(
        [
          mailTo({
            to: adel,
            subject: "Re: عيّنات المطبخ",
            text: "نعم، يمكن أن تكون الفواصل أغمق بدرجة، ولا يتغيّر السعر.",
            findings: [
              {
                message: `This goes to ${adel.name}, but the question came from ${huda.name}.`,
                fix: { kind: "switch_recipient", label: huda.name, args: { email_to: huda.email } },
              },
            ],
          }),
        ],
        sentOrKept("She has it in writing.", "Not sent."),
      ),
    ],
  },
  {
    example: "Get rid of the tile newsletter",
    hears: /newsletter|unsubscribe/i,
    title: "Letters from Sahl Tiles",
    // Two separate calls in one request, so `allowed` may hold either of them alone. The `count`
    // of 2 repeats the "2 letters" of the listing above it, and the two should stay equal. Only
    // the first call has a `change`; unsubscribing alters nothing in the world here.
    script: () => [
      use("gmail_list_subscriptions", {}, list("Sahl Tiles, 2 letters in a fortnight")),
      ask(
        [
          {
            tool: "gmail_trash",
            effect: "write",
            summary: "Move the letters to the bin",
            args: { sender: sahl.email, count: 2 },
            result: "Done",
            source: "gmail_list_subscriptions",
            // Reads and removes under the same `account.id`, the account handed in with the
            // change, so mail of other accounts stays as it is.
            change: (world, { account }) => {
              // Removing inside the loop relies on `all` returning a list that `remove` doesn't
              // shorten. With a live array, the letter after each removed one would be skipped.
              for (const { id, sender_email } of world.mail.all(account.id)) {
                if (sender_email === sahl.email) world.mail.remove(account.id, id);
              }
            },
          },
          {
            tool: "gmail_unsubscribe",
            effect: "write",
            summary: "Unsubscribe from the letters",
            args: { sender: sahl.email },
            result: "Done",
            source: "gmail_list_subscriptions",
          },
        ],
        sentOrKept(
          "Done. Omar's cousin won't take it personally.",
          "They stay. Number nine is a good white.",
        ),
      ),
    ],
  },
];
