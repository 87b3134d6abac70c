/*
 * Lists a call's arguments as rows of name and value, shortened in two ways: by the number of rows
 * and by the length of each value, each with a button for the rest. The rows come from
 * orderArguments, so what is folded away is the less telling part. Names and values are drawn
 * through RevealedText, which puts visible codes in place of hidden characters. The warning on top
 * considers all rows, also those still folded away.
 */
import { TriangleAlert } from "lucide-react";
import { useState } from "react";
import { useTranslation } from "~/client/i18n/use-translation";
import { hidesSomething, revealHidden } from "~/client/shared/pre-send/reveal-hidden";
import { Button } from "~/client/ui/button";
import { focusRingClass, mergeClasses } from "~/client/ui/classes";
import { orderArguments } from "./arguments";

const VISIBLE_ARGUMENT_ROWS = 6;
/**
 * Counts UTF-16 units, as length and slice do, so a cut can fall inside a surrogate pair. With 199
 * letters and then an emoji the slice ends in half of it; beginningOf drops that half and adds the
 * ellipsis to the 199 letters.
 */
const ARGUMENT_PREVIEW_CHARS = 200;

/** All that a call will do, the most telling first. */
export function ApprovalArguments({ args }: { args: Readonly<Record<string, unknown>> }) {
  const { t } = useTranslation("chat");
  const [showsAll, setShowsAll] = useState(false);
  const rows = orderArguments(args);
  // Zero or less when everything fits, and then there is no button. Nine rows give 3, also while
  // all are shown, because it is counted from the rows and not from what is drawn.
  const more = rows.length - VISIBLE_ARGUMENT_ROWS;
  // Counted after the ordering, which drops leading names that are null: a call with nothing but a
  // null email_to draws nothing either.
  if (rows.length === 0) return null;
  return (
    <div className="flex w-full flex-col items-start gap-2">
      {rows.flat().some(hidesSomething) && (
        <p className="flex items-center gap-2 text-danger-text text-subtitle">
          <TriangleAlert aria-hidden className="size-4 shrink-0" />
          {t("approval.hiddenCharactersWarning")}
        </p>
      )}
      <dl className="grid w-full grid-cols-[fit-content(11rem)_1fr] gap-x-4 gap-y-1.5 text-sm max-sm:grid-cols-1 max-sm:gap-y-0">
        {rows.slice(0, showsAll ? undefined : VISIBLE_ARGUMENT_ROWS).map(([name, text]) => (
          <div key={name} className="contents">
            <dt className="wrap-anywhere min-w-26 max-sm:pt-1.5 font-mono text-faint text-xs leading-5.5">
              <RevealedText text={name} />
            </dt>
            <dd className="min-w-0">
              <ArgumentValue name={name} text={text} />
            </dd>
          </div>
        ))}
      </dl>
      {more > 0 && (
        <Button variant="link" size="sm" className="h-7 px-0" onClick={() => setShowsAll(!showsAll)}>
          {showsAll ? t("approval.fewerArguments") : t("approval.moreArguments", { count: more })}
        </Button>
      )}
    </div>
  );
}

/**
 * Each value has its own switch, so opening one leaves the others folded. The whole text scrolls
 * within a box of limited height, which keeps a very long value from pushing the rest of the card
 * away.
 */
function ArgumentValue({ name, text }: { name: string; text: string }) {
  const { t } = useTranslation("chat");
  // Stands before the early return so that the hooks keep their order when a text crosses the
  // limit between two renders.
  const [isWhole, setWhole] = useState(false);
  // A paragraph is aligned as its own script is, and begins where the line does.
  const look = "block w-fit wrap-anywhere whitespace-pre-wrap";
  // Exactly 200 characters are still shown whole and without a button; cutting begins at 201.
  if (text.length <= ARGUMENT_PREVIEW_CHARS) return <RevealedText text={text} className={look} />;
  return (
    <>
      {isWhole ? (
        <section
          aria-label={t("approval.fullValue", { name })}
          // biome-ignore lint/a11y/noNoninteractiveTabindex: what scrolls has to be reached by keyboard.
          tabIndex={0}
          className={mergeClasses(focusRingClass, "max-h-64 overflow-y-auto rounded-sm")}
        >
          <RevealedText text={text} className={look} />
        </section>
      ) : (
        <RevealedText text={beginningOf(text)} className={look} />
      )}
      <Button
        variant="link"
        size="sm"
        className="h-7 px-0"
        aria-label={t(isWhole ? "approval.collapseValue" : "approval.expandValue", { name })}
        onClick={() => setWhole(!isWhole)}
      >
        {t(isWhole ? "approval.collapse" : "approval.expand")}
      </Button>
    </>
  );
}

/** Ends between characters, also where one has two halves. */
const beginningOf = (text: string): string =>
  `${text.slice(0, ARGUMENT_PREVIEW_CHARS).replace(/\p{Cs}$/u, "")}…`;

/** A text that can't pretend to be another one. */
function RevealedText({ text, className }: { text: string; className?: string }) {
  // Each run is either a plain string, drawn as it is, or an object whose code is drawn in a
  // frame. The frame is set left to right, so the code stays legible within right-to-left text,
  // and bdi keeps the direction of the text from affecting what stands around it.
  const { t } = useTranslation("chat");
  return (
    <bdi className={className}>
      {revealHidden(text).map((run, index) =>
        typeof run === "string" ? (
          run
        ) : (
          <span
            // biome-ignore lint/suspicious/noArrayIndexKey: the text is drawn as a whole.
            key={index}
            dir="ltr"
            title={t("approval.hiddenCharacter", run)}
            className="mx-0.5 inline-block rounded-xs border border-danger/60 px-1 font-mono text-2xs text-danger-text"
          >
            {run.code}
          </span>
        ),
      )}
    </bdi>
  );
}
