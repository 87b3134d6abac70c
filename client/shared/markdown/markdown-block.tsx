/*
 * Draws one markdown block and keeps the result, so that the same block of the same message isn't
 * parsed twice while it is remembered. Callers choose keepsHtml, with mayKeepHtml as the test.
 * Parsing runs while MarkdownBlock renders, so an error in it reaches the nearest PlainOnFailure
 * above.
 */
import { Component, memo, type ReactNode } from "react";
import Markdown from "react-markdown";
import rehypeRaw from "rehype-raw";
import rehypeSanitize from "rehype-sanitize";
import remarkGfm from "remark-gfm";
import { onUserLeft } from "~/client/base/session";
import { reportError } from "~/client/platform/report-error";
import { chatMarkdownComponents } from "./elements";
import { isTooDeep } from "./limits";
import { allowedUrl } from "./links";
import { chatSanitizeSchema } from "./sanitize-schema";

export const mayKeepHtml = (block: string) => block.includes("<") && !isTooDeep(block);

const remarkPlugins = [remarkGfm];

interface MarkdownBlockProps {
  text: string;
  messageId: string;
  keepsHtml: boolean;
}

/** Parsed once: while an answer grows, only its last block changes. */
export const MarkdownBlock = memo(drawOnce);

export function drawOnce(block: MarkdownBlockProps): ReactNode {
  // The same text is drawn differently with and without HTML, and its ids carry the message's
  // prefix, so both belong in the key.
  const key = `${block.keepsHtml} ${block.messageId} ${block.text}`;
  const drawn = drawnBlocks.get(key) ?? drawBlock(block);
  // A Map keeps the order of insertion, so its first key is the oldest. Setting a key that is
  // present doesn't move it.
  const [oldest] = drawnBlocks.keys();
  if (oldest !== undefined && drawnBlocks.size >= mostDrawnBlocks) drawnBlocks.delete(oldest);
  drawnBlocks.set(key, drawn);
  return drawn;
}

/** An answer that has just come to its end, or that is scrolled back into view, isn't parsed again. */
const drawnBlocks = new Map<string, ReactNode>();
const mostDrawnBlocks = 10_000;
onUserLeft(() => drawnBlocks.clear());

/**
 * The order of the plugins matters: rehypeRaw turns HTML into elements, and only then can
 * rehypeSanitize sift them. Without the two, HTML stays visible text.
 */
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
export class PlainOnFailure extends Component<PlainOnFailureProps, { text: string; hasFailed: boolean }> {
  override state = { text: this.props.text, hasFailed: false };

  /**
   * This also runs before the render that follows an error. The unchanged text then gives null and
   * hasFailed stands; a new text gets a fresh try.
   */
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
