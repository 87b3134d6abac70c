/*
 * Downloads a large file from a drive through the window and compares what lands in Downloads with
 * what the service would send, byte for byte.
 */
import { readFileSync } from "node:fs";
import { join } from "node:path";
import { expect } from "@playwright/test";
import { sendContent } from "~/service/drives/send";
import { button } from "../journey";
import { builtClient, signIn, test } from "./served-desk";

test("a large file of a drive is saved into Downloads and shown there", async ({ desk, service }) => {
  const { page, ask } = await desk.start(builtClient);
  await signIn(page, service.samplePerson);
  await page.getByRole("link", { name: "Storage" }).click();
  await button(page, "Open Old plans.zip").hover();
  await button(page, "Download Old plans.zip").click();
  const path = join(desk.home, "Downloads", "Old plans.zip");
  // Being shown to the user is the sign to wait for before the file is read.
  await expect.poll(() => ask("revealedFiles")).toEqual([path]);
  // Produces the expected 30,000,000 bytes with the service's own generator, so no copy is kept.
  const sent = sendContent({ mime: "", bytes: { length: 30_000_000 } }, () => undefined);
  expect(readFileSync(path).equals(Buffer.from(await new Response(sent).arrayBuffer()))).toBe(true);
});
