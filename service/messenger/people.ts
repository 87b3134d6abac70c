/*
 * Lets the people of the sample chats react to what the user writes. A run picks who answers,
 * pauses as if they were reading, and then writes the first of their answers that the chat doesn't
 * hold yet, at times with a slip taken back or a later correction. There is no record of answers
 * given: the chat's own messages are the memory. All changes go through the same functions for
 * adding and changing messages.
 */
import { cast } from "~/service/sample/cast";
import type { World } from "~/service/world";
import type { Chat, Message } from "./chat";
import { addMessage, changeMessage } from "./send";

/** What somebody answers, whatever it is to. */
type Answer = {
  text: string;
  /** What it becomes a moment later. */
  better?: string;
  /** What they write first and take back. */
  slip?: string;
};

/**
 * Their names are the keys of the table below and are matched against the sender's name of a
 * message, so both have to be spelt alike.
 */
const {
  karim,
  dina,
  reem,
  rita,
  rana,
  lina,
  dalia,
  yusuf,
  joseph,
  huda,
  adel,
  samir,
  stone,
  omar,
  khalid,
  elena,
  aigul,
  tariq,
} = cast;

// biome-ignore format: reads best as a table
const answers = new Map<string, Answer[]>([
  [karim.name, [{ text: "1. Read. 2. Agreed." }, { text: "Doing it noe.", better: "Doing it now." }, { text: "Done." }]],
  [dina.name, [{ text: "Between 19:00 and 19:20 I can think about that." }, { text: "19:05. I've thought. Yes." }]],
  [reem.name, [{ text: "حاضر. المفتاح في مكانه." }, { text: "أطلّ عليكم بعد قليل." }]],
  [rita.name, [{ text: "Oui, oui. Mind the last step.", better: "Oui, oui. Mind the last two steps." }, { text: "I read it on the stairs. All of them." }]],
  [rana.name, [{ text: "Thank you for telling me. Breathe." }, { text: "See you on the mat." }]],
  [lina.name, [{ text: "Is that a yes? Or the other thing?" }, { text: "Who tells Omar? You or me?", slip: "Who tells Omra?" }, { text: "Can it wait until tea? Is there tea?" }]],
  [dalia.name, [{ text: "1. Yes. 2. She is asleep on my other hand." }, { text: "1. See drawer 4." }]],
  [yusuf.name, [{ text: "Thank you! That helps me a lot, thank you." }, { text: "Noted, thanks. And thanks." }]],
  [joseph.name, [{ text: "There at four." }, { text: "Make it half past.", slip: "There at five." }]],
  [huda.name, [{ text: "شكرًا مايا. لو سمحتِ، سؤال واحد أخير." }, { text: "لا شيء، وجدتُ الجواب في رسالتكِ." }]],
  [adel.name, [{ text: "وكم يكلّف هذا؟" }, { text: "أمزح. لكن كم؟" }]],
  [samir.name, [{ text: "Dear Maya, I read this with a pencil behind my ear. I'll call you." }, { text: "Dear Maya, agreed, to the millimetre." }]],
  [stone.name, [{ text: "Received. 20 mm." }, { text: "Measured again. Still 20." }]],
  [omar.name, [{ text: "On it. Photo follows." }, { text: "Holding 14 m².", better: "Holding 15 m². One box extra." }, { text: "Ramp is free. Go now." }]],
  [khalid.name, [{ text: "خطرت لي فكرة وأنا أقرأ هذا." }, { text: "نسيتها. سأعود.", slip: "انتظري" }]],
  [elena.name, [{ text: "Одна радость: вы ответили. Вопросов нет." }, { text: "Прочитала между двумя операциями. Да." }]],
  [aigul.name, [{ text: "Хорошо. Отрежу с запасом." }, { text: "Готово. 3,10." }]],
  [tariq.name, [{ text: "قرأتُها مرتين. اثنتان من اثنتين." }, { text: "ثلاث كلمات: نعم، نعم، نعم." }]],
]);

/**
 * An ordinary answer comes after 2500 + 3000 = 5500 ms of pauses. One with a slip takes 2500 +
 * 3000 + 4000 + 3000 = 12,500 ms.
 */
const lookMs = 2500;
const typeMs = 3000;
const thinkMs = 4000;

/**
 * Somebody in the chat reads the user's message and answers after a while, in their own way. When more is written
 * meanwhile, they wait for the end of it.
 */
export async function letPeopleAnswer(world: World, accountId: string, chatId: string, message: Message) {
  // A function and not a value, so that each use after a pause looks the chat up again and sees
  // what was written or removed meanwhile.
  const chat = () => world.messengers.get(accountId, chatId);
  const pause = world.director.pause;
  // Nobody answers when answering is switched off, or when no one with an entry in the table has
  // written in the chat. The reader is fixed here, before the first pause.
  const reader = world.people.answer ? readerIn(chat()) : undefined;
  if (!reader) return;

  // Returns the id of the new message, which is needed to take it back or correct it later.
  async function write(text: string): Promise<number> {
    await pause(typeMs);
    return addMessage(world, accountId, chatId, { sender_name: reader ?? "", out: false, text }).id;
  }

  await pause(lookMs);
  // If the user's newest message is another one by now, this run ends without a word. Of three
  // messages in quick succession, only the run for the last gets past this line.
  if (chat().messages.findLast(({ out }) => out)?.id !== message.id) return;
  // Both wordings are compared, because a corrected message holds only the better one. Omar's
  // "Holding 14 m²." becomes "Holding 15 m². One box extra.", and looking for the first text alone
  // would make him say it again.
  const answer = answers.get(reader)?.find(({ text, better }) => !hasSaid(chat(), text, better));
  if (!answer) {
    // Once all answers are used up, a thumbs-up on the user's message takes their place, so a long
    // chat doesn't repeat itself.
    const reactions = [{ emoji: "👍", count: 1 }];
    return changeMessage(world, accountId, chatId, message.id, { reactions });
  }
  // The slip is written and removed before the real answer is begun, so the two never stand in the
  // chat together.
  if (answer.slip) {
    const id = await write(answer.slip);
    await pause(thinkMs);
    changeMessage(world, accountId, chatId, id, null);
  }
  const id = await write(answer.text);
  if (!answer.better) return;
  await pause(thinkMs);
  changeMessage(world, accountId, chatId, id, { text: answer.better, edited: true });
}

/** In a group it is whoever wrote last. */
const readerIn = ({ messages }: Chat): string | undefined =>
  messages.findLast(({ out, sender_name }) => !out && answers.has(sender_name))?.sender_name;

/**
 * Looks through the whole chat, whoever wrote the message, and only for the exact text. A missing
 * better wording is undefined and equals no text.
 */
const hasSaid = ({ messages }: Chat, ...texts: (string | undefined)[]) =>
  messages.some(({ text }) => texts.includes(text));
