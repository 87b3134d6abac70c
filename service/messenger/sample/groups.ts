/*
 * Writes out the group chats on both messengers; a group is on Telegram unless its `source` says
 * otherwise. A group reaches the accounts of those in `people`, whoever writes in it: "Omar's
 * birthday" leaves Omar out, so his account doesn't get it. `members` is needed only where there
 * are more than the people listed, as with the 46 of "Class 4B, parents"; "Haddad Saab" counts its
 * four by itself. The id of a titled chat is built from its place among the conversations of all
 * parts, so a new one put in between shifts the ids of the titled ones after it.
 */
import { cast } from "~/service/sample/cast";
import type { DayNames } from "~/service/sample/day-names";
import type { Conversation } from "../sample";

/**
 * Strangers are plain names in the lines and need no entry here; their messages are never anyone's
 * own. A line may become several messages: in "Grout council" the first has two pictures, which
 * become messages 1 and 2 of one album, with the text on 1 only. The next line is then message 3.
 * The last, with `answers: 1`, goes back one line and not one message, and so replies to 3.
 * Putting a line between an answer and what it answers means raising that number.
 */
const {
  maya,
  karim,
  dina,
  reem,
  rana,
  lina,
  dalia,
  yusuf,
  samir,
  aigul,
  tariq,
  elena,
  omar,
  khalid,
  rita,
  huda,
  adel,
} = cast;

