import { CodeBlock } from "~/client/shared/markdown/code-block";
import { MarkdownPage } from "~/client/shared/markdown/markdown-page";
import type { StoragePreview } from "../storage-api";

interface WrittenFileProps extends Pick<StoragePreview, "kind" | "content" | "language"> {
  id: string;
}

/** A text, formatted or as it is. */
export function WrittenFile({ id, kind, content, language }: WrittenFileProps) {
  return (
    <div className="w-[min(48rem,96vw)] max-w-full p-3">
      {kind === "markdown" ? (
        <MarkdownPage id={id} text={content ?? ""} />
      ) : (
        <CodeBlock code={content ?? ""} language={language ?? undefined} />
      )}
    </div>
  );
}
