import { readFileSync } from "node:fs";
import { constants, deflateRawSync, gunzipSync, gzipSync } from "node:zlib";
import { expect, type Page } from "@playwright/test";
import { teaSticker } from "~/service/messenger/sticker";
import { cast } from "~/service/sample/cast";
import { button, enterAsMaya, test } from "./journey";
import { type TestService, timesAsked } from "./service";

const { maya, khalid } = cast;

interface StrangersFile {
  kind: "photo" | "sticker";
  mime: string;
  bytes: Uint8Array<ArrayBuffer>;
}

/** Opens a chat in which a stranger's file has arrived. */
async function receive(page: Page, service: TestService, file: StrangersFile) {
  const media = { ...file, filename: "from-a-stranger" };
  service.controls.receiveMessage(maya.email, khalid, "Look at this", khalid.chatId, { media });
  await enterAsMaya(page, service);
  await page.goto(`/messenger?chat=${khalid.chatId}`);
  return page.getByRole("article").filter({ hasText: "Look at this" });
}

const stickerOf = (packed: Buffer): StrangersFile => ({
  kind: "sticker",
  mime: "application/x-tgsticker",
  bytes: new Uint8Array(packed),
});

/** A gigabyte of spaces in a megabyte: the same packed block again and again. */
function gigabyte(): Buffer {
  const head = gzipSync("").subarray(0, 10);
  const block = deflateRawSync(Buffer.alloc(2 ** 20, " "), { finishFlush: constants.Z_FULL_FLUSH });
  return Buffer.concat([head, ...Array<Buffer>(1024).fill(block)]);
}

const outside = "https://outside.example";
const tea = JSON.parse(gunzipSync(teaSticker()).toString());
const [drawing] = tea.layers;

test("a sticker that names pictures, fonts and style sheets elsewhere plays without them", async ({
  page,
  context,
  service,
}) => {
  const asked: string[] = [];
  await context.route(`${outside}/**`, (route) => {
    asked.push(route.request().url());
    return route.abort();
  });
  const reaching = {
    ...tea,
    layers: [
      ...tea.layers,
      { ...drawing, ty: 2, ind: 8, refId: "picture" },
      {
        ...drawing,
        ty: 5,
        ind: 9,
        t: { d: { k: [{ t: 0, s: { t: "Hello", f: "Font", s: 40, fc: [0, 0, 0] } }] } },
      },
    ],
    assets: [{ id: "picture", u: `${outside}/`, p: "picture.png", e: 0, w: 512, h: 512 }],
    fonts: { list: [{ fName: "Font", fFamily: "Font", fPath: `${outside}/font.css`, origin: 3 }] },
  };
  const message = await receive(page, service, stickerOf(gzipSync(JSON.stringify(reaching))));
  await expect(message.getByRole("img", { name: "Sticker" }).locator("svg path").first()).toBeVisible();
  await page.evaluate(() => document.fonts.ready);
  expect(asked).toEqual([]);
  expect(await page.locator(`[href*="outside.example"]`).count()).toBe(0);
});

/** Each layer holds the one before twice: a million shapes in three kilobytes. */
const doubled = Array.from({ length: 20 }, (_, level) => ({
  id: `${level}`,
  layers: level === 0 ? [drawing] : [1, 2].map((ind) => ({ ...drawing, ind, ty: 0, refId: `${level - 1}` })),
}));
const million = { ...tea, assets: doubled, layers: [{ ...drawing, ty: 0, refId: "19" }] };

for (const { what, packed } of [
  { what: "unpacks to a gigabyte", packed: gigabyte },
  { what: "has a million shapes", packed: () => gzipSync(JSON.stringify(million)) },
]) {
  test(`a sticker that ${what} isn't played, and the page keeps answering`, async ({ page, service }) => {
    await page.addInitScript(() => {
      let last = performance.now();
      Object.assign(globalThis, { longestWait: 0 });
      setInterval(() => {
        const now = performance.now();
        Object.assign(globalThis, {
          longestWait: Math.max(Reflect.get(globalThis, "longestWait"), now - last),
        });
        last = now;
      }, 20);
    });
    const message = await receive(page, service, stickerOf(packed()));
    await expect(message).toContainText("Couldn't load");
    expect(await page.evaluate(() => Reflect.get(globalThis, "longestWait"))).toBeLessThan(3000);
  });
}

test("a picture that is a drawing with a script neither shows nor runs, in a tab of its own either", async ({
  page,
  service,
}) => {
  const script = `<script>localStorage.setItem("reached", "yes")</script>`;
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" width="99" height="99">${script}<rect width="99" height="99"/></svg>`;
  await page.addInitScript(() => {
    const { createObjectURL } = URL;
    URL.createObjectURL = (file) => {
      const address = createObjectURL(file);
      document.documentElement.dataset.lastFile = address;
      return address;
    };
  });
  const bytes = new Uint8Array(Buffer.from(svg));
  const message = await receive(page, service, { kind: "photo", mime: "image/svg+xml", bytes });
  await expect(message).toContainText("Couldn't load");

  const download = page.waitForEvent("download");
  await page.evaluate(() => void open(document.documentElement.dataset.lastFile));
  await download;
  expect(await page.evaluate(() => localStorage.getItem("reached"))).toBeNull();
});

