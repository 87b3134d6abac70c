/*
 * Makes the attachments that sample chats refer to by file name. Small builders turn stored
 * pictures and films, synthesized speech and a contact card into contents without a name; the
 * table gives each its name as key, and the last function writes that key into the attachment.
 * Sample documents from the media service join them in one map.
 */
import type { Clock } from "~/service/core/clock";
import { readSampleFile } from "~/service/core/sample-files";
import { type SampleFileName, sampleFiles } from "~/service/media/sample";
import { createSpeech } from "~/service/media/wav";
import { cast } from "~/service/sample/cast";
import type { Attachment } from "./chat";
import { teaSticker } from "./sticker";

export const readChatFile = (name: string) => readSampleFile(`messenger/files/${name}`);

/**
 * The name is left out because the key in the table below supplies it, so the two can't drift
 * apart.
 */
type Content = Omit<Attachment, "filename">;

const photo = (name: string): Content => ({ kind: "photo", mime: "image/webp", bytes: readChatFile(name) });
/**
 * Without an emoji the spread adds nothing, and the field is absent rather than undefined.
 */
const film = (kind: Attachment["kind"], name: string, emoji?: string): Content => ({
  kind,
  mime: "video/webm",
  bytes: readChatFile(name),
  ...(emoji && { emoji }),
});

function spoken(transcript: string, kind: "voice" | "audio" = "voice"): Content {
  // The length is rounded down to whole seconds: 40,000 bytes are 2.5 seconds and give 2.
  const bytes = createSpeech(transcript);
  // Two bytes, eight thousand times a second.
  const duration = Math.floor(bytes.length / 16_000);
  // Only a voice message passes its words on as transcript; of an "audio" they serve just to make
  // the sound.
  return { kind, mime: "audio/wav", bytes, duration, transcript: kind === "voice" ? transcript : "" };
}

/**
 * The card is plain text, encoded to bytes because every attachment carries its content that way.
 */
const contactCard = ({ name, phone }: { name: string; phone: string }): Content => ({
  kind: "other",
  mime: "text/vcard",
  bytes: new TextEncoder().encode(`BEGIN:VCARD\nVERSION:3.0\nFN:${name}\nTEL:${phone}\nEND:VCARD\n`),
});

/** What people send each other by messenger, by file name. */
const contents = () =>
  ({
    "Green tiles.webp": photo("green-tiles.webp"),
    "Sand tiles.webp": photo("sand-tiles.webp"),
    "The island.webp": photo("island.webp"),
    "Kitchen at noon.webp": photo("kitchen.webp"),
    "Kitchen at dusk.webp": photo("kitchen-dusk.webp"),
    "Bedroom.webp": photo("bedroom.webp"),
    "The stairs.webp": photo("stairs.webp"),
    "Stairs.webm": film("video", "stairs.webm"),
    "Walk-through.webm": film("video_note", "walk-through.webm"),
    "Lights on.webm": film("gif", "lights-on.webm"),
    "Tiles.webm": film("sticker", "tile-sticker.webm", "💚"),
    "Tea.tgs": { kind: "sticker", mime: "application/x-tgsticker", bytes: teaSticker(), emoji: "🍵" },
    "Lina on the grout.wav": spoken("Mrs Nasser likes the green one too. She only asks for a darker grout."),
    "Samir on the oak.wav": spoken(
      "Dear Maya, the boards are dry. I can hold them until noon, and then I must saw.",
    ),
    "Rita on the wall.wav": spoken("It is only a wall. But it has been there longer than both of us."),
    "Noor sings.wav": spoken("La la laa, la la laa, la laa", "audio"),
    "Tariq Mansour.vcf": contactCard(cast.tariq),
  }) satisfies Record<string, Content>;

/**
 * Derived from the table, where "satisfies" checks the contents but keeps the literal keys. A new
 * entry there widens this type by itself, and a misspelt name fails to compile.
 */
export type ChatFileName = keyof ReturnType<typeof contents> | SampleFileName;

/** The same ones serve every account, and are made when the first looks at its chats. */
export function createChatFiles(clock: Clock): Map<string, Attachment> {
  // The clock matters for the documents alone; the other contents don't depend on it.
  const documents = sampleFiles(clock).map(
    ({ filename, mime, bytes }) => [filename, { kind: "document", filename, mime, bytes }] as const,
  );
  const others = Object.entries(contents()).map(
    ([filename, content]) => [filename, { filename, ...content }] as const,
  );
  // Should a name occur in both, the later entry wins, which is the one from the table above.
  return new Map<string, Attachment>([...documents, ...others]);
}
