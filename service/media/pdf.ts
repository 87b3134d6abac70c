/** A page with a heading and lines below it. Its letters are those of western languages. */
export function createPdf(heading: string, lines: string[]): Uint8Array<ArrayBuffer> {
  // Brackets delimit a PDF string and a backslash escapes, so each of them gets a backslash in
  // front: "a (b)" is written as (a \(b\)) Tj.
  const show = (text: string) => `(${text.replaceAll(/[\\()]/g, "\\$&")}) Tj`;
  // Td moves relative to the line before: the heading stands at 740, the first line at 740 - 16 -
  // 18 = 706, the next at 688.
  const text = ["BT", "72 740 Td", "/F 20 Tf", show(heading), "/F 11 Tf", "0 -16 Td"];
  for (const line of lines) text.push("0 -18 Td", show(line));
  const content = [...text, "ET"].join("\n");
  const objects = [
    "<< /Type /Catalog /Pages 2 0 R >>",
    "<< /Type /Pages /Kids [3 0 R] /Count 1 >>",
    "<< /Type /Page /Parent 2 0 R /MediaBox [0 0 595 842] /Resources << /Font << /F 4 0 R >> >> /Contents 5 0 R >>",
    "<< /Type /Font /Subtype /Type1 /BaseFont /Helvetica /Encoding /WinAnsiEncoding >>",
    `<< /Length ${content.length} >>\nstream\n${content}\nendstream`,
  ];

  let file = "%PDF-1.4\n";
  // The table needs byte offsets. Latin-1 writes one byte per character, so file.length serves:
  // the first object starts at 9, right after the header.
  const places = objects.map((object, index) => {
    const place = file.length;
    file += `${index + 1} 0 obj\n${object}\nendobj\n`;
    return `${String(place).padStart(10, "0")} 00000 n \n`;
  });
  const count = objects.length + 1;
  const table = `xref\n0 ${count}\n0000000000 65535 f \n${places.join("")}`;
  const end = `trailer\n<< /Size ${count} /Root 1 0 R >>\nstartxref\n${file.length}\n%%EOF\n`;
  return new Uint8Array(Buffer.from(file + table + end, "latin1"));
}
