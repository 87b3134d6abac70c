/*
 * Writes out the chats of two between Maya and the people close to her. None has a title, so each
 * side sees the other's name and the chat's id is the other's `chatId`. The messenger is taken
 * from whoever isn't Maya, so it is the same for both sides. As the id hangs on the person alone,
 * a second untitled chat with the same two would bear the same id; more talk belongs in the chat
 * that is there.
 */
import { cast } from "~/service/sample/cast";
import type { DayNames } from "~/service/sample/day-names";
import type { Conversation } from "../sample";

/**
 * What is unread depends on who looks. Of the 18 messages with Karim the last two are from day 0:
 * he writes at 07:20, Maya answers at 07:22. For Maya her own answer marks all 18 as read; for
 * Karim reading stops at his own, the 17th, and one is left. The flight to Muscat is told by Karim
 * and by Dina, both with `weekday(2)` and 17:00, and the Friday lunch group hurries for the same
 * day, so these change together.
 */
const { maya, karim, salma, dina, reem, rita } = cast;

// biome-ignore format: one line a message reads best
export const homeConversations = ({ date, weekday }: DayNames): Conversation[] => [
  {
    people: [karim, maya],
    messages: [
      [-12, "15:32", karim, "1. Noor. 2. Bread. 3. The blue folder, where is it?"],
      [-12, "15:40", maya, "Under the green one."],
      [-12, "15:41", karim, "Done, done, done."],
      [-9, "18:05", karim, "Noor asks whether light gets tired."],
      [-9, "18:11", maya, "You teach physics."],
      [-9, "18:12", karim, "She didn't like my answer."],
      [-7, "07:15", karim, "Car: oil, tyres, wipers."],
      [-7, "16:50", karim, "Done. The wipers squeak in a new key."],
      [-5, "12:30", maya, "Running ten minutes late. Start with the soup."],
      [-5, "12:31", karim, "There was soup."],
      [-3, "19:20", maya, "Did you buy the tickets to Muscat?"],
      [-3, "19:22", karim, `Three seats, ${weekday(2)} 17:00, Noor at the window.`],
      [-1, "16:55", karim, "School at 17:30. I have: camera, water, the cardboard door."],
      [-1, "16:58", maya, "Coming from Samir. Keep me a small chair."],
      [-1, "19:40", karim, "Track 1 of 1.", { files: ["Noor sings.wav"] }],
      [-1, "20:45", karim, "She sleeps with the door on."],
      [0, "07:20", karim, "1. Lunch box: done. 2. Permission slip: you?"],
      [0, "07:22", maya, "Signed. In her left shoe, so that she finds it."],
    ],
  },
  {
    people: [salma, maya],
    messages: [
      [-12, "19:00", salma, "لا شيء مهم، فقط اتصلي."],
      [-12, "21:30", maya, "اتصلتُ مرتين يا أمي."],
      [-12, "21:31", salma, "كنت في الحديقة."],
      [-5, "10:00", salma, "جمعة مباركة. هل أكلت نور؟"],
      [-5, "10:20", maya, "أكلت عنّا جميعًا."],
      [-1, "18:40", salma, "اتصلي بي حين تصلين."],
    ],
  },
  {
    people: [dina, maya],
    messages: [
      [-10, "11:00", dina, `Flights: ${weekday(2)} 17:00 there, ${weekday(4)} 16:30 back. Yes or no by noon.`],
      [-10, "11:58", maya, "Yes."],
      [-10, "11:59", dina, "With one minute to spare. I had planned for two."],
      [-4, "20:05", dina, "The plan is in your mail. The beach is not negotiable."],
      [-4, "20:40", maya, "Is breakfast?"],
      [-4, "20:41", dina, "Between 9:45 and 10:15."],
      [-1, "22:10", dina, "Bring the card game. Noor won last time and I've been practising."],
    ],
  },
  {
    people: [reem, maya],
    messages: [
      [-8, "18:22", reem, "المفتاح تحت أصيص النعناع."],
      [-8, "19:05", maya, "وجدته. والنعناع عطشان."],
      [-3, "17:48", reem, "وصل طرد لكم. عندي، مع المفتاح."],
      [-3, "18:30", maya, "يأتي كريم بعد قليل. شكرًا يا ريم."],
      [0, "08:05", reem, "تركتم نافذة المطبخ مفتوحة. أغلقتُها."],
    ],
  },
  {
    people: [rita, maya],
    messages: [
      [-11, "23:02", rita, "I found the lamp from our first flat. Tu te souviens ?"],
      [-11, "23:08", maya, "We carried it up four floors."],
      [-11, "23:09", rita, "Five. You always forget the last stairs."],
      [-5, "22:40", maya, "Flights are 2,240. I wait until they fall below 2,000."],
      [-5, "22:52", rita, "Wait, but not too long. In November Lisbon fills with people who waited."],
      [-2, "19:50", rita, "C'est écrit dans le mail: 84 marches. No wheels on your suitcase."],
      [-2, "20:30", maya, "A rucksack, then. Like in Montreal."],
      [-1, "23:30", rita, "Call me tomorrow at two? I want to talk about the wall."],
      [0, "07:35", maya, "At two. Which wall?"],
      [0, "08:20", rita, `The one that you will take down on ${date(42)}.`],
    ],
  },
];
