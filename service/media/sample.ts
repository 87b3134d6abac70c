/*
 * Builds the files that the sample account starts with, all in memory. For Maya's account,
 * sampleMedia has the contents made with day names taken from the clock, and sampleFiles then
 * gives each entry its id and filename. Small helpers turn words and numbers into PDF, text, CSV
 * or sound, and names and prices come from the shared cast and projects. The order of the entries
 * matters, because it becomes the order in which the files came.
 */
import type { Clock } from "~/service/core/clock";
import { idOf } from "~/service/core/ids";
import { cast, places, projects } from "~/service/sample/cast";
import { createDayNames, type DayNames } from "~/service/sample/day-names";
import { createPdf } from "./pdf";
import { createTileWall } from "./png";
import type { MediaFile } from "./routes";
import { createSpeech } from "./wav";

const { kitchen, warehouse, marinaFlat } = projects;
const { budget, costs } = kitchen;
/**
 * Derived rather than written down, so that the rows of "Kitchen budget.csv" add up: the three
 * costs and what is left make up the budget again, whichever price changes.
 */
const left = budget - costs.joinery - costs.worktop - costs.floorTiles;

/**
 * What differs from file to file. The id and the filename are added in sampleFiles, both from the
 * entry's key.
 */
type Content = Pick<MediaFile, "mime" | "bytes" | "transcript">;

/**
 * The charset in the type has to agree with TextEncoder, which writes UTF-8. The last line is
 * closed as well: the lines "a" and "b" become "a\nb\n", four bytes.
 */
const text = (mime: string, lines: string[]): Content => ({
  mime: `${mime};charset=utf-8`,
  bytes: new TextEncoder().encode(`${lines.join("\n")}\n`),
});
const note = (...lines: string[]) => text("text/plain", lines);
const list = (...lines: string[]) => text("text/markdown", lines);
/**
 * Each row becomes one line, its numbers turned into text by the join: the box table reads
 * "Box,Pendants", "1,3", "2,3". The first row holds the column names.
 */
const table = (...rows: (string | number)[][]) =>
  text(
    "text/csv",
    rows.map((row) => row.join(",")),
  );
/**
 * The font's encoding covers western letters only, so headings and lines given here have to keep
 * to those.
 */
const page = (heading: string, ...lines: string[]): Content => ({
  mime: "application/pdf",
  bytes: createPdf(heading, lines),
});

/**
 * One string makes both the sound and the transcript, so the length and pauses of the sound fit
 * the words shown beside it. The transcript is set here directly, without the listening that an
 * upload goes through.
 */
const recording = (transcript: string): Content => ({
  mime: "audio/wav",
  bytes: createSpeech(transcript),
  transcript,
});

