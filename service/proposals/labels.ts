/*
 * Gives the text of a card's button in the language of the person who looks at it. The English
 * wording is itself the key, so a card can carry plain English and be translated only when it is
 * shown. The type of a label is derived from the keys of the table, which means that a button with
 * new wording doesn't compile until it has a row here; changing a key likewise breaks the places
 * that use the old wording. Reminders for a freely worded day and the empty label are allowed
 * without a row.
 */
import type { Language } from "~/service/account/accounts";

/** What the buttons of cards say, by their words in English. */
// biome-ignore format: reads best as a table
const labels = {
  "Add a task": { ru: "Добавить задачу", ar: "إضافة مهمة" },
  "Add the drawings as a task": { ru: "Добавить чертежи в задачи", ar: "إضافة الرسومات كمهمة" },
  "Add to the calendar": { ru: "Добавить в календарь", ar: "إضافة إلى التقويم" },
  "Already paid": { ru: "Уже оплачено", ar: "دُفعت بالفعل" },
  "Ask for another day": { ru: "Попросить другой день", ar: "طلب يوم آخر" },
  "Ask for two more days": { ru: "Попросить ещё два дня", ar: "طلب يومين إضافيين" },
  "Ask her": { ru: "Спросить её", ar: "اسألها" },
  "Block the morning": { ru: "Занять утро", ar: "حجز الصباح" },
  "Cancel it": { ru: "Отменить подписку", ar: "إلغاء الاشتراك" },
  "Change the event": { ru: "Изменить событие", ar: "تعديل الحدث" },
  "Compare the four": { ru: "Сравнить все четыре", ar: "المقارنة بين الأربعة" },
  "Fewer, please": { ru: "Показывать реже", ar: "عرض أقل" },
  "Keep an eye on it": { ru: "Отслеживать", ar: "متابعة الموعد" },
  "Make them one": { ru: "Объединить", ar: "دمج" },
  "Not mine": { ru: "Это не моё", ar: "لا يخصني" },
  "Once a month": { ru: "Раз в месяц", ar: "شهريًا" },
  "Only add the task": { ru: "Только добавить задачу", ar: "إضافة المهمة فقط" },
  "Open its page": { ru: "Открыть страницу", ar: "فتح الصفحة" },
  "Open the chat": { ru: "Открыть чат", ar: "فتح الدردشة" },
  "Open the invoice": { ru: "Открыть счёт", ar: "فتح الفاتورة" },
  "Open the letter": { ru: "Открыть письмо", ar: "فتح الرسالة" },
  "Open the meeting": { ru: "Открыть встречу", ar: "فتح الاجتماع" },
  "Open the page": { ru: "Открыть страницу", ar: "فتح الصفحة" },
  "Open the route": { ru: "Открыть маршрут", ar: "فتح المسار" },
  Pay: { ru: "Оплатить", ar: "دفع" },
  "Read it to me": { ru: "Прочитать мне", ar: "اقرأه لي" },
  "Remind me": { ru: "Напомнить", ar: "ذكّرني" },
  "Remind me at four": { ru: "Напомнить в 16:00", ar: "ذكّرني في الرابعة عصرًا" },
  "Remind me on Monday": { ru: "Напомнить в понедельник", ar: "ذكّرني يوم الاثنين" },
  "Remind me on Tuesday": { ru: "Напомнить во вторник", ar: "ذكّرني يوم الثلاثاء" },
  "Remind me on Wednesday": { ru: "Напомнить в среду", ar: "ذكّرني يوم الأربعاء" },
  "Remind me on Thursday": { ru: "Напомнить в четверг", ar: "ذكّرني يوم الخميس" },
  "Remind me on Friday": { ru: "Напомнить в пятницу", ar: "ذكّرني يوم الجمعة" },
  "Remind me on Saturday": { ru: "Напомнить в субботу", ar: "ذكّرني يوم السبت" },
  "Remind me on Sunday": { ru: "Напомнить в воскресенье", ar: "ذكّرني يوم الأحد" },
  "Remind me tomorrow": { ru: "Напомнить завтра", ar: "ذكّرني غدًا" },
  "Remind me tonight": { ru: "Напомнить вечером", ar: "ذكّرني هذا المساء" },
  Renewed: { ru: "Продлено", ar: "تم التجديد" },
  Review: { ru: "Проверить", ar: "مراجعة" },
  "Ride instead": { ru: "Поехать на такси", ar: "الذهاب بالتاكسي" },
  "Save her": { ru: "Сохранить контакт", ar: "حفظ جهة الاتصال" },
  "Save him": { ru: "Сохранить контакт", ar: "حفظ جهة الاتصال" },
  "Save the number": { ru: "Сохранить номер", ar: "حفظ الرقم" },
  "See them": { ru: "Посмотреть", ar: "عرضها" },
  Send: { ru: "Отправить", ar: "إرسال" },
  "Send and add the task": { ru: "Отправить и добавить задачу", ar: "إرسال وإضافة المهمة" },
  "Talk it over": { ru: "Обсудить с ORVIK", ar: "مناقشة الأمر مع ORVIK" },
  "Tell Omar": { ru: "Предупредить: Omar", ar: "إبلاغ Omar" },
  "Yes, Arabic": { ru: "Да, арабский", ar: "نعم، العربية" },
  "Yes, do": { ru: "Да, сохраняй", ar: "نعم، احفظها" },
};

/** Nothing stands on an action that is closed to a member. */
export type ActionLabel = keyof typeof labels | `Remind me on ${string}` | "";

/**
 * The same object under a wider type. The table's own type knows only its exact keys and two
 * languages; here a label may lack a row and a row may lack a language, so the compiler makes the
 * lookup below deal with undefined.
 */
const translations: Partial<Record<ActionLabel, Partial<Record<Language, string>>>> = labels;

/**
 * Falls back to the English label when the row or the language is missing. "Send" in "ar" gives
 * "إرسال", while "Remind me on 3 May" has no row and comes back as it is, and so does the empty
 * label.
 */
export const labelIn = (language: Language, label: ActionLabel): string =>
  translations[label]?.[language] ?? label;
