/*
 * Shows a note that has been decided on: its lesson, its status with the time of the decision, and
 * buttons for the other decisions. Each button sends its decision through the same mutation, and
 * once that has settled the caller's afterDecide is told of the error, if there was one. The
 * buttons that teach a lesson depend on there being words to teach; the way back to pending is
 * offered in either case.
 */
import { GraduationCap, Undo2 } from "lucide-react";
import { useTranslation } from "~/client/i18n/use-translation";
import { Badge } from "~/client/ui/badge";
import { Button } from "~/client/ui/button";
import { singlePress } from "~/client/ui/stray-presses";
import { type CardFeedbackStatus, LESSON_SCOPES } from "../card-feedback-search";
import { scopeIcons } from "./scope-icons";
import { useMomentText } from "./use-moment-text";
import { type FeedbackPanelProps, useNoteDecision } from "./use-note-actions";

const teachTexts = {
  everyone: "cardFeedback.decided.teachEveryone",
  person: "cardFeedback.decided.teachPerson",
} as const;

/** What became of a note, and what else could become of it. */
export function DecidedFeedbackPanel({ note, afterDecide }: FeedbackPanelProps) {
  const { t } = useTranslation("admin");
  const momentText = useMomentText();
  const { mutate, isPending } = useNoteDecision();
  const { id, status, decided_at } = note;
  // Comes after the hooks, which React needs to run in the same order on every render. Below this
  // line the type of `status` no longer includes "pending", so it can pick an icon and a text.
  if (status === "pending") return null;
  // The text of the lesson goes before the draft, which counts only if there is no lesson text at
  // all, not if that is empty. If nothing is left after trimming, both the quoted paragraph and
  // the teaching buttons are dropped.
  const words = (note.lesson?.text ?? note.draft_lesson)?.trim();
  // Returns a handler and sends nothing by itself, which is why it can be called while rendering.
  // Denying and going back to pending pass no lesson.
  const decide = (decision: CardFeedbackStatus, lesson?: string) =>
    singlePress(() => mutate({ id, decision, lesson }, { onSettled: (_, error) => afterDecide(error) }));
  const StatusIcon = scopeIcons[status];
  const { denied: DeniedIcon } = scopeIcons;
  return (
    <>
      {words && (
        <p className="mb-4 flex gap-3 rounded-lg bg-surface-inset px-3 py-2.5 text-sm ring-1 ring-border-subtle">
          <GraduationCap aria-hidden className="mt-0.5 size-4 shrink-0 text-faint" strokeWidth={1.75} />
          <bdi className="min-w-0 wrap-anywhere">{words}</bdi>
        </p>
      )}
      <div className="flex flex-wrap items-center gap-x-2 gap-y-3">
        <p className="flex items-center gap-2 text-faint text-subtitle">
          <Badge variant="secondary">
            <StatusIcon aria-hidden />
            {t(`cardFeedback.decided.status.${status}`)}
          </Badge>
          {decided_at && t("cardFeedback.after", { text: momentText(decided_at) })}
        </p>
        <div className="ms-auto flex flex-wrap gap-2">
          {words &&
            LESSON_SCOPES.filter((scope) => scope !== status).map((scope) => {
              // The scope that already applies is filtered out: a note taught to "everyone" isn't
              // offered that again, while a denied one is offered every scope.
              const Icon = scopeIcons[scope];
              return (
                <Button
                  key={scope}
                  size="sm"
                  variant="outline"
                  className="h-auto min-h-8.5 max-w-full whitespace-normal py-1.5 text-start"
                  aria-disabled={isPending}
                  onClick={decide(scope, words)}
                >
                  <Icon aria-hidden />
                  {t(teachTexts[scope])}
                </Button>
              );
            })}
          {status !== "denied" && (
            <Button size="sm" variant="outline" aria-disabled={isPending} onClick={decide("denied")}>
              <DeniedIcon aria-hidden />
              {t("cardFeedback.decided.revokeDeny")}
            </Button>
          )}
          <Button size="sm" variant="ghost" aria-disabled={isPending} onClick={decide("pending")}>
            <Undo2 aria-hidden />
            {t("cardFeedback.decided.pending")}
          </Button>
        </div>
      </div>
    </>
  );
}
