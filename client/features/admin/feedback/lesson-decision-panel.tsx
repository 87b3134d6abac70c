/*
 * Lays out the form for a waiting note: the lesson text with its draft button and counter, the
 * choice of scope, and the two decisions. State and requests live in useLessonDecision; the panel
 * shows what that returns and hands changes back. An action that can't be taken now arrives as
 * undefined, and this alone tells the buttons that they are disabled. The shortcut keys are
 * listened for in that hook too, so a key and a click lead to the same functions.
 */
import { Ban, Check, GraduationCap } from "lucide-react";
import { useTranslation } from "~/client/i18n/use-translation";
import { Button } from "~/client/ui/button";
import { mergeClasses } from "~/client/ui/classes";
import { InputGroup, InputGroupAddon, InputGroupInput } from "~/client/ui/input-group";
import { Kbd } from "~/client/ui/kbd";
import { NavPill, SegmentedGroup } from "~/client/ui/nav-pill";
import { singlePress } from "~/client/ui/stray-presses";
import { LESSON_SCOPES } from "../card-feedback-search";
import { LESSON_MAX } from "../endpoints/card-feedback";
import { LESSON_DECISION_SHORTCUTS } from "./decision-shortcuts";
import { HintedButton } from "./hinted-button";
import { scopeIcons } from "./scope-icons";
import { useLessonDecision } from "./use-lesson-decision";
import type { FeedbackPanelProps } from "./use-note-actions";

/**
 * Taken only for the key caps and the aria-keyshortcuts values shown on the buttons; changing the
 * markup here doesn't change which key acts.
 */
const { approve, deny } = LESSON_DECISION_SHORTCUTS;

/** Turns a note that waits into a lesson, or into nothing. */
export function LessonDecisionPanel(props: FeedbackPanelProps) {
  const { t } = useTranslation("admin");
  // Needs a fresh mount for each note, since the hook takes its first state from the note and
  // doesn't reset it when the prop changes.
  const lesson = useLessonDecision(props);
  const { text, isDrafting } = lesson;
  // The buttons use aria-disabled and not disabled, so they keep the focus while a draft or a
  // decision is under way. Their onClick is undefined then, which is what stops a press. The
  // counter shows the untrimmed length, though approving sends the trimmed text: two spaces around
  // "Hi" count as 4, and 2 characters are sent. It changes colour at LESSON_MAX itself, when the
  // field takes no more typing.
  return (
    <>
      <InputGroup className="h-10">
        <InputGroupAddon className="ps-1">
          <HintedButton
            icon={GraduationCap}
            label={t(text ? "cardFeedback.decision.redraft" : "cardFeedback.decision.draft")}
            busy={isDrafting}
            aria-disabled={!lesson.redraft}
            onClick={lesson.redraft}
          />
        </InputGroupAddon>
        <InputGroupInput
          dir="auto"
          aria-label={t("cardFeedback.decision.lesson")}
          aria-busy={isDrafting}
          placeholder={t(`cardFeedback.decision.${isDrafting ? "drafting" : "lessonPlaceholder"}`)}
          maxLength={LESSON_MAX}
          value={text}
          onChange={({ target }) => lesson.setText(target.value)}
          className="px-2 text-sm"
        />
        <InputGroupAddon
          align="inline-end"
          className={mergeClasses(
            "text-xs tabular-nums",
            text.length >= LESSON_MAX && "text-feed-status-awaiting-text",
          )}
        >
          {t("cardFeedback.decision.counter", { length: text.length, max: LESSON_MAX })}
        </InputGroupAddon>
      </InputGroup>
      <div className="mt-4 flex flex-wrap items-center gap-2">
        <SegmentedGroup label={t("cardFeedback.decision.scope")}>
          {LESSON_SCOPES.map((scope) => {
            // The capital letter matters: JSX would take a lower-case name for an HTML element.
            const Icon = scopeIcons[scope];
            // Choosing a scope sends nothing. It only sets what approving will pass on as the
            // decision.
            return (
              <NavPill key={scope} active={scope === lesson.scope} onClick={() => lesson.setScope(scope)}>
                <Icon aria-hidden />
                {t(`cardFeedback.decision.${scope}`)}
              </NavPill>
            );
          })}
        </SegmentedGroup>
        <div className="ms-auto flex gap-2">
          <Button
            size="sm"
            busy={lesson.isDeciding}
            aria-disabled={!lesson.approve}
            aria-keyshortcuts={approve.ariaKey}
            onClick={lesson.approve && singlePress(lesson.approve)}
          >
            <Check aria-hidden />
            {t("cardFeedback.decision.approve")}
            <Kbd aria-hidden className="pointer-coarse:hidden">
              {approve.cap}
            </Kbd>
          </Button>
          <Button
            size="sm"
            variant="outline"
            aria-disabled={!lesson.deny}
            aria-keyshortcuts={deny.ariaKey}
            onClick={lesson.deny && singlePress(lesson.deny)}
          >
            <Ban aria-hidden />
            {t("cardFeedback.decision.deny")}
            <Kbd aria-hidden className="pointer-coarse:hidden">
              {deny.cap}
            </Kbd>
          </Button>
        </div>
      </div>
    </>
  );
}
