import { Check, Copy, X } from "lucide-react";
import { useTranslation } from "~/client/i18n/use-translation";
import { focusRingClass, mergeClasses } from "~/client/ui/classes";
import { type CopyStatus, useCopyToClipboard } from "~/client/ui/copy-to-clipboard";
import { IconButton } from "~/client/ui/icon-button";

const copyLooks = {
  idle: { icon: Copy, key: "markdown.copyCode", className: "text-muted" },
  copied: { icon: Check, key: "markdown.copied", className: "text-feed-status-done" },
  failed: { icon: X, key: "markdown.copyFailed", className: "text-danger-text" },
} as const satisfies Record<CopyStatus, object>;

interface CodeBlockProps {
  code: string;
  language?: string | undefined;
}

/** Code as it was written, and a way to take it along. */
export function CodeBlock({ code, language }: CodeBlockProps) {
  const { t } = useTranslation("chat");
  const { status, copy } = useCopyToClipboard();
  const look = copyLooks[status];
  return (
    <div className="overflow-hidden rounded-2xl border border-border-default bg-surface-inset">
      <div className="flex h-9 items-center justify-between ps-4 pe-1 text-faint text-xs">
        <span dir="ltr">{language}</span>
        <IconButton
          icon={look.icon}
          label={t(look.key)}
          variant="ghost"
          size="icon-sm"
          className={look.className}
          onClick={() => void copy(code)}
        />
        <span aria-live="polite" className="sr-only">
          {status !== "idle" && t(look.key)}
        </span>
      </div>
      <pre
        dir="ltr"
        // biome-ignore lint/a11y/noNoninteractiveTabindex: what scrolls sideways has to be reached by keyboard.
        tabIndex={0}
        className={mergeClasses(
          focusRingClass,
          "overflow-x-auto px-4 pb-3.5 text-start font-mono text-subtitle",
        )}
      >
        {piecesOf(code).map(({ text, lines }, index) => (
          <code
            // biome-ignore lint/suspicious/noArrayIndexKey: lines have no names.
            key={index}
            className="block [content-visibility:auto]"
            style={{ containIntrinsicHeight: `auto ${lines}lh` }}
          >
            {text}
          </code>
        ))}
      </pre>
    </div>
  );
}

const linesAtOnce = 500;
/** A whole program in one line would keep the browser busy for seconds. */
const endlessLine = /.{2000}(?=.)/gu;

/** Code of a hundred thousand lines is laid out piece by piece, as it comes into view. */
function piecesOf(code: string) {
  const lines = code.replace(endlessLine, "$&\n").split("\n");
  return Array.from({ length: Math.ceil(lines.length / linesAtOnce) }, (_, index) => {
    const piece = lines.slice(index * linesAtOnce, (index + 1) * linesAtOnce);
    return { text: piece.join("\n"), lines: piece.length };
  });
}
