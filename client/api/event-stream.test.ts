/*
 * Runs `decodeSseStream` against bodies made by hand. One test compares the frames for different
 * cuts of the same bytes; the others keep a body open and check that giving up or long silence
 * ends the reading and cancels the body once.
 */
import { afterEach, expect, test, vi } from "vitest";
import { decodeSseStream, SseIdleTimeoutError } from "./event-stream";

afterEach(() => vi.useRealTimers());

const live = new AbortController().signal;
const bytesOf = (text: string) => new TextEncoder().encode(text);

/** A body that the service goes on sending, and what becomes of it. */
function openBody() {
  const cancelled = vi.fn();
  // The stream's constructor calls `start` at once, so the real `send` is in place before it is
  // returned.
  let send = (_: string) => {};
  const body = new ReadableStream<Uint8Array<ArrayBuffer>>({
    start: (controller) => {
      send = (text) => controller.enqueue(bytesOf(text));
    },
    cancel: cancelled,
  });
  return { body, cancelled, send };
}

test("a stream gives the same frames wherever the network cuts it", async () => {
  const sent = bytesOf(
    [
      "\uFEFF: hello\r\n\r\n",
      "event: text\r\nid: 7\r\ndata: Доброе\u2028утро ☀️\r\ndata:a: b\r\n\r\n",
      "event:\rid: 8\rdata\r\r",
      ": still here\n\nretry: 10\nunknown: x\n\n",
      "data:  last",
    ].join(""),
  );
  // A block with only a comment gives no frame, but one with only `retry` and an unknown field
  // gives an empty one. One space after the colon is dropped, and the last block counts without
  // its blank line.
  const frames = [
    { event: "text", id: "7", data: "Доброе\u2028утро ☀️\na: b" },
    { event: "", id: "8", data: "" },
    { event: undefined, id: undefined, data: "" },
    { event: undefined, id: undefined, data: " last" },
  ];
  const read = async (...pieces: Uint8Array<ArrayBuffer>[]) => {
    const body = new ReadableStream<Uint8Array<ArrayBuffer>>({
      start(controller) {
        for (const piece of pieces) controller.enqueue(piece);
        controller.close();
      },
    });
    const frames = [];
    for await (const frame of decodeSseStream(body, live)) frames.push(frame);
    return frames;
  };
  // Some cuts fall inside a letter of several bytes or between "\r" and "\n", where a decoder
  // without memory would go wrong.
  for (const cut of sent.keys()) {
    expect(await read(sent.slice(0, cut), sent.slice(cut)), `cut at ${cut}`).toEqual(frames);
  }
  expect(await read(...Array.from(sent, (byte) => Uint8Array.of(byte)))).toEqual(frames);
});

test("a reader who gives up hears nothing more, and the stream is closed", async () => {
  const { body, cancelled } = openBody();
  const waiting = new AbortController();
  const silence = decodeSseStream(body, waiting.signal).next();
  waiting.abort();
  expect(await silence).toMatchObject({ done: true });
  expect(cancelled).toHaveBeenCalledOnce();

  const other = openBody();
  const reading = new AbortController();
  const frames = decodeSseStream(other.body, reading.signal);
  // Both frames arrive in one piece, so the second is already decoded when the signal aborts and
  // must still be held back.
  other.send("data: 1\n\ndata: 2\n\n");
  expect(await frames.next()).toMatchObject({ value: { data: "1" } });
  reading.abort();
  expect(await frames.next()).toMatchObject({ done: true });
  expect(other.cancelled).toHaveBeenCalledOnce();
});

test("a stream that is silent for too long fails; a comment is a sign of life", async () => {
  vi.useFakeTimers();
  const { body, cancelled, send } = openBody();
  const end = vi.fn();
  // The comment at 44 s yields no frame but starts a new read, whose silence is 44 s long at 88 s
  // and reaches the limit at 89 s.
  void decodeSseStream(body, live, 45_000).next().catch(end);
  await vi.advanceTimersByTimeAsync(44_000);
  send(": still here\n\n");
  await vi.advanceTimersByTimeAsync(44_000);
  expect(end).not.toHaveBeenCalled();
  await vi.advanceTimersByTimeAsync(2000);
  expect(end).toHaveBeenCalledWith(expect.any(SseIdleTimeoutError));
  expect(cancelled).toHaveBeenCalledOnce();
});
