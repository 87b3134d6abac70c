/*
 * Makes up the sample drives of one account. `drives` describes two nested trees, in which a plain
 * object is a folder and a pair of day and content is a file; days count from today, so the sample
 * ages with the clock. `mayasDrives` supplies the trees with day names and with files from the
 * chats, then flattens them into the list of `DriveItem`s that the routes filter. Parents and
 * children are tied together by ids made from their paths.
 */
import type { Clock } from "~/service/core/clock";
import { idOf } from "~/service/core/ids";
import { readSampleFile } from "~/service/core/sample-files";
import { type ChatFileName, createChatFiles } from "~/service/messenger/files";
import { cast, places, projects } from "~/service/sample/cast";
import { createDayNames, type DayNames } from "~/service/sample/day-names";
import type { DriveItem, DriveProvider, FileContent } from "./drive";
import { createLetter, createSheet, createSlides, officeTypes } from "./office";
import { letterOf, tableOf } from "./preview";

/** A file with the day on which it was last changed, counted from today. */
type Leaf = readonly [day: number, content: FileContent];
interface Folder {
  [name: string]: Folder | Leaf;
}

/**
 * The type isn't read from the file's name, so a picture that isn't WebP has to state it.
 */
const picture = (file: string, mime = "image/webp"): FileContent => ({
  mime,
  bytes: readSampleFile(`drives/files/${file}`),
});
/**
 * Every line ends in a newline, the last one too. The charset is part of the type, and `previewOf`
 * cuts it off before it compares.
 */
const text = (mime: string, ...lines: string[]): FileContent => ({
  mime: `${mime};charset=utf-8`,
  bytes: new TextEncoder().encode(`${lines.join("\n")}\n`),
});
/**
 * The rows are used twice: as the workbook that is downloaded, and as the page that stands in for
 * it in a preview. Search reads the page as well, since `textOf` prefers `html` to the bytes.
 */
const sheet = (...rows: (string | number)[][]): FileContent => ({
  mime: officeTypes.sheet,
  bytes: createSheet(rows),
  html: tableOf(rows),
});
/**
 * The first line is a title on the page, but a paragraph like the others in the document.
 */
const letter = (...lines: string[]): FileContent => ({
  mime: officeTypes.letter,
  bytes: createLetter(lines),
  html: letterOf(lines),
});
/**
 * Has a length and no bytes, so a search can find it by name but not by content. A megabyte is
 * 1,000,000 bytes here, while the limits in the routes count in 1,048,576: `large(100)` can be
 * downloaded, `large(1400)` can't.
 */
const large = (megabytes: number, mime = "application/octet-stream"): FileContent => ({
  mime,
  bytes: { length: megabytes * 1_000_000 },
});

/** A photo as some telephones take them: its head, by which programs know it, and nothing that a browser could show. */
const phonePhoto: FileContent = {
  mime: "image/heic",
  bytes: new Uint8Array(
    Buffer.from(`\0\0\0\x18ftypheic\0\0\0\0mif1heic${"\x9d\x41\xf0".repeat(9000)}`, "latin1"),
  ),
};

const { kitchen, warehouse, marinaFlat, lisbon } = projects;
const { budget, costs } = kitchen;

