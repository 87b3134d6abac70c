import type { FileContent } from "./drive";

const pieceBytes = 1024 * 1024;

/** What a large file that nobody keeps is made of: letters that no two neighbours share. */
const filling = Uint8Array.from({ length: pieceBytes }, (_, place) => (place * place * 31 + place) % 251);

/** Sends a file piece by piece, as fast as it is taken. `onEnd` is told when it has arrived or was given up. */
export function sendContent({ bytes }: FileContent, onEnd: () => void): ReadableStream<Uint8Array> {
  let sent = 0;
  return new ReadableStream({
    pull(controller) {
      const length = Math.min(pieceBytes, bytes.length - sent);
      if (length > 0) {
        controller.enqueue(
          bytes instanceof Uint8Array ? bytes.slice(sent, sent + length) : filling.slice(0, length),
        );
        sent += length;
        return;
      }
      onEnd();
      controller.close();
    },
    cancel: onEnd,
  });
}
