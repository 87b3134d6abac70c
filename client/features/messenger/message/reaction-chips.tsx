/*
 * Draws the reactions to a message as a row of chips with emoji and count. With a handler they are
 * toggle buttons, without one they are labelled images. Nothing is counted here: a click only
 * reports the choice, and new numbers come in through the props.
 */
import { formatNumber } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import type { MessageReaction } from "~/client/shared/chats/chats-api";
import { focusRingClass, mergeClasses } from "~/client/ui/classes";

interface ReactionChipsProps {
  /**
   * Each emoji may stand here only once, as it is the React key of its chip.
   */
  reactions: readonly MessageReaction[];
  /** Chooses an emoji, or takes one's own back by an empty one. Without it, the chips only tell. */
  onReact: ((emoji: string) => void) | undefined;
}

export function ReactionChips({ reactions, onReact }: ReactionChipsProps) {
  const { t } = useTranslation("messenger");
  return (
    // biome-ignore lint/a11y/useSemanticElements: a fieldset names itself by a legend.
    <div role="group" aria-label={t("chat.reactions")} className="flex flex-wrap gap-1">
      {reactions.map(({ emoji, count, mine = false }) => {
        // Names emoji and count together, since an `aria-label` replaces what the chip contains
        // for a screen reader.
        const label = t("actions.reactionChip", { emoji, count });
        const look = mergeClasses(
          "flex h-6 items-center gap-1.5 rounded-full px-2 font-medium text-xs tabular-nums",
          mine
            ? "bg-surface-active text-foreground ring-1 ring-border-strong"
            : "bg-surface-hover text-muted",
        );
        const content = (
          <>
            <span className="text-sm leading-none">{emoji}</span>
            {formatNumber(count)}
          </>
        );
        // With 👍 as the user's own, a click on 👍 reports an empty string and a click on 🔥 reports
        // 🔥.
        return onReact ? (
          <button
            key={emoji}
            type="button"
            aria-label={label}
            aria-pressed={mine}
            className={mergeClasses(focusRingClass, look, "hover:bg-surface-active")}
            onClick={() => onReact(mine ? "" : emoji)}
          >
            {content}
          </button>
        ) : (
          <span key={emoji} role="img" aria-label={label} className={look}>
            {content}
          </span>
        );
      })}
    </div>
  );
}
