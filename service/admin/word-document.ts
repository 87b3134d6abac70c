/*
 * Writes a small .docx by hand: three XML parts, each encoded as UTF-8 and zipped under its path.
 */
import { createZip } from "~/service/core/zip";

/**
 * The start of the OOXML namespaces, which are names compared as text and not fetched.
 */
const schemas = "http://schemas.openxmlformats.org";

/** A document of one line that word processors open. */
export function createWordDocument(line: string): Uint8Array<ArrayBuffer> {
  // The path word/document.xml stands in the content types, in the relationship's target and as a
  // key here. All three must agree, or a word processor won't find the text.
  const parts = {
    "[Content_Types].xml": `<Types xmlns="${schemas}/package/2006/content-types"><Default Extension="rels" ContentType="application/vnd.openxmlformats-package.relationships+xml"/><Override PartName="/word/document.xml" ContentType="application/vnd.openxmlformats-officedocument.wordprocessingml.document.main+xml"/></Types>`,
    "_rels/.rels": `<Relationships xmlns="${schemas}/package/2006/relationships"><Relationship Id="r1" Type="${schemas}/officeDocument/2006/relationships/officeDocument" Target="word/document.xml"/></Relationships>`,
    "word/document.xml": `<w:document xmlns:w="${schemas}/wordprocessingml/2006/main"><w:body><w:p><w:r><w:t>${line}</w:t></w:r></w:p></w:body></w:document>`,
  };
  return createZip(
    Object.entries(parts).map(([name, xml]) => ({ name, bytes: new TextEncoder().encode(xml) })),
  );
}
