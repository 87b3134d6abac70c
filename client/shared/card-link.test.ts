/*
 * Checks which addresses readCardLink accepts as a web page or a screen, and which it turns down.
 * The odd paths matter because URL parsing drops tabs and reads a backslash as a slash, so they
 * would lead to another host.
 */
import { expect, test } from "vitest";
import { readCardLink } from "./card-link";

const page = (href: string) => ({ kind: "page", href });
const screen = (href: string) => ({ kind: "screen", href });

// biome-ignore format: reads best as a table
test.each([
  ["https://maps.example/route?to=a", page("https://maps.example/route?to=a")],
  ["/mail?message=m_1#end", screen("/mail?message=m_1#end")],
  ["/mail?circle=cm_9&message=m_1", screen("/mail?message=m_1")],
  ["http://maps.example/", null],
  ["https://bank.example@evil.example/", null],
  ["javascript:alert(1)", null],
  ["data:text/html,<script>alert(1)</script>", null],
  ["//evil.example/mail", null],
  ["/\\evil.example/mail", null],
  ["/\t/evil.example", null],
  ["/mail/..//evil.example", null],
  ["mail", null],
  ["", null],
])("%s", (url, link) => {
  // Passing the origin spares the test a window.
  expect(readCardLink(url, "https://orvik.example")).toEqual(link);
});
