/*
 * Shows, beside a note, a button with the number of lessons that exist for the same card kind and
 * account, and lists them in a popover. The link at its end stays on the same route and keeps the
 * rest of the search, but switches to the lessons view with this kind chosen.
 */
import { Link } from "@tanstack/react-router";
import { BookOpen, ChevronRight } from "lucide-react";
import { useTranslation } from "~/client/i18n/use-translation";
import { Button } from "~/client/ui/button";
import { rtlMirrorClass } from "~/client/ui/classes";
import { Popover, PopoverContent, PopoverTrigger } from "~/client/ui/popover";
import { type FeedbackItem, useCardLessonsQuery } from "../endpoints/card-feedback";
import { scopeIcons } from "./scope-icons";

/** What ORVIK has learnt already for such cards of this account. */
export function LessonsInPlace({ note }: { note: FeedbackItem }) {
  const { t } = useTranslation("admin");
  const { kind } = note.card;
  // The empty default stands for loading and for a failed request alike, so in both cases the
  // button is just absent and the note can still be worked on.
  const { data: lessons = [] } = useCardLessonsQuery({ kind, account_id: note.account.id });
  // Has to stay below the hooks, which React needs to run in the same order on every render.
  if (lessons.length === 0) return null;
  return (
    <Popover>
      <PopoverTrigger asChild>
        <Button size="sm" variant="ghost" className="-me-2 ms-auto text-muted">
          <BookOpen aria-hidden />
          {t("cardFeedback.inPlace.count", { count: lessons.length })}
          <ChevronRight aria-hidden className={`text-faint ${rtlMirrorClass}`} />
        </Button>
      </PopoverTrigger>
      <PopoverContent align="end" aria-label={t("cardFeedback.inPlace.label")} className="w-96 gap-3">
        <ul aria-label={t("cardFeedback.inPlace.label")} className="flex flex-col gap-2.5 text-subtitle">
          {lessons.map(({ id, scope, text }) => {
            // The icon is hidden from screen readers, so the same scope follows as sr-only text; a
            // new scope needs both an icon and that translation.
            const ScopeIcon = scopeIcons[scope];
            return (
              <li key={id} className="flex gap-2.5">
                <ScopeIcon aria-hidden className="mt-0.5 size-4 shrink-0 text-faint" strokeWidth={1.75} />
                <span className="sr-only">{t(`cardFeedback.lessons.scopes.${scope}`)}</span>
                <bdi className="min-w-0 wrap-anywhere">{text}</bdi>
              </li>
            );
          })}
        </ul>
        <Button asChild size="sm" variant="link" className="h-auto self-start p-0">
          <Link to="." search={(now) => ({ ...now, view: "lessons", kind })}>
            {t("cardFeedback.inPlace.all")}
          </Link>
        </Button>
      </PopoverContent>
    </Popover>
  );
}
