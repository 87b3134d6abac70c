import { useLayoutEffect, useRef, useState } from "react";
import { useTranslation } from "~/client/i18n/use-translation";
import { Button } from "~/client/ui/button";
import { mergeClasses } from "~/client/ui/classes";

/** Somebody's words: the first lines of them, and all in place when asked. */
export function FoldedText({ text, className }: { text: string; className?: string }) {
  const { t } = useTranslation("chat");
  const ref = useRef<HTMLParagraphElement>(null);
  const [isCut, setCut] = useState(false);
  const [isWhole, setWhole] = useState(false);
  // biome-ignore lint/correctness/useExhaustiveDependencies: another text may have room
  useLayoutEffect(() => {
    const element = ref.current;
    if (!element || isWhole) return;
    const check = () => setCut(element.scrollHeight > element.clientHeight + 1);
    // At once: a moment later, the button would push what stands below it.
    check();
    const observer = new ResizeObserver(check);
    observer.observe(element);
    return () => observer.disconnect();
  }, [text, isWhole]);
  return (
    <>
      <p
        ref={ref}
        dir="auto"
        className={mergeClasses(
          "wrap-anywhere whitespace-pre-wrap text-subtitle leading-normal aligned-as-around",
          !isWhole && "line-clamp-4",
          className,
        )}
      >
        {text}
      </p>
      {(isCut || isWhole) && (
        <Button
          variant="link"
          size="sm"
          className="h-7 px-0 text-muted text-xs"
          aria-expanded={isWhole}
          onClick={() => setWhole(!isWhole)}
        >
          {t(isWhole ? "approval.collapse" : "approval.expand")}
        </Button>
      )}
    </>
  );
}
