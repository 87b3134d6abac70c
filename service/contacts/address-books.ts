/*
 * Holds the sample address books from which people can be imported. Entries are built in the shape
 * that the vCard reader also yields, so an import treats both alike. Only Maya's account has
 * entries; any other gets an empty list.
 */
import { cast, type Person } from "~/service/sample/cast";
import type { Newcomer } from "./vcard";

/** An account from which people can be brought in. */
type Book = "google" | "outlook" | "telegram" | "whatsapp";

const {
  maya,
  karim,
  lina,
  omar,
  khalid,
  samir,
  elena,
  rita,
  joana,
  aigul,
  tariq,
  teak,
  gulf,
  stone,
  school,
} = cast;

/**
 * Carries the email alone, while `byPhone` carries the phone alone. Elena thus comes from Google
 * by email and from Telegram by phone, and nothing but her name links the two entries.
 */
const byMail = ({ name, email }: Person): Newcomer => ({
  name,
  note: "",
  identities: [{ kind: "email", value: email }],
});

const byPhone = ({ name, phone }: Person): Newcomer => ({
  name,
  note: "",
  identities: [{ kind: "phone", value: phone }],
});

/**
 * The value decides its own kind: a leading plus makes it a phone number, anything else an email
 * address.
 */
const stranger = (name: string, note: string, value: string): Newcomer => ({
  name,
  note,
  identities: [{ kind: value.startsWith("+") ? "phone" : "email", value }],
});

/** Whom Maya has met once or twice. */
const strangers = {
  noura: stranger("Noura Idris", "Permit Office, looks at the stairs", "noura.idris@permit-office.example"),
  basil: stranger("Basil Karam", "Drives for Mansour Light", "+971500000183"),
  marc: stranger("Marc Lambert", "Montreal, builds models", "marc.lambert@example.org"),
  hala: stranger("Hala Zein", "Pilates on Wednesdays", "+971500000184"),
  ines: stranger("Inês Duarte", "Tiles by the metre, Lisbon", "ines@azul-velho.example"),
  class4b: stranger("Mrs Fernandes", "Office of Harbour School", "+971500000185"),
  nameless: stranger("", "", "+971500000186"),
};

/**
 * The books overlap on purpose of the data: Marc is in Google and Telegram, Hala in Google and
 * WhatsApp, each with the same identity in both. Importing a second book therefore meets people
 * whom the first has brought in.
 */
const mayas: Record<Book, Newcomer[]> = {
  google: [
    ...[karim, lina, omar, elena, rita, school].map(byMail),
    ...[joana, teak, gulf].map(byPhone),
    strangers.marc,
    strangers.hala,
    strangers.class4b,
    strangers.ines,
    strangers.nameless,
  ],
  outlook: [...[lina, samir, stone, joana].map(byMail), strangers.noura],
  telegram: [...[lina, khalid, elena, rita].map(byPhone), strangers.marc],
  whatsapp: [...[karim, omar, samir, aigul, tariq].map(byPhone), strangers.basil, strangers.hala],
};

/** The people whom an account's owner has noted elsewhere. */
export const addressBookOf = (accountId: string, book: Book): Newcomer[] =>
  accountId === maya.id ? mayas[book] : [];
