/*
 * Tells react-markdown what to draw for the elements of a parsed answer, partly from their props
 * and partly from their syntax tree nodes. Paragraphs, links and pictures first ask mediaIdFromUrl
 * whether an address leads to a file of the service. Such a file becomes a chip, a download button
 * or, where useMiniAppConversation gives an id, a link that carries this id. An address that
 * allowedUrl has emptied leaves only its words. Entries that spread their props take node out
 * first, because it would otherwise reach the DOM as an attribute.
 */
import { FileText, Image, Square, SquareCheck } from "lucide-react";
import type { ComponentProps, ReactNode } from "react";
import type { Components, ExtraProps } from "react-markdown";
import { useMediaDownload } from "~/client/api/media-download";
import { screenPaths } from "~/client/base/paths";
import { useTranslation } from "~/client/i18n/use-translation";
import { focusRingClass, mergeClasses } from "~/client/ui/classes";
import { MediaFileChip, MediaOpenInAppLink } from "../media/media-file";
import { OutsideLink, textLinkClass } from "../outside-link";
import { useMiniAppConversation } from "../surface";
import { SurfaceLink } from "../surface-link";
import { CodeBlock } from "./code-block";
import { mediaIdFromUrl } from "./links";

type ElementNode = NonNullable<ExtraProps["node"]>;
type Props<Tag extends keyof React.JSX.IntrinsicElements> = ComponentProps<Tag> & ExtraProps;

const blockClass = "mt-3 first:mt-0";

/** How each element of an answer looks. Text runs in its own direction. */
export const chatMarkdownComponents: Components = {
  p: MarkdownParagraph,
  a: MarkdownLink,
  img: MarkdownImageLink,
  // The text is read from the tree and the children are dropped, so the look of inline code below
  // never reaches a fenced block.
  pre: ({ node }) => <CodeBlock code={node ? textOf(node) : ""} language={node ? languageOf(node) : ""} />,
  // A task's checkbox is drawn as an icon with hidden words, so there is no control that a reader
  // could switch.
  input: ({ checked }) => <TaskMark isDone={Boolean(checked)} />,
  table: MarkdownTable,
  h1: MarkdownHeading,
  h2: MarkdownHeading,
  h3: MarkdownHeading,
  h4: MarkdownHeading,
  h5: MarkdownHeading,
  h6: MarkdownHeading,
  // The class is set after the spread and replaces whatever class the list came with. Whether
  // bullets are hidden depends on the class of the direct children, not on the list's own.
  ul: ({ node, ...props }) => (
    <ul
      {...props}
      className={mergeClasses(
        blockClass,
        "flex list-disc flex-col gap-1 *:ms-5 has-[>.task-list-item]:list-none has-[>.task-list-item]:*:ms-0",
      )}
    />
  ),
  ol: ({ node, ...props }) => (
    <ol {...props} className={mergeClasses(blockClass, "flex list-decimal flex-col gap-1 *:ms-6")} />
  ),
  // The className has to be handed on: the list above looks for task-list-item on its items to
  // leave out bullets and indent.
  li: ({ node, className, ...props }) => (
    // Each item has its mark where its words begin. The browser would leave out those that say their own direction.
    <li {...props} dir={node && beginsRightToLeft(textOf(node)) ? "rtl" : "ltr"} className={className} />
  ),
  blockquote: ({ node, ...props }) => (
    <blockquote
      dir="auto"
      {...props}
      className={mergeClasses(blockClass, "border-border-strong border-s-2 ps-3 text-muted italic")}
    />
  ),
  hr: () => <hr className="my-4 border-border-default" />,
  // A dir that the props bring wins over the one set here, as it stands before the spread; the
  // class can't be replaced that way.
  code: ({ node, ...props }) => (
    <code
      dir="ltr"
      {...props}
      className="wrap-anywhere rounded-sm bg-surface-elevated px-1 py-0.5 font-mono text-[0.9em]"
    />
  ),
  th: ({ node, ...props }) => (
    <th
      {...props}
      className="max-w-72 bg-surface-elevated/50 px-4 py-2 text-start font-semibold text-subtitle"
    />
  ),
  td: ({ node, ...props }) => (
    <td {...props} className="max-w-72 border-border-default border-t px-4 py-2 align-top" />
  ),
};

/**
 * Levels one to six come out alike, as h2. The id is compared by its end, because sanitizing may
 * put the message's prefix before it.
 */
function MarkdownHeading({ id, children }: { id?: string | undefined; children?: ReactNode }) {
  // The notes at the end come with a heading in English. Their numbers say as much.
  if (id?.endsWith("footnote-label")) return <hr className="mt-3 border-border-default" />;
  return (
    <h2 dir="auto" className="mt-4 font-semibold first:mt-0">
      {children}
    </h2>
  );
}