test("a picture that was seen a moment ago isn't loaded again, and of 200 none keeps its address once the chat is left", async ({
  page,
  service,
}) => {
  const bytes = new Uint8Array(readFileSync("service/messenger/files/green-tiles.webp"));
  let lastId = 0;
  for (let number = 1; number <= 200; number++) {
    const media = { kind: "photo", mime: "image/webp", filename: `Tile ${number}`, bytes } as const;
    lastId = service.controls.receiveMessage(maya.email, khalid, "", khalid.chatId, { media });
  }
  await page.addInitScript(() => {
    const { createObjectURL, revokeObjectURL } = URL;
    const addresses = new Set<string>();
    const note = () => document.documentElement.setAttribute("data-addresses", String(addresses.size));
    URL.createObjectURL = (file) => {
      const address = createObjectURL(file);
      addresses.add(address);
      note();
      return address;
    };
    URL.revokeObjectURL = (address) => {
      revokeObjectURL(address);
      addresses.delete(address);
      note();
    };
  });
  const addresses = async () => Number(await page.locator("html").getAttribute("data-addresses"));
  const picture = (number: number) => page.getByRole("img", { name: `Tile ${number}`, exact: true });
  const scrollTo = async (number: number, step: number) => {
    await expect(async () => {
      await page.mouse.wheel(0, step);
      await expect(picture(number)).toBeInViewport({ timeout: 50 });
    }).toPass({ intervals: [20] });
  };
  await enterAsMaya(page, service);
  await page.goto("/messenger");
  await page.getByRole("button", { name: "Khalid Yaqoub" }).click();
  await picture(200).hover();
  const earlier = button(page, "Show earlier");
  await expect(async () => {
    if (await earlier.isVisible()) await earlier.click({ timeout: 500 });
    await expect(earlier).toHaveCount(0, { timeout: 50 });
  }).toPass({ intervals: [20] });
  await scrollTo(1, -400);
  await scrollTo(200, 1500);
  expect(await addresses()).toBeLessThan(60);

  await page.getByRole("button", { name: "Lina Saab" }).click();
  await expect(picture(200)).toHaveCount(0);
  // The pictures of three groups stand in the list.
  await expect.poll(addresses).toBe(3);
  expect(
    timesAsked(service, `/v1/messenger/telegram/dialogs/${khalid.chatId}/messages/${lastId}/media`),
  ).toBe(1);
});

test("a program that poses as a document shows its true name, wherever it comes from", async ({
  page,
  service,
}) => {
  const posing = "Invoice \u202Efdp.exe";
  const content = { mime: "application/pdf", bytes: new Uint8Array(9) };
  const media = { kind: "document", filename: posing, ...content } as const;
  service.controls.receiveMessage(maya.email, khalid, "", khalid.chatId, { media });
  service.controls.receiveMail(maya.email, {
    from: khalid,
    subject: "Invoice",
    text: "Here.",
    files: [posing],
  });
  service.controls.addDriveFile(maya.email, posing, content);
  await enterAsMaya(page, service);
  for (const address of [`/messenger?chat=${khalid.chatId}`, "/mail?tab=files", "/storage"]) {
    await page.goto(address);
    await expect(page.getByText("Invoice fdp.exe", { exact: true })).toBeVisible();
  }
});

test("what is said in a voice message is written down on request, and a file is kept", async ({
  page,
  service,
}) => {
  const transcript = "/v1/messenger/telegram/dialogs/-1007000/messages/20/transcript";
  const refusal = { kind: "refuse", status: 429, code: "transcription_busy" } as const;
  service.controls.fail({ path: transcript, how: refusal });
  await enterAsMaya(page, service);
  await page.goto("/messenger?chat=-1007000");
  await button(page, "Transcribe").click();
  await expect(page.getByText("Your other voice notes are still being transcribed.")).toBeVisible();
  await button(page, "Transcribe").click();
  await expect(page.getByText("She only asks for a darker grout.")).toBeVisible();
  await expect(button(page, "Transcribe")).toHaveCount(0);
  const progress = page.getByRole("slider", { name: "Playback progress" });
  for (let press = 0; press < 25; press++) await progress.press("ArrowRight");
  await expect(progress).toHaveAttribute("aria-valuenow", "100");

  await page.getByRole("button", { name: "Oak and hinges" }).click();
  const saved = page.waitForEvent("download");
  await button(page, "Download Quote 2231.pdf").click();
  expect((await saved).suggestedFilename()).toBe("Quote 2231.pdf");
  await page.getByRole("button", { name: "Nasser kitchen" }).first().click();
  await expect(page.getByText("She only asks for a darker grout.")).toBeVisible();
});

test("a voice message in a packing that the browser can't play is heard all the same", async ({
  page,
  service,
}) => {
  await page.route("**/messages/20/media", (route) =>
    route.fulfill({ path: "tests/kept/firefox.webm", contentType: "audio/webm" }),
  );
  await enterAsMaya(page, service);
  await page.goto("/messenger?chat=-1007000");
  await button(page, "Play").click();
  await expect(page.getByText("0:01")).toBeVisible();
  await expect(button(page, "Play")).toBeVisible();
});
