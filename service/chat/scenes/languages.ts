/*
 * Two scripted chat scenes, one in Arabic and one in Russian, each pairing a pattern with a script
 * that thinks, shows a chat being read and sums it up. They ask for no permission and pass no
 * callback to `use`, so what the chats contain is the text written here.
 */
import { cast } from "~/service/sample/cast";
import { say, think, use } from "../beats";
import { list, table } from "../markdown";
import type { Scene } from "../scenes";

const { elena, huda } = cast;

/**
 * The Russian pattern needs its `i` flag: the example writes the name with a capital, the pattern
 * with a small letter. Arabic has no letter case.
 */
export const languageScenes: Scene[] = [
  {
    example: "ماذا تنتظر هدى منّي؟",
    hears: /هدى|مطبخ|ناصر/,
    title: "ما تنتظره هدى",
    needs: { messengers: "view" },
    script: () => [
      think("هدى كتبت هذا الصباح رسالتين، وفي كل منهما سؤال عن المطبخ."),
      use("whatsapp_read_messages", { chat: huda.name }, list("الفواصل أغمق؟", "الواجهات مطفأة؟")),
      say(
        "سؤالان، وكلاهما سهل:",
        table(
          ["السؤال", "بالدرهم", "الأثر"],
          ["فواصل أغمق", 0, "لا شيء"],
          ["واجهات مطفأة", 1900, "يبقى 1,850 من الميزانية"],
        ),
        "البلاط الأخضر من **Sahl Tiles** لا يتأثر بأيّ منهما.",
      ),
    ],
  },
  {
    example: "Что пишет Елена?",
    hears: /елен|квартир|ключ/i,
    title: "Что пишет Елена",
    needs: { messengers: "view" },
    script: () => [
      think("Последние сообщения Елены: ключи, полка для книг и новоселье."),
      use("telegram_read_chat", { chat: elena.name }, "Кто передаёт ключи?"),
      say(
        "Один вопрос и одна радость, как всегда. **Вопрос:** кто передаёт ключи? Встреча завтра в 16:00, она придёт прямо с дежурства.",
        "Ещё открыто:",
        list(
          "замок на балконной двери;",
          "шесть подвесных светильников;",
          "вторая полка: выдержит 40 книг, а у неё 41.",
        ),
        "**Радость:** мама приедет на новоселье.",
      ),
    ],
  },
];
