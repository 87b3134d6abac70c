import type { AccountStore } from "~/service/core/records";
import { createZip } from "~/service/core/zip";
import { areaPage, contentsPage } from "./pages";

type File = { name: string; bytes: Uint8Array };

/** What the stores hold for an account: each area as data and as a page to read, with the files that belong to it. */
export async function createArchive(stores: Record<string, AccountStore>, accountId: string) {
  const areas = Object.entries(stores)
    .map(([name, store]) => ({ name, held: store.handOut(accountId) }))
    .filter(({ held }) => [held ?? []].flat().length > 0)
    .map(({ name, held }) => ({ name, count: [held].flat().length, ...setFilesAside(name, held) }));
  const pages = areas.map(async ({ name, data }) =>
    textFile(`${name}.html`, await areaPage(name, JSON.parse(data))),
  );
  return createZip([
    textFile("index.html", await contentsPage(areas)),
    ...(await Promise.all(pages)),
    ...areas.map(({ name, data }) => textFile(`json/${name}.json`, data)),
    ...areas.flatMap(({ files }) => files),
  ]);
}

const textFile = (name: string, text: { toString(): string }): File => ({
  name,
  bytes: new TextEncoder().encode(text.toString()),
});

/** Writes data as text. Bytes become files, and in their place stands the name of the file. */
function setFilesAside(area: string, held: unknown): { data: string; files: File[] } {
  const files: File[] = [];
  function nameFile(this: FileFacts, field: string, value: unknown) {
    if (!(value instanceof Uint8Array)) return value;
    const name = `files/${area}/${files.length + 1} ${fileNameOf(this, field)}`;
    files.push({ name, bytes: value });
    return name;
  }
  return { data: JSON.stringify(held, nameFile, 2), files };
}

type FileFacts = { filename?: string; kind?: string; mime?: string };

/** A name that every system takes. Pictures of chats have neither name nor type. */
function fileNameOf({ filename, kind, mime = "image/webp" }: FileFacts, field: string): string {
  const name = filename ?? `${kind ?? field}.${mime.split("/")[1]}`;
  return name.replaceAll(/[\\/:*?"<>|\p{Cc}]/gu, " ");
}
