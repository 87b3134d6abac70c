/*
 * Holds the fixed facts that sample data is built from: people, places and projects, all made once
 * when the module loads. `person` turns a short row into a full record, and `vips` and `projects`
 * point at those same records instead of repeating names. The order matters, because `vips` reads
 * `cast` and `projects` reads both `cast` and `places` while loading. `satisfies` checks each row
 * as a `Person` yet keeps the exact keys, so a misspelt `cast.karin` fails to compile. Days in
 * `projects` are offsets, so their dates move with the clock that reads them.
 */
import { idOf } from "~/service/core/ids";

/**
 * Maya's world: she, the people around her, their projects and places. Every sample record is made from it, so that a
 * mail, a chat, a contact and a meeting speak of the same thing.
 */
export type Person = ReturnType<typeof person>;

/** `voice` is for whoever writes in a person's name: the languages, the first one mostly, and how it sounds. */
function person(
  name: string,
  email: string,
  phone: number,
  chats: "whatsapp" | "telegram" | null,
  role: string,
  voice: string,
) {
  // Pads the number to two digits so that all of them come out equally long: Maya's 1 becomes
  // 971500000101 and Joana's 82 becomes 971500000182. A number needs to be unique in the cast,
  // because both the phone and the chat id are made from it and two people would otherwise share
  // them. It also has to stay below 100, as padding never shortens and a third digit would make
  // the phone number too long.
  const digits = `9715000001${String(phone).padStart(2, "0")}`;
  // The id depends on the address alone, so a changed address also changes the id by which other
  // sample records find the person; sample renewals, for one, go only to the account with Maya's
  // id. The chat id depends on the messenger: for Telegram the leading 971 becomes 7, which turns
  // Maya's 971500000101 into 7500000101, while Karim on WhatsApp keeps 971500000105. Someone whose
  // `chats` is null gets a chat id as well, so look at `chats` before using it.
  return {
    id: idOf(email),
    name,
    email,
    phone: `+${digits}`,
    chats,
    /** By which a messenger knows the person. */
    chatId: chats === "telegram" ? digits.replace("971", "7") : digits,
    role,
    voice,
  };
}

// biome-ignore format: reads best as a table
export const cast = {
  maya: person("Maya Haddad", "maya.haddad@example.com", 1, "telegram", "interior architect", "en, ar, fr: short answers, quotes as tables"),

  karim: person("Karim Haddad", "karim.haddad@example.com", 5, "whatsapp", "husband, physics teacher", "en: lists, then “done”"),
  salma: person("Salma Daher", "salma.daher@example.net", 12, "whatsapp", "mother, in Amman", "ar: «لا شيء مهم، فقط اتصلي»"),
  dina: person("Dina Haddad", "dina.haddad@example.com", 13, "whatsapp", "Karim's sister, in Muscat", "en: plans by the hour"),
  reem: person("Reem Khoury", "reem.khoury@example.com", 16, "whatsapp", "next door, has the spare keys", "ar: one line and a key"),
  rita: person("Rita Sousa", "rita.sousa@example.org", 81, "telegram", "friend since Montreal, studio in Lisbon", "en, fr: warns of stairs"),
  joana: person("Joana Almeida", "joana@almeida-tiles.example", 82, null, "tile maker near Lisbon", "en: describes glazes like weather"),
  salem: person("Dr Salem", "desk@dr-salem.example", 18, "telegram", "family doctor", "en: time and place only"),
  rana: person("Rana Aoun", "rana@slow-room.example", 19, "whatsapp", "Pilates", "en: kind, brief"),
  school: person("Harbour School", "class4b@harbour-school.example", 20, null, "Noor's class 4B", "en: “Dear parents”, one date"),

  lina: person("Lina Saab", "lina@haddad-saab.example", 27, "telegram", "partner in the studio", "en: two questions, no greeting"),
  dalia: person("Dalia Mourad", "dalia@haddad-saab.example", 28, "telegram", "studio assistant, on parental leave", "en: numbered points"),
  yusuf: person("Yusuf Demir", "yusuf.demir@example.com", 29, "whatsapp", "stands in for Dalia from 1 November", "en: thanks twice"),
  joseph: person("Joseph Mathew", "joseph@plot-and-paper.example", 17, "whatsapp", "mends the plotter", "en: “there at four”"),
  power: person("Water and Power", "bills@water-power.example", 72, null, "the studio's bills", "ar, en: amount, due day"),

  huda: person("Huda Nasser", "h.nasser@example.net", 79, "whatsapp", "client, kitchen in Al Barsha", "ar: «لو سمحتِ، سؤال واحد»"),
  adel: person("Adel Nasser", "adel.nasser@example.net", 80, "whatsapp", "Huda's husband, wants it lighter", "ar: jokes about the bill"),
  samir: person("Samir Aziz", "samir@alnoor-joinery.example", 51, "whatsapp", "Al Noor Joinery", "en: “Dear Maya”, exact dates, then calls"),
  teak: person("Teak & Co.", "studio@teak-and-co.example", 52, null, "joiner", "en: “early next week”"),
  gulf: person("Gulf Carpentry", "offers@gulf-carpentry.example", 53, null, "joiner", "en: “please find attached”"),
  sahl: person("Sahl Tiles", "letters@sahl-tiles.example", 54, null, "Omar's cousin's shop in Deira", "en: a newsletter in love with colour"),
  stone: person("Ras Stone Yard", "yard@ras-stone.example", 55, "whatsapp", "worktops", "en: measures, never adjectives"),

  omar: person("Omar Farouk", "omar@farouk.example", 42, "whatsapp", "site manager of Warehouse 14", "en: six words and a photo"),
  khalid: person("Khalid Yaqoub", "khalid@clay-yard.example", 43, "telegram", "client, Warehouse 14", "ar: «خطرت لي فكرة»"),
  permits: person("Permit Office", "permits@permit-office.example", 70, null, "the permit for Warehouse 14", "ar, en: reference first"),

  elena: person("Elena Petrova", "elena.petrova@example.com", 61, "telegram", "client, Marina flat; doctor", "ru: «Один вопрос и одна радость»"),
  aigul: person("Aigul Serikova", "aigul@linen-room.example", 62, "whatsapp", "curtains", "ru: «Лён, 3 метра. Фото ниже»"),
  tariq: person("Tariq Mansour", "tariq@mansour-light.example", 63, "whatsapp", "Mansour Light, Sharjah", "ar: «ستة من ستة»: counts all"),
  tower: person("Lantern Tower", "desk@lantern-tower.example", 71, null, "house of the Marina flat", "en: polite reminders"),

  amina: person("Amina Rauf", "amina@orvik.example", 90, null, "ORVIK's staff", "en"),
  jonas: person("Jonas Lind", "jonas@orvik.example", 91, null, "ORVIK's staff", "en"),
} satisfies Record<string, Person>;

