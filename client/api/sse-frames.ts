/** One event of a stream. Its type and its number in the stream are the service's to give. */
export interface SseFrame {
  event?: string;
  data: string;
  id?: string;
}

/** Cuts a stream into its frames, however the network has cut it into pieces. */
export function createSseDecoder() {
  const decoder = new TextDecoder();
  let unfinished = "";
  let isAfterReturn = false;

  /** A line may end in CR LF, whose halves may come in two pieces, so a line feed after a return adds nothing. */
  function withLineFeeds(text: string): string {
    if (text === "") return text;
    const rest = isAfterReturn && text.startsWith("\n") ? text.slice(1) : text;
    isAfterReturn = text.endsWith("\r");
    return rest.replace(/\r\n?/g, "\n");
  }

  function take(text: string): SseFrame[] {
    const blocks = (unfinished + withLineFeeds(text)).split("\n\n");
    unfinished = blocks.pop() ?? "";
    return blocks.flatMap(parseSseFrame);
  }

  return {
    push: (bytes: Uint8Array) => take(decoder.decode(bytes, { stream: true })),
    /** The last frame may lack the blank line that ends the others. */
    end: () => [...take(decoder.decode()), ...parseSseFrame(unfinished)],
  };
}

const frameFields = ["data", "event", "id", "retry"];

/** Nothing comes of a block that has only comments. */
function parseSseFrame(block: string): [SseFrame] | [] {
  const fields = block
    .split("\n")
    .map((line) => /^([^:]*):? ?(.*)$/s.exec(line)?.slice(1) ?? [])
    .filter(([name = ""]) => frameFields.includes(name));
  if (fields.length === 0) return [];
  const valuesOf = (wanted: string) => fields.filter(([name]) => name === wanted).map(([, value]) => value);
  return [{ event: valuesOf("event").at(-1), data: valuesOf("data").join("\n"), id: valuesOf("id").at(-1) }];
}
