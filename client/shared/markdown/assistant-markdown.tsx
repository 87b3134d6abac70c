import { Component, memo, type ReactNode } from "react";
import Markdown from "react-markdown";
import rehypeRaw from "rehype-raw";
import rehypeSanitize from "rehype-sanitize";
import remarkGfm from "remark-gfm";
import { reportError } from "~/client/platform/report-error";
import { onUserLeft } from "~/client/stores/session";
import { mergeClasses } from "~/client/ui/classes";
import { useThrottledValue } from "~/client/ui/use-throttled-value";
import { type AnswerBlock, splitBlocks } from "./blocks";
import { chatMarkdownComponents } from "./elements";
import { isTooDeep, limitNesting } from "./limits";
import { allowedUrl } from "./links";
import { chatSanitizeSchema } from "./sanitize-schema";
import { stripToolMarkup } from "./tool-markup";

const STREAM_THROTTLE_MS = 60;

interface AssistantMarkdownProps {
  text: string;
  messageId: string;
  /** The answer is still arriving: half a tag is never taken for a whole one. */
  streaming?: boolean;
}

/** An answer of the assistant: prose in speech bubbles, code and tables across the whole width. */
export const AssistantMarkdown = memo(function AssistantMarkdown({
  text,
  messageId,
  streaming = false,
}: AssistantMarkdownProps) {
  const throttled = useThrottledValue(text, STREAM_THROTTLE_MS);
  const shown = stripToolMarkup(streaming ? throttled : text, streaming);
  const segments = segmentBlocks(splitBlocks(limitNesting(shown), !streaming));
  const isUniform = segments.some(({ kind }) => kind === "breakout");
  return (
    <div className="flex max-w-[70%] flex-col items-start gap-1.5 text-chat-bubble-assistant max-md:max-w-full">
      <PlainOnFailure text={shown}>
        {segments.map(({ kind, blocks }, index) => {
          const isTail = kind === "prose" && index === segments.length - 1;
          return (
            <div
              // biome-ignore lint/suspicious/noArrayIndexKey: what has arrived keeps its place.
              key={index}
              data-segment={kind}
              data-segment-tail={isTail || undefined}
              className={mergeClasses(
                "min-w-0 max-w-full",
                isUniform && "w-full",
                kind === "prose" && "wrap-anywhere rounded-2xl bg-surface-assistant px-4 py-2.5",
                isTail && "rounded-es-sm",
              )}
            >
              {blocks.map((block, position) => (
                <MarkdownBlock
                  // biome-ignore lint/suspicious/noArrayIndexKey: what has arrived keeps its place.
                  key={position}
                  text={block}
                  messageId={messageId}
                  keepsHtml={!streaming && mayKeepHtml(block)}
                />
              ))}
            </div>
          );
        })}
      </PlainOnFailure>
    </div>
  );
});

function segmentBlocks(blocks: readonly AnswerBlock[]) {
  const segments: { kind: AnswerBlock["kind"]; blocks: string[] }[] = [];
  for (const { kind, text } of blocks) {
    const last = segments.at(-1);
    if (last?.kind === kind && kind === "prose") last.blocks.push(text);
    else segments.push({ kind, blocks: [text] });
  }
  return segments;
}

const mayKeepHtml = (block: string) => block.includes("<") && !isTooDeep(block);

/** Draws an answer that may come on screen later, a block each step, so that it will be there at once. */
export function* prepareAnswer(text: string, messageId: string): Generator<void> {
  for (const block of splitBlocks(limitNesting(stripToolMarkup(text, false)), true)) {
    try {
      drawOnce({ text: block.text, messageId, keepsHtml: mayKeepHtml(block.text) });
    } catch {
      // It fails once more on screen, where its words take its place.
    }
    yield;
  }
}

const remarkPlugins = [remarkGfm];

interface MarkdownBlockProps {
  text: string;
  messageId: string;
  keepsHtml: boolean;
}

/** Parsed once: while an answer grows, only its last block changes. */
const MarkdownBlock = memo(drawOnce);

function drawOnce(block: MarkdownBlockProps): ReactNode {
  const key = `${block.keepsHtml} ${block.messageId} ${block.text}`;
  const drawn = drawnBlocks.get(key) ?? drawBlock(block);
  const [oldest] = drawnBlocks.keys();
  if (oldest !== undefined && drawnBlocks.size >= mostDrawnBlocks) drawnBlocks.delete(oldest);
  drawnBlocks.set(key, drawn);
  return drawn;
}

/** An answer that has just come to its end, or that is scrolled back into view, isn't parsed again. */
const drawnBlocks = new Map<string, ReactNode>();
const mostDrawnBlocks = 10_000;
onUserLeft(() => drawnBlocks.clear());

const drawBlock = ({ text, messageId, keepsHtml }: MarkdownBlockProps): ReactNode =>
  Markdown({
    children: text,
    remarkPlugins,
    remarkRehypeOptions: { clobberPrefix: `${messageId}-user-content-` },
    rehypePlugins: keepsHtml ? [rehypeRaw, [rehypeSanitize, chatSanitizeSchema(messageId)]] : [],
    components: chatMarkdownComponents,
    urlTransform: allowedUrl,
  });

interface PlainOnFailureProps {
  text: string;
  children: ReactNode;
}

/** One answer that can't be drawn never takes the others with it: its words stay. */
class PlainOnFailure extends Component<PlainOnFailureProps, { text: string; hasFailed: boolean }> {
  override state = { text: this.props.text, hasFailed: false };

  static getDerivedStateFromProps({ text }: PlainOnFailureProps, state: { text: string }) {
    return text === state.text ? null : { text, hasFailed: false };
  }

  static getDerivedStateFromError = () => ({ hasFailed: true });

  override componentDidCatch = reportError;

  override render() {
    const { text, children } = this.props;
    return this.state.hasFailed ? <p className="whitespace-pre-wrap">{text}</p> : children;
  }
}
