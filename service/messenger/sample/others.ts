/*
 * Writes out the chats of two with suppliers, colleagues, clients and others whom Maya meets now
 * and then, untitled, so that each side sees the other's name. Lines stand oldest first, because
 * ids are given out in this order: history is paged by id, and the list of dialogs takes the date
 * of the last message. The day inside a text is given apart from the line's own: the line of day
 * -24 names `date(-20)`, so whoever moves a line has to look at both.
 */
import { cast } from "~/service/sample/cast";
import type { DayNames } from "~/service/sample/day-names";
import type { Conversation } from "../sample";

/**
 * `answers` counts lines back from the one that bears it. In the chat with Tariq the sixth line
 * has 1 and so replies to the fifth, the one with the table; a 0 would count as no answer.
 * `weekday` takes a language as well, "ar" for his Arabic line, so that the name of the day fits
 * the sentence around it. Files are given by name, and the name has to be one that `ChatFileName`
 * knows.
 */
const { maya, tariq, stone, joseph, rana, dalia, yusuf, adel, salem } = cast;

/** Those whom Maya writes to now and then. */
// biome-ignore format: one line a message reads best
export const otherConversations = ({ date, weekday }: DayNames): Conversation[] => [
  {
    people: [tariq, maya],
    messages: [
      [-8, "10:12", tariq, "ستة مصابيح، ستة كابلات، ستة أغطية. العدد كامل."],
      [-8, "10:30", maya, "وكم صندوقًا؟"],
      [-8, "10:31", tariq, "صندوقان. ثلاثة في كل واحد."],
      [-2, "16:20", tariq, "رقمي الجديد في البطاقة. القديم يرنّ في جيب ابني.", { files: ["Tariq Mansour.vcf"] }],
      [-1, "09:05", tariq, `خرجت الشحنة. تصل ${weekday(2, "ar")}.`, { files: ["Pendants.csv"] }],
      [-1, "09:40", maya, "وصلني الجدول، شكرًا.", { answers: 1 }],
    ],
  },
  {
    people: [stone, maya],
    messages: [
      [-9, "08:15", stone, "Slab 7: 3,040 × 1,390 × 20."],
      [-9, "08:40", maya, "And slab 9?"],
      [-9, "08:41", stone, "2,980 × 1,410 × 20. Chip, 6 mm, back edge."],
      [-4, "11:00", maya, "Lot 7, then. Until when can you keep it?"],
      [-4, "11:02", stone, `${date(9)}, 17:00.`],
    ],
  },
  {
    people: [joseph, maya],
    messages: [
      [-15, "10:20", maya, "The plotter eats A1 sheets again."],
      [-15, "10:24", joseph, "There at four."],
      [-15, "16:55", joseph, "Roller was glazed. Cleaned it with your good tea towel, sorry."],
      [-3, "12:05", maya, "Now it draws every circle as an egg."],
      [-3, "12:06", joseph, `There ${weekday(5)} at nine.`],
    ],
  },
  {
    people: [rana, maya],
    messages: [
      [-9, "08:00", rana, "Your blue mat stayed here. It is resting."],
      [-9, "09:14", maya, "One of us should."],
      [-2, "17:10", rana, "Room two today, the stairs are being painted."],
      [0, "08:30", rana, "Six o'clock as always. Bring socks with grip, please."],
    ],
  },
  {
    people: [dalia, maya],
    messages: [
      [-20, "14:00", dalia, "1. She is here. 2. We are well. 3. Her name is Salwa.", { files: ["Bedroom.webp"] }],
      [-20, "14:02", maya, "4. I'm crying at the plotter.", { reactions: "❤1" }],
      [-12, "11:30", dalia, "1. The tile samples are in drawer 6. 2. The key to drawer 6 is in drawer 2. 3. I should be asleep."],
      [-12, "11:45", maya, "Found both. Sleep."],
      [-5, "19:20", dalia, `1. Yusuf may call me about the files. 2. Not before ${date(4)}.`],
    ],
  },
  {
    people: [yusuf, maya],
    messages: [
      [-10, "15:00", yusuf, "Thank you for the contract! I have read it twice. Thank you."],
      [-10, "15:30", maya, "Read the part about lunch a third time."],
      [-6, "09:10", yusuf, `Would ${date(18)} at half past eight be too early? Thank you, and thanks for the desk by the window.`],
      [-6, "09:20", maya, "Nine. The window opens at nine."],
    ],
  },
  {
    people: [adel, maya],
    messages: [
      [-7, "21:40", adel, "سؤال للمهندسة: هل الجزيرة تحتاج إلى جواز سفر؟"],
      [-7, "21:52", maya, "إلى تأشيرة من هدى فقط."],
      [-3, "20:15", adel, "حسبتُ ثمن المقابض. بهذا المبلغ أفتح الأدراج بنفسي."],
      [-3, "20:18", maya, "المقابض داخلة في السعر يا عادل."],
      [-3, "20:19", adel, "إذن أريد مقبضين لكل درج.", { reactions: "😂1" }],
    ],
  },
  {
    people: [salem, maya],
    messages: [
      [-24, "10:00", salem, `${date(-20)}, 08:15, second floor.`],
      [-24, "10:30", maya, "Thank you, I'll be there."],
    ],
  },
];