/** Groups of the family, the neighbours and the studio. */
// biome-ignore format: one line a message reads best
export const groupConversations = ({ date, weekday }: DayNames): Conversation[] => [
  {
    title: "Haddad Saab",
    people: [maya, lina, dalia, yusuf],
    messages: [
      [-16, "09:05", lina, "Who moved the good scissors? And why are they in the fridge?"],
      [-16, "09:07", dalia, "1. I did. 2. The glue needed company."],
      [-9, "13:00", maya, "Studio weekly is at nine from now on. With dates, the fruit."],
      [-2, "08:52", lina, "Are the dates the fruit here yet? Shall I bring the other kind?"],
      [-2, "08:58", maya, "", { files: ["Tea.tgs"] }],
      [-1, "18:20", yusuf, "Thank you for adding me! I look forward to November. Thank you."],
      [-1, "18:31", lina, "Do you draw by hand? Left or right?", { answers: 1 }],
    ],
  },
  {
    title: "Friday lunch",
    source: "whatsapp",
    people: [maya, karim, dina, reem],
    messages: [
      [-5, "11:10", karim, "1. Rice: on. 2. Table: out. 3. Maya: where?"],
      [-5, "13:50", reem, "صحن التبولة لي، فليُعَد من فضلكم."],
      [-5, "17:20", karim, "Washed. It sits on your wall.", { answers: 1, reactions: "👍2" }],
      [-1, "20:00", dina, `${weekday(2)}: soup 13:00, fish 13:25, goodbye 15:10. The flight won't wait.`],
      [-1, "20:04", karim, "Noted, in pencil."],
    ],
  },
  {
    title: "Muscat",
    source: "whatsapp",
    people: [maya, karim, dina],
    messages: [
      [-6, "19:30", dina, "Beach towels: four. Opinions about the route: none, please."],
      [-6, "19:41", maya, "One small opinion about breakfast."],
      [-2, "21:00", dina, "The plan, version six.", { files: ["Muscat plan.txt"] }],
      [-2, "21:12", karim, "Between 11:00 and 16:00 it says “nothing”. What do I wear?"],
    ],
  },
  {
    title: "Class 4B, parents",
    source: "whatsapp",
    muted: true,
    people: [maya, karim, reem],
    members: 46,
    messages: [
      [-13, "07:30", "Hana's father", "Is it the blue shirt today or the white one?"],
      [-13, "07:31", "Class parent", "White. Blue is for the museum."],
      [-13, "07:49", karim, "Noor wears both, to be safe."],
      [-1, "21:15", "Class parent", "Thank you all for tonight! The cardboard doors go home with their architects.", { files: ["Class 4B evening.pdf"] }],
      [-1, "21:40", "Hana's father", "Ours doesn't fit through the real one."],
    ],
  },
  {
    title: "Blue door and neighbours",
    source: "whatsapp",
    people: [maya, reem, karim],
    members: 14,
    messages: [
      [-11, "16:30", reem, "القطة البرتقالية تنام عندي، ومفتاحها عندكم."],
      [-11, "17:02", karim, "She has a key?"],
      [-4, "08:20", "Number 9", "The water is off from ten to noon, the whole row."],
      [-4, "08:26", maya, "Filled the kettle. Tea for whoever knocks."],
    ],
  },
  {
    title: "Pilates, slow room",
    source: "whatsapp",
    muted: true,
    people: [maya, rana],
    members: 19,
    messages: [
      [-7, "20:10", rana, "Lovely breathing tonight, everyone."],
      [-2, "20:05", rana, "The low lamp is fixed. No more giants on the wall."],
    ],
  },
  {
    title: "The guest room",
    people: [maya, rita, karim],
    messages: [
      [-10, "22:05", rita, "The guest room before you change it. Pauvre chambre.", { files: ["Bedroom.webp"] }],
      [-10, "22:20", maya, "It has good bones and a bad wardrobe."],
      [-10, "22:22", rita, "The wardrobe came up 84 steps. It will not go down again."],
      [-3, "23:10", rita, "Listen to what it says when I knock.", { files: ["Rita on the wall.wav"] }],
      [-3, "23:25", karim, "1. Hollow. 2. Or brave.", { answers: 1 }],
    ],
  },
  {
    title: "Oak and hinges",
    source: "whatsapp",
    people: [maya, lina, samir],
    messages: [
      [-8, "14:00", samir, "Dear Maya, dear Lina, quote 2231 is attached.", { files: ["Quote 2231.pdf"] }],
      [-8, "14:20", lina, "Does it include the handles? And who oils them?"],
      [-8, "14:26", samir, "Dear Lina, yes, and we do."],
      [0, "09:02", samir, "Dear Maya, I say it better than I write it.", { files: ["Samir on the oak.wav"] }],
    ],
  },
  {
    title: "Curtains and light, 1804",
    source: "whatsapp",
    people: [maya, elena, aigul, tariq],
    messages: [
      [-6, "12:15", aigul, "Карниз 4,2 метра. Одна штанга, без стыка."],
      [-6, "12:40", elena, "Один вопрос: он видит закат? И одна радость: я вижу."],
      [-3, "17:30", tariq, "ثلاثة مصابيح فوق الطاولة وثلاثة للممر. المجموع ستة."],
      [-3, "17:45", maya, "So it is. Have a look how they come on.", { files: ["Lights on.webm"] }],
      [-3, "17:46", elena, "Смотрю по кругу и не могу уйти.", { reactions: "❤2" }],
    ],
  },
  {
    title: "Omar's birthday",
    people: [maya, lina, khalid],
    messages: [
      [-4, "12:00", lina, "What does one give a man who owns every drill? A cake with a level in it?"],
      [-4, "12:09", khalid, "خطرت لي فكرة: كوب بمقبضين. واحد لكل يد."],
      [-4, "12:10", maya, "The cup. Glazed in safety orange.", { reactions: "🔥2" }],
      [-1, "13:30", khalid, "خرج الكوب من الفرن. لونه يُرى من القمر."],
      [-1, "13:34", maya, `Dinner is ${date(1)} at seven. He thinks it's a site meeting.`],
    ],
  },
  {
    title: "Wheels and kilns",
    people: [maya, khalid, omar],
    messages: [
      [-14, "09:00", omar, "Kiln weighs 840. Floor takes 900."],
      [-14, "09:30", khalid, "والطين؟ الطين لا يُوزن، بل يُشعَر به."],
      [-14, "09:31", omar, "Then feel it. Outside."],
      [-7, "10:45", maya, "Both stand on the beam. I checked it twice."],
      [-7, "10:46", omar, "Came up these. Not by lift.", { files: ["Stairs.webm"] }],
      [-7, "10:52", omar, "", { files: ["Walk-through.webm"] }],
    ],
  },
  {
    title: "Grout council",
    source: "whatsapp",
    people: [maya, huda, adel],
    messages: [
      [-1, "12:30", maya, "العيّنتان في الضوء نفسه.", { files: ["Green tiles.webp", "Sand tiles.webp"] }],
      [-1, "12:41", adel, "الأرخص أجمل دائمًا."],
      [-1, "12:44", huda, "لو سمحتِ، لا تستمعي إليه.", { answers: 1, reactions: "😂1" }],
    ],
  },
  {
    title: "Stone fair, last year",
    archived: true,
    people: [maya, lina],
    messages: [
      [-290, "11:10", lina, "Hall 3 or hall 4? Do you see the man asleep on the marble?"],
      [-290, "11:14", maya, "That's the sculpture."],
    ],
  },
];
