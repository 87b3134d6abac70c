/*
 * Returns two-person conversations between maya and one other person at a time, with the day names
 * and dates in their texts filled in when it is called. A message is a tuple of day offset, time
 * of day, sender and text, where day 0 is the day the texts call today and -8 lies eight days
 * before it. The names come from the two helpers passed in, so the talk fits whatever day they
 * count from. Within a conversation the messages run from oldest to newest, by day and then by
 * time; nothing here sorts them, so a new one must be put in its place.
 */
import { cast } from "~/service/sample/cast";
import type { DayNames } from "~/service/sample/day-names";
import type { Conversation } from "../sample";

/**
 * Each sender is one of the two in people. The helpers count from day 0, not from the day of the
 * message: on day -2 maya answers omar with weekday(0), and on day 0 he writes the same name as
 * today. A plain "tomorrow" counts from its own message instead. Conversations lean on one another
 * too: elena's weekday(1) at 16:00 and maya's "tomorrow, quarter to four", sent to lina on day 0,
 * both fall on day 1. Whoever moves an offset has to check the other conversations as well.
 */
const { maya, lina, omar, huda, samir, khalid, elena, aigul } = cast;

/** Clients, makers and the studio, one by one. */
// biome-ignore format: one line a message reads best
export const workConversations = ({ date, weekday }: DayNames): Conversation[] => [
  {
    people: [huda, maya],
    messages: [
      [-8, "20:11", huda, "مساء الخير مايا. لو سمحتِ، سؤال واحد: هل نخلع الأحذية عند الزيارة غدًا؟"],
      [-8, "20:19", maya, "كما تحبين. أحضر معي المتر والمخطط فقط."],
      [-7, "14:02", huda, "شكرًا على المخطط. علّقته على الثلاجة القديمة."],
      [-7, "14:03", huda, "زوجي يقول إن الجزيرة أكبر من غرفته في الجامعة."],
      [-7, "14:20", maya, "صحيح. وفيها أدراج أكثر."],
      [-5, "17:30", huda, "لو سمحتِ، سؤال واحد. أين يوضع الخلاط؟"],
      [-5, "17:42", maya, "خلف باب صغير إلى يمين المغسلة."],
      [-2, "21:05", huda, "حلمتُ بالبلاط الأخضر."],
      [-1, "12:08", huda, "شكرًا على زيارة اليوم. نسيتِ عندنا القلم الأحمر."],
      [-1, "12:10", maya, `سأستعيده يوم ${weekday(1, "ar")}.`],
      [0, "10:15", huda, "لو سمحتِ، سؤال واحد."],
      [0, "10:16", huda, "هل يمكن أن تكون الفواصل أغمق قليلًا؟ والواجهات مطفأة؟"],
    ],
  },
  {
    people: [omar, maya],
    messages: [
      [-9, "06:30", omar, "Site at seven. Coffee is on."],
      [-9, "06:52", maya, "At eight. Keep it warm."],
      [-9, "14:12", omar, "Your drawing says 2,410. Wall says 2,395."],
      [-9, "14:15", maya, "The wall wins. New drawing tonight."],
      [-9, "21:48", maya, "Sent."],
      [-5, "10:30", omar, "Found a mosaic under the paint."],
      [-5, "10:31", omar, "Fish."],
      [-5, "10:40", maya, "Don't touch it. I'm on my way."],
      [-5, "11:25", maya, "It's beautiful. It stays."],
      [-5, "11:26", omar, "It's crooked."],
      [-5, "11:27", maya, "So are we."],
      [-2, "16:40", omar, "Plan for the lights?"],
      [-2, "16:41", maya, `${weekday(0)}.`],
      [0, "07:02", omar, `Today is ${weekday(0)}.`],
      [0, "07:40", maya, "It's drawn. You get it after the visit."],
      [0, "09:47", omar, "Lift is closed until noon"],
    ],
  },
  {
    people: [lina, maya],
    messages: [
      [-6, "10:20", lina, "I moved your calendar around, 26 events. Was that too many?"],
      [-6, "10:33", maya, "Only for my telephone."],
      [-4, "08:00", maya, "Happy birthday. The cake is in the fridge behind the plotter paper."],
      [-4, "10:15", lina, "Who told you about pistachio? And why is there a slice missing?"],
      [-4, "10:16", maya, "Omar was here first."],
      [-3, "21:02", lina, "Do we take the hotel? Or do we like our evenings?"],
      [-3, "21:10", maya, "We like our evenings."],
      [-1, "08:05", maya, "Dentist. Back at ten."],
      [-1, "09:58", lina, "Can you speak already? Can you say terrazzo?"],
      [-1, "09:59", maya, "Tewwatho."],
      [0, "07:58", lina, "Coffee at the corner? Is Samir's quote in?"],
      [0, "08:01", maya, "Quarter past. Yes, and it's the one to beat."],
      [0, "09:31", maya, "See you at the flat tomorrow, quarter to four."],
    ],
  },
  {
    people: [samir, maya],
    messages: [
      [-6, "12:30", samir, `Dear Maya, the oak left Trieste on ${date(-7)} and arrives on ${date(4)}.`],
      [-6, "12:44", maya, "Noted. Does it smell of smoke?"],
      [-6, "12:50", samir, "Dear Maya, for two weeks. Then only when it rains."],
      [-1, "15:20", samir, "Dear Maya, thank you for the visit. You left your tape measure on the bench, at 2,400."],
      [-1, "15:31", maya, "Leave it there. That's the island."],
      [0, "08:55", samir, "Dear Maya, I call you in five minutes about the boards."],
    ],
  },
  {
    people: [khalid, maya],
    messages: [
      [-10, "01:20", khalid, "خطرت لي فكرة."],
      [-10, "01:21", khalid, "ماذا لو كان الباب من الطين؟"],
      [-10, "07:45", maya, "سيذوب في أول مطر."],
      [-10, "07:46", khalid, "هذه هي الفكرة."],
      [-10, "07:50", maya, "الباب من الفولاذ يا خالد."],
      [-6, "22:30", khalid, "كم طالبًا تتّسع له القاعة؟"],
      [-6, "22:41", maya, "ستة وثلاثون، وتسعة على الدواليب."],
      [-3, "15:02", maya, "مررنا اليوم. العوارض تحتاج إلى غسل فقط."],
      [-3, "15:10", khalid, "وأنا كذلك. كنت أعجن منذ الفجر."],
      [0, "08:57", khalid, "اتصلتُ بك قبل دقيقتين. لا شيء عاجل، مجرد فكرة."],
    ],
  },
  {
    people: [elena, maya],
    messages: [
      [-9, "07:10", elena, "Доброе утро! Один вопрос: какого цвета будет дверь в ванную?"],
      [-9, "08:00", maya, "The same white as the wall. You will only see the handle."],
      [-9, "08:02", elena, "И одна радость: мама приедет на новоселье."],
      [-5, "23:15", elena, "Я на полу, смотрю на огни. Шторы пока не нужны."],
      [-2, "13:30", elena, "Операция закончилась раньше. Можно заехать посмотреть?"],
      [-2, "13:36", maya, "The painter is there until four. Bring him a coffee, he earned it."],
      [-2, "17:20", elena, "Отвезла два. Он показал мне, как закрывать балкон ногой."],
      [-2, "17:24", maya, "That will change. A new lock is coming."],
      [-1, "21:00", elena, `${weekday(1, "ru")}, 16:00. Кто передаёт ключи?`],
    ],
  },
  {
    people: [aigul, maya],
    messages: [
      [-11, "12:58", aigul, "Лён, 3 метра. Фото ниже."],
      [-11, "13:05", maya, "Is it the undyed one?"],
      [-11, "13:06", aigul, "Да. Цвет овсянки."],
      [-4, "10:00", aigul, "Швея болеет. Плюс два дня."],
      [-4, "10:12", maya, "Fine. Get well, tell her."],
      [-1, "11:40", aigul, "Повесила. Падает ровно."],
      [-1, "11:41", aigul, "Ключ у охраны."],
    ],
  },
];
