import { CodeBlock } from "~/client/shared/markdown/code-block";
import { MarkdownPage } from "~/client/shared/markdown/markdown-page";
import type { StoragePreview } from "../storage-api";

/** What is longer takes too long to be formatted. */
const mostFormattedLetters = 2_000_000;

interface WrittenFileProps extends Pick<StoragePreview, "kind" | "content" | "language"> {
  id: string;
}

/** A text, formatted or as it is. */
export function WrittenFile({ id, kind, content, language }: WrittenFileProps) {
  const text = content ?? "";
  return (
    <div className="w-[min(48rem,96vw)] max-w-full p-3">
      {kind === "markdown" && text.length <= mostFormattedLetters ? (
        <MarkdownPage id={id} text={text} />
      ) : (
        <CodeBlock code={text} language={language ?? undefined} />
      )}
    </div>
  );
}
