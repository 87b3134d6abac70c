/*
 * Draws the first letter of a name as an avatar, with a small badge when the note came through
 * somebody else.
 */
import { UsersRound } from "lucide-react";
import { useTranslation } from "~/client/i18n/use-translation";
import { Avatar, AvatarFallback, firstLetter } from "~/client/ui/avatar";

interface NoteAuthorAvatarProps {
  name: string;
  /** The member of the circle through whom the note came. */
  via?: string | null | undefined;
}

export function NoteAuthorAvatar({ name, via }: NoteAuthorAvatarProps) {
  const { t } = useTranslation("admin");
  // The letter is hidden from screen readers, so whoever uses this has to give the name as text
  // nearby. The badge carries its own label, and a null, undefined or empty via leaves it out.
  return (
    <span className="relative flex shrink-0">
      <Avatar aria-hidden>
        <AvatarFallback>{firstLetter(name)}</AvatarFallback>
      </Avatar>
      {via && (
        <span
          role="img"
          aria-label={t("cardFeedback.via", { name: via })}
          title={t("cardFeedback.via", { name: via })}
          className="absolute -end-1.5 -bottom-1 flex size-4.5 items-center justify-center rounded-full bg-surface-elevated ring-2 ring-surface-raised"
        >
          <UsersRound aria-hidden className="size-3" strokeWidth={1.75} />
        </span>
      )}
    </span>
  );
}