function drives({ date, weekday }: DayNames, sent: (name: ChatFileName) => FileContent) {
  // `as const` keeps the exact names, which `sent` needs: it takes a `ChatFileName`, not any
  // string.
  const sitePhotos = ["The stairs.webp", "The island.webp", "Kitchen at noon.webp", "Bedroom.webp"] as const;
  /** Omar takes a few every day. */
  const photosOfTheSite = Object.fromEntries(
    Array.from({ length: 120 }, (_, index): [string, Leaf] => {
      // Three photos share a day: index 0 to 2 gives -4, index 3 gives -5, and the last, 119,
      // gives -43. With the number from 1 to 3 in the name, each of the 120 keys differs as long
      // as `date` tells the days apart; equal keys would overwrite each other.
      const day = -4 - Math.floor(index / 3);
      // Four pictures over three a day shift the sequence, so that neighbouring days don't look
      // alike. The remainder is 0 to 3 and always hits; the fallback is there for the type
      // checker.
      const photo = sitePhotos[index % sitePhotos.length] ?? sitePhotos[0];
      return [`${date(day)}, ${(index % 3) + 1}.webp`, [day, sent(photo)]];
    }),
  );

  // Each name is both the label and a part of the id, so renaming an entry changes its id, and
  // renaming a folder changes the ids below it too. In the budget sheet the "Left" row is
  // calculated from the others, so the sum holds when the costs change. Several files sit on
  // either side of the limits in the routes: the walk in 4K is too large to preview but can be
  // downloaded, and the laser scan can't be downloaded at all. "Next year" is a folder with
  // nothing in it.
  const googleDrive: Folder = {
    Projects: {
      [kitchen.name]: {
        Drawings: {
          "Floor plan 1-50.png": [-6, picture("floor-plan.png", "image/png")],
          "North wall 1-20.png": [-6, picture("north-wall.png", "image/png")],
          "Island.dwg": [-9, large(4)],
        },
        Joinery: {
          "Joinery comparison.pdf": [0, sent("Joinery comparison.pdf")],
          "Joinery compared.csv": [0, sent("Joinery compared.csv")],
          "Quote 2231.pdf": [-3, sent("Quote 2231.pdf")],
          "Teak offer.pdf": [-4, sent("Teak offer.pdf")],
          "GC-118 with island.pdf": [-5, sent("GC-118 with island.pdf")],
          "Samir on the oak.wav": [-1, sent("Samir on the oak.wav")],
        },
        "Stone and tiles": {
          "Green with darker grout.png": [0, sent("Green with darker grout.png")],
          "Green tiles.webp": [-8, sent("Green tiles.webp")],
          "Sand tiles.webp": [-8, sent("Sand tiles.webp")],
          "Tile stock.csv": [-2, sent("Tile stock.csv")],
          "Worktops compared.csv": [0, sent("Worktops compared.csv")],
        },
        "From Mrs Nasser": {
          "المطبخ كما أحلم به.txt": [
            -7,
            text("text/plain", "ضوء الصباح على الحوض.", "مكان للقهوة، بعيدًا عن الماء.", "ولون أخضر لا يتعب."),
          ],
          "IMG_2041.HEIC": [-7, phonePhoto],
        },
        "Kitchen, morning.webp": [-2, picture("kitchen-morning.webp")],
        "Kitchen, evening.webp": [-2, picture("kitchen-evening.webp")],
        "Kitchen, green fronts.webp": [-5, picture("kitchen-green.webp")],
        "Materials.jpg": [-8, picture("materials.jpg", "image/jpeg")],
        "Budget Nasser.xlsx": [
          -1,
          sheet(
            ["Item", "AED"],
            ["Joinery", costs.joinery],
            ["Worktop", costs.worktop],
            ["Floor tiles", costs.floorTiles],
            ["Left", budget - costs.joinery - costs.worktop - costs.floorTiles],
            ["Budget", budget],
          ),
        ],
        "First ideas.pptx": [-42, { mime: officeTypes.slides, bytes: createSlides() }],
        "Brief.docx": [
          -72,
          letter(
            kitchen.name,
            `${cast.huda.name} cooks at six in the morning, ${cast.adel.name} at eleven at night.`,
            "They want one kitchen for both: light that can be small, and an island that one can walk around.",
            "No handles. Something green.",
          ),
        ],
        "Notes.md": [
          -3,
          text(
            "text/markdown",
            `# ${kitchen.name}`,
            "",
            "What we have **agreed on**, and what waits.",
            "",
            "- [x] Green tiles, second firing",
            "- [x] Island 92 cm high",
            "- [ ] Matt fronts: AED 1,900 more",
            "- [ ] Darker grout",
            "",
            "| Joiner | AED | Fitted on |",
            "|---|---:|---|",
            ...kitchen.quotes.map(
              ({ workshop, amount, day }) =>
                `| ${workshop} | ${amount.toLocaleString("en")} | ${date(day)} |`,
            ),
            "",
            "> The oak is held until noon.",
          ),
        ],
      },
      [warehouse.name]: {
        "Site photos": photosOfTheSite,
        "Second stair.csv": [0, sent("Second stair.csv")],
        "Stair.py": [
          -6,
          text(
            "text/x-python",
            "# How many steps fit between two floors, and how steep they are.",
            "floor_height = 3400  # mm",
            "riser, tread = 170, 280",
            "",
            "steps = floor_height // riser",
            'print(f"{steps} steps, {steps * tread / 1000:.2f} m long")',
            "",
            "# Comfortable is what comes close to 630.",
            "print(2 * riser + tread)",
          ),
        ],
        "Warehouse 14, stair.webp": [-47, picture("warehouse-stair.webp")],
        "Stairs.webm": [-56, sent("Stairs.webm")],
        "Floor plan notes.txt": [-20, sent("Floor plan notes.txt")],
        "Point cloud.laz": [-58, large(100)],
        "Site walk, 4K.mov": [-56, large(48, "video/quicktime")],
        "Laser scan.e57": [-58, large(1400)],
      },
      [marinaFlat.name]: {
        "Handover list.md": [-1, sent("Handover list.md")],
        "Marina flat snags.csv": [-6, sent("Marina flat snags.csv")],
        "Pendants.csv": [-3, sent("Pendants.csv")],
        "Marina flat, bedroom.webp": [-54, picture("marina-bedroom.webp")],
        "Свет в спальне.txt": [
          -11,
          text(
            "text/plain",
            "Утром — мягкий.",
            "Вечером — чтобы можно было читать.",
            "Ночью — ни одной лампочки.",
          ),
        ],
      },
      [lisbon.name]: {
        "Rita on the wall.wav": [-16, sent("Rita on the wall.wav")],
        "Glazes.html": [
          -30,
          text(
            "text/html",
            '<h2 style="color: #2f5d50">Four glazes</h2>',
            "<p><b>Rain on slate.</b> Grey, until the sun comes round.</p>",
            "<p><b>First of May.</b> A green that has just been let out.</p>",
            "<p><b>Fog over the river.</b> White, if you insist.</p>",
            "<p><b>Ten past six.</b> Orange. It does not last.</p>",
            `<p style="color: #777">${cast.joana.name}</p>`,
          ),
        ],
        "Guest room.json": [
          -12,
          text(
            "application/json",
            JSON.stringify(
              { room: "Rita's guest room", mm: { width: 3120, depth: 4080, height: 2890 }, windows: 1 },
              null,
              2,
            ),
          ),
        ],
      },
      "Next year": {},
    },
    Family: {
      "Class 4B evening.pdf": [-9, sent("Class 4B evening.pdf")],
      "Muscat plan.txt": [-3, sent("Muscat plan.txt")],
      "Noor sings.wav": [-1, sent("Noor sings.wav")],
    },
    "Renewals.csv": [-14, sent("Renewals.csv")],
  };

  // Dates inside the texts come from the same clock as the days of the files: the weekly notes
  // name the weekday two days back, which is also the day on which they were changed. "Old
  // plans.zip" is larger than the preview limit, yet gets the answer "none", as zips have no
  // preview.
  const oneDrive: Folder = {
    Contracts: {
      "Contract Yusuf Demir.pdf": [-5, sent("Contract Yusuf Demir.pdf")],
      "Warehouse 14, contract.docx": [
        -96,
        letter(
          `Contract, ${warehouse.name}`,
          `Between ${cast.khalid.name} and Haddad Saab.`,
          `The fee is AED ${warehouse.fee.toLocaleString("en")}, in four equal payments.`,
          "Whoever has an idea after midnight sends it in the morning.",
        ),
      ],
      "Lease.docx": [
        -344,
        letter(
          "Lease",
          places.studio,
          "The yard is shared, and so is the broom.",
          "The parking space ended last week.",
        ),
      ],
    },
    Permits: {
      "Permit 88-1204.pdf": [0, sent("Permit 88-1204.pdf")],
      "شروط الرخصة 88-1204.txt": [
        0,
        text("text/plain", "الدرج الثاني: عرضه 1200 مم.", `تُسلَّم الرسوم حتى ${date(2, "ar")}.`),
      ],
    },
    Invoices: {
      "Invoice 2026-31.pdf": [-13, sent("Invoice 2026-31.pdf")],
      "Invoice 0412.pdf": [-15, sent("Invoice 0412.pdf")],
      "Water and power.pdf": [-16, sent("Water and power.pdf")],
    },
    "Studio week.docx": [
      -2,
      letter(
        "Studio week",
        `${weekday(-2)}: the weekly, at nine.`,
        `${weekday(2)}: tiles with ${cast.omar.name}.`,
      ),
    ],
    "Old plans.zip": [-318, large(30, "application/zip")],
  };

  // A new drive in `driveAccounts` doesn't compile here until it has a tree.
  return { "google-drive": googleDrive, onedrive: oneDrive } satisfies Record<DriveProvider, Folder>;
}