/** Maya's second address, for what concerns the studio. */
export const studioAddress = "maya@haddad-saab.example";

/** Whom Maya answers first. */
export const vips = [
  cast.karim,
  cast.lina,
  cast.omar,
  cast.khalid,
  cast.huda,
  cast.samir,
  cast.elena,
  cast.rita,
];

/**
 * Four of these are read by `projects` below, which therefore has to come later. Taking the text
 * from here keeps a project's address the same wherever it is shown. The kitchen's figures below
 * hang together, too: its joinery cost is Samir's quote of 48,700, and with 6,400 for the worktop
 * and 9,150 for the floor tiles the costs come to 64,250, which leaves 3,750 of the budget of
 * 68,000. Whoever changes one of them should check the others.
 */
export const places = {
  studio: "Unit 22, Dyers' Yard, Al Jaddaf, Dubai",
  home: "The blue door, Jumeirah 3, Dubai",
  warehouse: "Warehouse 14, Al Quoz, Dubai",
  joinery: "Al Noor Joinery, Al Quoz, Dubai",
  kitchen: "Nasser kitchen, Al Barsha, Dubai",
  marinaFlat: "Lantern Tower 1804, Dubai Marina",
  lisbon: "Rita's studio, Lisbon",
};

/** Amounts are in AED. `day` counts from today. */
export const projects = {
  kitchen: {
    name: "Nasser kitchen",
    client: cast.huda,
    place: places.kitchen,
    budget: 68_000,
    costs: { joinery: 48_700, worktop: 6_400, floorTiles: 9_150 },
    quotes: [
      { from: cast.samir, workshop: cast.samir.role, amount: 48_700, day: 29, guarantee: 5 },
      { from: cast.teak, workshop: cast.teak.name, amount: 46_200, day: 41, guarantee: 2 },
      { from: cast.gulf, workshop: cast.gulf.name, amount: 55_900, day: 48, guarantee: 5 },
    ],
  },
  warehouse: {
    name: "Warehouse 14",
    client: cast.khalid,
    place: places.warehouse,
    fee: 96_000,
    permit: { number: "88-1204", drawingsDay: 2, hearingDay: 13 },
  },
  marinaFlat: {
    name: "Marina flat",
    client: cast.elena,
    place: places.marinaFlat,
    lastPayment: 9_500,
    handover: { day: 1, time: "16:00" },
  },
  lisbon: {
    name: "Lisbon",
    client: cast.rita,
    place: places.lisbon,
    fromDay: 41,
    toDay: 46,
  },
};