/** A link to a file that stands alone is shown as the file. */
function MarkdownParagraph({ node, children }: Props<"p">) {
  const conversationId = useMiniAppConversation();
  // Any second child, even a bare space or a full stop after the link, makes this an ordinary
  // paragraph.
  const [only, ...others] = node?.children ?? [];
  const file = only?.type === "element" && others.length === 0 ? fileOf(only) : undefined;
  if (file && conversationId) {
    return <MediaOpenInAppLink label={file.fallbackLabel} conversationId={conversationId} />;
  }
  if (file) return <MediaFileChip {...file} />;
  return (
    <p dir="auto" className={blockClass}>
      {children}
    </p>
  );
}

/** An answer links a picture that it has made, or writes it as an image. */
function fileOf({ tagName, properties: { href, src, alt }, children }: ElementNode) {
  // An image of Plan at /v1/media/m1/download gives the id m1 and the label "Plan"; a link gives
  // its joined text as label. Elements with no address, such as bold text, come here too: their
  // address turns into the word "undefined", which can't be parsed as a URL, so they count as no
  // file.
  const [address, label] = tagName === "img" ? [src, alt] : [href, children.map(textOf).join("")];
  const mediaId = mediaIdFromUrl(String(address));
  return mediaId && { mediaId, fallbackLabel: String(label ?? "") };
}

function MarkdownLink({ href, title, children }: Props<"a">) {
  const { downloadById } = useMediaDownload();
  const conversationId = useMiniAppConversation();
  // Relative addresses and the anchors of notes arrive here as an empty string, since allowedUrl
  // passes only absolute addresses of the kinds it lists. The hooks stand above this return
  // because React needs them called in the same order each time.
  if (!href) return <span>{children}</span>;
  const mediaId = mediaIdFromUrl(href);
  if (mediaId && conversationId) {
    return (
      <SurfaceLink
        to={screenPaths.chatSession}
        params={{ sessionId: conversationId }}
        title={title}
        className={textLinkClass}
      >
        {children}
      </SurfaceLink>
    );
  }
  if (mediaId) {
    return (
      <button
        type="button"
        title={title}
        onClick={() => void downloadById(mediaId)}
        className={textLinkClass}
      >
        <FileText aria-hidden className="me-1 inline size-[1em]" />
        {children}
      </button>
    );
  }
  return (
    <OutsideLink href={href} title={title}>
      {children}
    </OutsideLink>
  );
}

/** Pictures of others are linked, not loaded: loading one would tell its host who reads here. */
function MarkdownImageLink({ src, alt }: Props<"img">) {
  const { t } = useTranslation("chat");
  const label = alt?.trim() || src;
  // An address that allowedUrl has emptied leaves the alternative text alone, or nothing where
  // there is none.
  if (typeof src !== "string" || src === "") return alt;
  // Only a picture among other content gets this far with a file's address; one that fills its
  // paragraph has already been drawn by MarkdownParagraph.
  if (mediaIdFromUrl(src)) return <MarkdownLink href={src}>{label}</MarkdownLink>;
  return (
    <OutsideLink href={src} aria-label={t("markdown.imageLink", { label: String(label) })}>
      <Image aria-hidden className="me-1 inline size-[1em]" />
      {label}
    </OutsideLink>
  );
}

function TaskMark({ isDone }: { isDone: boolean }) {
  const { t } = useTranslation("chat");
  const Icon = isDone ? SquareCheck : Square;
  return (
    <>
      <Icon aria-hidden className="me-2 inline size-4 text-muted" />
      {/* The list's own words say which way it runs. */}
      <bdi className="sr-only">{t(isDone ? "markdown.taskDone" : "markdown.taskPending")}</bdi>
    </>
  );
}

function MarkdownTable({ node, ...props }: Props<"table">) {
  const { t } = useTranslation("chat");
  return (
    <section
      // biome-ignore lint/a11y/noNoninteractiveTabindex: what scrolls sideways has to be reached by keyboard.
      tabIndex={0}
      aria-label={t("markdown.tableLabel")}
      // It begins to scroll where the table begins.
      dir="auto"
      className={mergeClasses(focusRingClass, "overflow-x-auto rounded-2xl border border-border-default")}
    >
      <table {...props} className="w-max min-w-full border-collapse text-sm tabular-nums" />
    </section>
  );
}

/**
 * Skips whatever isn't a letter and judges by the first letter. "1) שלום" runs right to left, "OK
 * שלום" left to right, and a text without letters left to right.
 */
const beginsRightToLeft = (text: string): boolean =>
  /^\P{L}*[\p{Script=Arabic}\p{Script=Hebrew}\p{Script=Syriac}\p{Script=Thaana}]/u.test(text);

type AnyNode = ElementNode["children"][number];

/**
 * Joins the text at any depth. Other nodes, such as HTML comments, add nothing, and neither does
 * an image, as it has no children.
 */
const textOf = (node: AnyNode): string =>
  node.type === "text" ? node.value : node.type === "element" ? node.children.map(textOf).join("") : "";

/**
 * Reads the class of the first element within the pre: language-ts gives "ts". Without such an
 * element or class the result is empty.
 */
function languageOf({ children }: ElementNode): string {
  const [code] = children.filter((child) => child.type === "element");
  const classes = code?.properties.className;
  const language = Array.isArray(classes) && classes.map(String).find((name) => name.startsWith("language-"));
  return language ? language.slice("language-".length) : "";
}
