import { mkdirSync, readdirSync, rmSync, writeFileSync } from "node:fs";
import { join } from "node:path";
import { app, net } from "electron";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { downloadModels, modelDownloading, modelInstalled } from "./whisper-model";

vi.mock("electron", () => import("~/desktop/main/testing/fake-electron"));
vi.mock("./model-files", async () => {
  const { createHash } = await import("node:crypto");
  const modelFile = (file: string, content: string) => ({
    file,
    url: `https://models.test/${file}`,
    sizeBytes: content.length,
    sha256: createHash("sha256").update(content).digest("hex"),
  });
  return { MODEL_FILES: [modelFile("speech.bin", "speech"), modelFile("silence.bin", "quiet")] };
});

const folder = join(app.getPath("userData"), "whisper");
const fetch = vi.spyOn(net, "fetch");
const percents: number[] = [];
const download = () => downloadModels((percent) => percents.push(percent));

/** What the host sends; after the pieces it ends, breaks off or falls silent. */
function answer(pieces: string[], then: "end" | "break" | "silence" = "end") {
  const body = new ReadableStream({
    start(controller) {
      for (const piece of pieces) controller.enqueue(Buffer.from(piece));
      if (then === "end") controller.close();
      if (then === "break") setTimeout(() => controller.error(new Error("connection lost")), 10);
    },
  });
  return new Response(body);
}

beforeEach(() => {
  percents.length = 0;
  fetch.mockReset();
  fetch.mockImplementation(async (address) =>
    answer(String(address).endsWith("speech.bin") ? ["spe", "ech"] : ["quiet"]),
  );
});
afterEach(() => rmSync(folder, { recursive: true, force: true }));

test("both models arrive once, however many ask for them", async () => {
  expect(modelInstalled()).toBe(false);
  const downloads = [download(), download()];
  expect(modelDownloading()).toBe(true);
  await Promise.all(downloads);
  expect(modelDownloading()).toBe(false);
  expect(modelInstalled()).toBe(true);
  expect(fetch).toHaveBeenCalledTimes(2);
  expect(percents).toEqual([27, 54, 100]);
});

test("only a model of the wrong size is downloaded again", async () => {
  mkdirSync(folder);
  writeFileSync(join(folder, "speech.bin"), "speech");
  writeFileSync(join(folder, "silence.bin"), "qui");
  await download();
  expect(fetch.mock.calls.map(([address]) => address)).toEqual(["https://models.test/silence.bin"]);
  expect(percents).toEqual([54, 100]);
  expect(modelInstalled()).toBe(true);
});

test.each([
  {
    fault: "is refused",
    response: () => new Response("gone", { status: 404 }),
    message: "model download failed (HTTP 404)",
  },
  { fault: "has no body", response: () => new Response(null), message: "model download failed (HTTP 200)" },
  { fault: "breaks off", response: () => answer(["spe"], "break"), message: "connection lost" },
  {
    fault: "brings other bytes",
    response: () => answer(["SPEECH"]),
    message: "model checksum mismatch for speech.bin",
  },
])("a transfer that $fault fails and leaves nothing behind", async ({ response, message }) => {
  fetch.mockResolvedValueOnce(response());
  await expect(download()).rejects.toThrow(message);
  expect(readdirSync(folder)).toEqual([]);
  await download();
  expect(modelInstalled()).toBe(true);
});

test("a transfer that stalls is given up", async () => {
  vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout"] });
  try {
    fetch.mockResolvedValueOnce(answer(["spe"], "silence"));
    const outcome = expect(download()).rejects.toThrow("model download stalled");
    await vi.waitFor(() => expect(percents).toEqual([27]));
    vi.advanceTimersByTime(60_000);
    await outcome;
    expect(readdirSync(folder)).toEqual([]);
  } finally {
    vi.useRealTimers();
  }
});