/**
 * Takes the clock first and the account later; any other account has an empty drive. Nothing is
 * kept between calls, so each one builds the items again.
 */
export const sampleDrives =
  (clock: Clock) =>
  (accountId: string): DriveItem[] =>
    accountId === cast.maya.id ? mayasDrives(clock) : [];

/** One by project, and the studio's with what has to be kept. */
function mayasDrives(clock: Clock): DriveItem[] {
  const files = createChatFiles(clock);
  const sent = (name: ChatFileName): FileContent => {
    const file = files.get(name);
    // A name without a file stops the whole list, so a gap in the sample shows at once and not as
    // a missing entry.
    if (!file) throw new Error(`There is no file ${name}.`);
    return { mime: file.mime, bytes: file.bytes };
  };

  // Walks a tree depth first; `path` holds the names of the folders above, and is empty at the
  // root.
  function itemsIn(provider: DriveProvider, folder: Folder, path: string[] = []): DriveItem[] {
    return Object.entries(folder).flatMap(([name, entry]) => {
      // The contents come before the folder itself, because its date depends on theirs.
      const inside = isLeaf(entry) ? [] : itemsIn(provider, entry, [...path, name]);
      // A folder starts at 90 days ago, and newer contents move it forward: "Invoices", with files
      // from 13, 15 and 16 days ago, gets 13. An empty folder, or one with older contents alone,
      // stays at 90.
      const [day, content] = isLeaf(entry) ? entry : [-90, null];
      // `folder` is made from the same parts as the parent's own `id`, and must stay so, or the
      // children would hang from a folder that nobody finds. The newest date is found by sorting
      // text, which relies on `clock.since` giving strings whose order is that of time.
      const item: DriveItem = {
        id: idOf("drive", provider, ...path, name),
        provider,
        folder: path.length > 0 ? idOf("drive", provider, ...path) : null,
        name,
        // A folder is as new as what was last put into it.
        modifiedAt:
          [clock.since(day, "09:05"), ...inside.map(({ modifiedAt }) => modifiedAt)].sort().at(-1) ?? "",
        content,
      };
      return [item, ...inside];
    });
  }

  const { "google-drive": googleDrive, onedrive } = drives(createDayNames(clock), sent);
  return [...itemsIn("google-drive", googleDrive), ...itemsIn("onedrive", onedrive)];
}

/**
 * Tells the two apart by shape alone, so a folder must never be written as an array.
 */
const isLeaf = (entry: Folder | Leaf): entry is Leaf => Array.isArray(entry);
