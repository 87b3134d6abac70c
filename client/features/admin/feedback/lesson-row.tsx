/*
 * Draws one lesson as a list item: whom it applies to, its text, its card kind, its age and a
 * button to revoke it. The scope decides both the picture and the line below the text: a globe for
 * everyone, else the avatar and email of the account. The row changes nothing by itself and
 * reports the press through onRevoke.
 */
import { Globe, Undo2 } from "lucide-react";
import { formatAge, isolated } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import { Badge } from "~/client/ui/badge";
import { ForeignText } from "~/client/ui/foreign-text";
import type { CardLesson } from "../endpoints/card-feedback";
import { useKindName } from "../scorecard/kind-names";
import { HintedButton } from "./hinted-button";
import { NoteAuthorAvatar } from "./note-author-avatar";

interface LessonRowProps {
  lesson: CardLesson;
  /**
   * True for the row whose own request is running; the other rows stay usable.
   */
  isRevoking: boolean;
  /**
   * LessonsView opens a question on this call, so the lesson isn't revoked yet when it returns.
   */
  onRevoke: () => void;
}

export function LessonRow({ lesson, isRevoking, onRevoke }: LessonRowProps) {
  const { t } = useTranslation("admin");
  const kindName = useKindName();
  const { text, kind, scope, account, created_at } = lesson;
  // Covers a lesson without an account as well as an account without an email. The fallback text
  // also supplies the letter in the avatar.
  const email = account?.email ?? t("cardFeedback.noEmail");
  const age = formatAge(created_at);
  // The revoke button is hidden by opacity alone, so it stays in the tab order and shows on focus;
  // on coarse pointers, which can't hover, it is visible throughout. Its label holds the lesson's
  // text to tell the rows apart for screen readers, while the hint shows the short wording.
  return (
    <li className="group/lesson relative -mx-3 flex min-h-15 items-center gap-3 rounded-lg px-3 py-2 transition-colors duration-fast after:absolute after:inset-x-3 after:bottom-0 after:border-border-subtle after:border-b last:after:hidden hover:bg-surface-hover">
      {scope === "everyone" ? (
        <span
          role="img"
          aria-label={t("cardFeedback.lessons.scopes.everyone")}
          className="flex size-8 shrink-0 items-center justify-center rounded-full bg-secondary text-muted ring-1 ring-border-default ring-inset"
        >
          <Globe aria-hidden className="size-4" strokeWidth={1.75} />
        </span>
      ) : (
        <NoteAuthorAvatar name={email} />
      )}
      <div className="flex min-w-0 flex-1 flex-col gap-1">
        <ForeignText title={text} className="text-sm max-md:whitespace-normal">
          {text}
        </ForeignText>
        <p className="flex flex-wrap items-center gap-x-2 gap-y-1 text-faint text-xs">
          <Badge variant="secondary">{kindName(kind)}</Badge>
          <span className="wrap-anywhere">
            {scope === "everyone"
              ? t("cardFeedback.lessons.metaEveryone", { age })
              : t("cardFeedback.lessons.metaPerson", { email: isolated(email), age })}
          </span>
        </p>
      </div>
      <HintedButton
        icon={Undo2}
        label={t("cardFeedback.lessons.revokeLabel", { text })}
        hint={t("cardFeedback.lessons.revoke")}
        side="left"
        aria-disabled={isRevoking}
        onClick={onRevoke}
        className="text-muted opacity-0 focus-visible:opacity-100 group-hover/lesson:opacity-100 pointer-coarse:opacity-100"
      />
    </li>
  );
}