/** What people have sent each other, by file name. */
const contents = ({ date, weekday }: DayNames) =>
  ({
    "Contract Yusuf Demir.pdf": page(
      "Contract",
      `${cast.yusuf.name} stands in for ${cast.dalia.name} from ${date(18)}.`,
      "Four days a week, nine to five, lunch is on the studio.",
    ),
    "Water and power.pdf": page("Water and power", places.studio, `AED 1,284.50, due on ${date(-2)}`),
    "Invoice 0412.pdf": page(cast.tower.name, "Invoice 0412, flat 1804", "Service charge: AED 3,180"),
    "Invoice 2026-31.pdf": page(
      "Haddad Saab",
      `Invoice 2026-31, ${warehouse.name}`,
      "Fee AED 96,000, paid AED 48,000",
      `Next payment AED 24,000 on ${date(18)}`,
    ),
    "Class 4B evening.pdf": page("An evening for parents", `${weekday(-1)}, 17:30, art room`),
    "Handover list.md": list(
      `# ${marinaFlat.name}`,
      "- [x] Three sets of keys",
      "- [x] Shelf in the bedroom",
      "- [ ] New lock for the balcony door",
      `- [ ] Six pendants, on ${weekday(2)}`,
    ),
    "Marina flat snags.csv": table(
      ["Room", "Snag", "Done"],
      ["Hall", "Skirting 4 mm too short", "yes"],
      ["Bath", "Tap turns the wrong way", "yes"],
      ["Balcony", "Door doesn't lock", "no"],
    ),
    "Spoken on the way.wav": recording("Can I make it from Mrs Nasser's?"),
    "Muscat plan.txt": note(`${weekday(2)} 18:05: the left door`, "19:30: fish", "11:00 to 16:00: nothing"),
    "Teak offer.pdf": page(cast.teak.name, kitchen.name, `AED 46,200, fitted on ${date(41)}`),
    "Renewals.csv": table(
      ["What", "Until"],
      ["Car registration", date(7)],
      ["Car insurance", date(16)],
      ["Trade licence", date(30)],
      ["Tenancy", date(59)],
    ),
    "Pendants.csv": table(["Box", "Pendants"], [1, 3], [2, 3]),
    "Floor plan notes.txt": note(
      warehouse.name,
      "",
      "Move the stairs to the north wall.",
      "Keep the old steel beams in sight.",
    ),
    "Second stair.csv": table(["Measure", "mm"], ["Width", 1200], ["Riser", 170], ["Tread", 280]),
    "Quote 2231.pdf": page(
      cast.samir.role,
      `Quote 2231, ${kitchen.name}`,
      "Smoked oak, hinges and handles included",
      "AED 48,700",
    ),
    "Joinery compared.csv": table(
      ["Joiner", "AED", "Fitted on"],
      ...kitchen.quotes.map(({ from, amount, day }) => [from.name, amount, date(day)]),
    ),
    "Joinery comparison.pdf": page(
      kitchen.name,
      ...kitchen.quotes.map(
        ({ workshop, amount, day, guarantee }) =>
          `${workshop}: AED ${amount.toLocaleString("en")}, fitted on ${date(day)}, ${guarantee} years' guarantee`,
      ),
    ),
    "Kitchen budget.csv": table(
      ["Item", "AED"],
      ["Joinery", costs.joinery],
      ["Worktop", costs.worktop],
      ["Floor tiles", costs.floorTiles],
      ["Left", left],
    ),
    "GC-118 with island.pdf": page(cast.gulf.name, kitchen.name, `AED 55,900, fitted on ${date(48)}`),
    "Worktops compared.csv": table(
      ["Stone", "AED"],
      ["Terrazzo, lot 7", costs.worktop],
      ["Quartzite", 8900],
      ["Granite", 5750],
      ["Limestone", 7200],
    ),
    "Permit 88-1204.pdf": page(
      cast.permits.name,
      `Permit ${warehouse.permit.number}, ${warehouse.name}`,
      "Condition: the second stair is 1,200 mm wide.",
      `Drawings by ${date(2)}, hearing on ${date(13)}`,
    ),
    "Tile stock.csv": table(["Tile", "m2"], ["Green, second firing", 14], ["Sand", 31]),
    "Green with darker grout.png": {
      mime: "image/png",
      bytes: createTileWall([118, 164, 134], [62, 64, 61]),
    },
    "Lina on the grout.wav": recording(
      "Mrs Nasser likes the green one too. She only asks for a darker grout.",
    ),
  }) satisfies Record<string, Content>;

/**
 * A union of the exact names, which survive because the contents are checked with "satisfies"
 * instead of being annotated as a Record. Code that uses this type stops compiling when a file is
 * renamed here and not there.
 */
export type SampleFileName = keyof ReturnType<typeof contents>;

/** The files in the order in which they came. */
export const sampleFiles = (clock: Clock): MediaFile[] =>
  Object.entries(contents(createDayNames(clock))).map(([filename, content]) => ({
    id: idOf("file", filename),
    filename,
    ...content,
  }));

/**
 * Takes the clock first and the account later, so the files are built only when Maya's id is
 * passed, and anew on each such call. Other accounts begin with an empty list.
 */
export const sampleMedia = (clock: Clock) => (accountId: string) =>
  accountId === cast.maya.id ? sampleFiles(clock) : [];
