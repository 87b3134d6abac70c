/*
 * Writes minimal office documents as zipped XML, without any office library. Each creator turns
 * its input into XML strings and hands them to `archiveOf`, which adds the list of content types
 * and the relations that lead a program from the archive to the main document, and from a workbook
 * to its sheet. `createZip` then packs the lot. Text from outside goes through `escapeMarkup` on
 * its way into the XML.
 */
import { createZip } from "~/service/core/zip";

/* Tables, letters and slides as office programs keep them: archives of a few pages of XML. */

interface Page {
  path: string;
  type: string;
  xml: string;
}

const schemas = "http://schemas.openxmlformats.org";
const officeRelations = `${schemas}/officeDocument/2006/relationships`;
export const officeTypes = {
  sheet: "application/vnd.openxmlformats-officedocument.spreadsheetml.sheet",
  letter: "application/vnd.openxmlformats-officedocument.wordprocessingml.document",
  slides: "application/vnd.openxmlformats-officedocument.presentationml.presentation",
};

/**
 * The ampersand has to go first: replaced last, it would turn the `&lt;` made from "<" into
 * `&amp;lt;`. Single quotes stay as they are, so a value put into an attribute needs double quotes
 * around it.
 */
export const escapeMarkup = (text: string): string =>
  text.replaceAll("&", "&amp;").replaceAll("<", "&lt;").replaceAll('"', "&quot;");

export function createSheet(rows: readonly (readonly (string | number)[])[]): Uint8Array<ArrayBuffer> {
  // Numbers stay numbers, so a program can calculate with them. Text is written into the cell
  // itself, which spares the archive a separate table of shared strings.
  const cell = (value: string | number) =>
    typeof value === "number"
      ? `<c><v>${value}</v></c>`
      : `<c t="inlineStr"><is><t>${escapeMarkup(value)}</t></is></c>`;
  const lines = rows.map((row) => `<row>${row.map(cell).join("")}</row>`).join("");
  const main = `${schemas}/spreadsheetml/2006/main`;
  return archiveOf(
    {
      path: "xl/workbook.xml",
      type: `${officeTypes.sheet}.main+xml`,
      xml: `<workbook xmlns="${main}" xmlns:r="${officeRelations}"><sheets><sheet name="1" sheetId="1" r:id="rId1"/></sheets></workbook>`,
    },
    {
      path: "xl/worksheets/sheet1.xml",
      type: "application/vnd.openxmlformats-officedocument.spreadsheetml.worksheet+xml",
      xml: `<worksheet xmlns="${main}"><sheetData>${lines}</sheetData></worksheet>`,
    },
  );
}

export function createLetter(lines: readonly string[]): Uint8Array<ArrayBuffer> {
  const paragraphs = lines.map((line) => `<w:p><w:r><w:t>${escapeMarkup(line)}</w:t></w:r></w:p>`).join("");
  return archiveOf({
    path: "word/document.xml",
    type: `${officeTypes.letter}.main+xml`,
    xml: `<w:document xmlns:w="${schemas}/wordprocessingml/2006/main"><w:body>${paragraphs}</w:body></w:document>`,
  });
}

/** Slides that nobody has drawn yet. */
export const createSlides = (): Uint8Array<ArrayBuffer> =>
  archiveOf({
    path: "ppt/presentation.xml",
    type: `${officeTypes.slides}.main+xml`,
    xml: `<p:presentation xmlns:p="${schemas}/presentationml/2006/main"><p:sldSz cx="12192000" cy="6858000"/><p:notesSz cx="6858000" cy="9144000"/></p:presentation>`,
  });

/** The document and a page that it refers to as "rId1". */
function archiveOf(document: Page, page?: Page): Uint8Array<ArrayBuffer> {
  const pages = page ? [document, page] : [document];
  const types = pages
    .map(({ path, type }) => `<Override PartName="/${path}" ContentType="${type}"/>`)
    .join("");
  // The relation files name their targets differently: the one at the root takes the full path,
  // the document's own takes a path relative to its folder, so "xl/worksheets/sheet1.xml" becomes
  // "worksheets/sheet1.xml". Without a second page, spreading `undefined` adds nothing.
  const files = {
    "[Content_Types].xml": `<Types xmlns="${schemas}/package/2006/content-types"><Default Extension="rels" ContentType="application/vnd.openxmlformats-package.relationships+xml"/>${types}</Types>`,
    "_rels/.rels": relationTo("officeDocument", document.path),
    ...(page && { [relationsOf(document.path)]: relationTo("worksheet", page.path.replace(/^\w+\//, "")) }),
    ...Object.fromEntries(pages.map(({ path, xml }) => [path, xml])),
  };
  return createZip(
    Object.entries(files).map(([name, xml]) => ({
      name,
      bytes: new TextEncoder().encode(`<?xml version="1.0" encoding="UTF-8" standalone="yes"?>${xml}`),
    })),
  );
}

/**
 * The place where the format looks for a part's relations: "xl/workbook.xml" gives
 * "xl/_rels/workbook.xml.rels".
 */
const relationsOf = (path: string) => path.replace(/([^/]+)$/, "_rels/$1.rels");

const relationTo = (what: string, target: string) =>
  `<Relationships xmlns="${schemas}/package/2006/relationships"><Relationship Id="rId1" Type="${officeRelations}/${what}" Target="${target}"/></Relationships>`;
