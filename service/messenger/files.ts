import type { Clock } from "~/service/core/clock";
import { type SampleFileName, sampleFiles } from "~/service/media/sample";
import { createSpeech } from "~/service/media/wav";
import { cast } from "~/service/sample/cast";
import type { Attachment } from "./chat";
import bedroom from "./files/bedroom.webp?inline";
import greenTiles from "./files/green-tiles.webp?inline";
import island from "./files/island.webp?inline";
import kitchen from "./files/kitchen.webp?inline";
import kitchenAtDusk from "./files/kitchen-dusk.webp?inline";
import lightsOn from "./files/lights-on.webm?inline";
import marina from "./files/marina.webp?inline";
import sandTiles from "./files/sand-tiles.webp?inline";
import site from "./files/site.webp?inline";
import stairsFilm from "./files/stairs.webm?inline";
import stairs from "./files/stairs.webp?inline";
import tileSticker from "./files/tile-sticker.webm?inline";
import walkThrough from "./files/walk-through.webm?inline";
import { teaSticker } from "./sticker";

/** The bytes of a file that the build has written into the program. */
const bytesOf = (url: string) => new Uint8Array(Buffer.from(url.slice(url.indexOf(",") + 1), "base64"));

type Content = Omit<Attachment, "filename">;

const photo = (url: string): Content => ({ kind: "photo", mime: "image/webp", bytes: bytesOf(url) });
const film = (kind: Attachment["kind"], url: string, emoji?: string): Content => ({
  kind,
  mime: "video/webm",
  bytes: bytesOf(url),
  ...(emoji && { emoji }),
});

function spoken(transcript: string, kind: "voice" | "audio" = "voice"): Content {
  const bytes = createSpeech(transcript);
  // Two bytes, eight thousand times a second.
  const duration = Math.round(bytes.length / 16_000);
  return { kind, mime: "audio/wav", bytes, duration, transcript: kind === "voice" ? transcript : "" };
}

const contactCard = ({ name, phone }: { name: string; phone: string }): Content => ({
  kind: "other",
  mime: "text/vcard",
  bytes: new TextEncoder().encode(`BEGIN:VCARD\nVERSION:3.0\nFN:${name}\nTEL:${phone}\nEND:VCARD\n`),
});

/** What people send each other by messenger, by file name. */
const contents = () =>
  ({
    "Green tiles.webp": photo(greenTiles),
    "Sand tiles.webp": photo(sandTiles),
    "The island.webp": photo(island),
    "Kitchen at noon.webp": photo(kitchen),
    "Kitchen at dusk.webp": photo(kitchenAtDusk),
    "Bedroom.webp": photo(bedroom),
    "The stairs.webp": photo(stairs),
    "Stairs.webm": film("video", stairsFilm),
    "Walk-through.webm": film("video_note", walkThrough),
    "Lights on.webm": film("gif", lightsOn),
    "Tiles.webm": film("sticker", tileSticker, "💚"),
    "Tea.tgs": { kind: "sticker", mime: "application/x-tgsticker", bytes: teaSticker(), emoji: "🍵" },
    "Lina on the grout.wav": spoken("Mrs Nasser likes the green one too. She only asks for a darker grout."),
    "Samir on the oak.wav": spoken(
      "Dear Maya, the boards are dry. I can hold them until noon, and then I must saw.",
    ),
    "Rita on the wall.wav": spoken("It is only a wall. But it has been there longer than both of us."),
    "Noor sings.wav": spoken("La la laa, la la laa, la laa", "audio"),
    "Tariq Mansour.vcf": contactCard(cast.tariq),
  }) satisfies Record<string, Content>;

export type ChatFileName = keyof ReturnType<typeof contents> | SampleFileName;

/** The same ones serve every account, and are made when the first looks at its chats. */
export function createChatFiles(clock: Clock): Map<string, Attachment> {
  const documents = sampleFiles(clock).map(
    ({ filename, mime, bytes }) => [filename, { kind: "document", filename, mime, bytes }] as const,
  );
  const others = Object.entries(contents()).map(
    ([filename, content]) => [filename, { filename, ...content }] as const,
  );
  return new Map<string, Attachment>([...documents, ...others]);
}

/** The pictures of groups, by what they show. */
export const groupPhotos = { kitchen: bytesOf(kitchen), marina: bytesOf(marina), site: bytesOf(site) };
