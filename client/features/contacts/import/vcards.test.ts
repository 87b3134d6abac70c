/*
 * Checks that withoutPictures removes a PHOTO property with its folded lines, grouped or not, and
 * keeps a note that merely mentions one.
 */
import { expect, test } from "vitest";
import { withoutPictures } from "./vcards";

test("a picture goes with all its lines, and nothing else does", () => {
  const card = (picture: string) =>
    `BEGIN:VCARD\r\nFN:Marc\r\n${picture}NOTE:PHOTO: none\r\n taken\r\nEND:VCARD\r\n`;
  expect(withoutPictures(card("PHOTO;ENCODING=b;TYPE=JPEG:/9j/4AAQ\r\n AbC=\r\n dEf==\r\n"))).toBe(card(""));
  expect(withoutPictures(card("item2.photo:data:image/png;base64,AA\r\n"))).toBe(card(""));
});
