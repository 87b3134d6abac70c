export interface SampleMail {
  id: string;
  sender: string;
  subject: string;
  snippet: string;
  time: string;
  source: "gmail" | "outlook";
  unread: boolean;
  /** Messages in the thread. */
  count: number;
  hasFiles: boolean;
}

type Line = [sender: string, subject: string, snippet: string, time: string, marks?: string];

/** People write as they do, whatever language the page speaks. */
const lines: Line[] = [
  [
    "Omar Farouk",
    "Tiles for the Nasser kitchen",
    "The green ones arrive on Friday. Can we lay the first row on Monday?",
    "10:12",
    "unread files",
  ],
  [
    "Samir Aziz",
    "Quote 2231, Nasser kitchen",
    "Yes, we can have the kitchen fitted on 12 November, eight days before your date",
    "09:05",
    "files 4",
  ],
  [
    "خالد يعقوب",
    "خطرت لي فكرة للدرج الثاني",
    "ماذا لو فتحنا الجدار الشمالي ووضعنا الدرج بمحاذاة النافذة الكبيرة؟",
    "08:47",
    "unread 2",
  ],
  [
    "Permit Office",
    "88-1204: approved on one condition",
    "Two drawings of the second stair are due by Friday, 16 October",
    "08:31",
    "outlook files",
  ],
  [
    "Елена Петрова",
    "Один вопрос и одна радость",
    "Балкон открывается! А кто завтра подпишет акт и заберёт ключи от квартиры?",
    "08:02",
  ],
  ["Sahl Tiles", "The green is back", "Fired twice, cut by hand, and in Dubai from Thursday", "07:30"],
  ["هدى ناصر", "لو سمحتِ، سؤال واحد", "هل يمكن أن تكون الواجهات مطفأة بدل اللامعة؟", "13 Oct", "6"],
  [
    "Gulf Carpentry",
    "GC-118, now with the island",
    "Please find attached the corrected offer, which holds until 30 October",
    "13 Oct",
    "outlook files",
  ],
  [
    "Lantern Tower",
    "Invoice 0412, second reminder",
    "The service charge for the third quarter is still open: AED 3,180",
    "12 Oct",
    "outlook",
  ],
  [
    "Rita Sousa",
    "Lisbon in November",
    "The room is yours from the 24th. The stairs are steep, pack light",
    "12 Oct",
  ],
];

/** A mailbox of 2,000, as the mail screen holds it. */
export const sampleMails: SampleMail[] = Array.from({ length: 2000 }, (_, index) => {
  const [sender = "", subject = "", snippet = "", time = "", marks = ""] = lines[index % lines.length] ?? [];
  const isRecent = index < lines.length;
  return {
    id: String(index),
    sender,
    subject,
    snippet,
    time: isRecent ? time : "11 Oct",
    source: marks.includes("outlook") ? "outlook" : "gmail",
    unread: isRecent && marks.includes("unread"),
    count: Number(/\d+/.exec(marks)?.[0] ?? 1),
    hasFiles: marks.includes("files"),
  };
});
