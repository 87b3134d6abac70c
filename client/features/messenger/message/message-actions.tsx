/*
 * Draws a row of icon buttons, one for each deed that the caller hands over. Replying, forwarding
 * and editing call straight back. Reacting opens a popover with a few emoji first, and deleting
 * asks in a dialog first; both keep their own open state and close themselves before they call
 * back.
 */
import { Forward, Pencil, Reply, SmilePlus, Trash2 } from "lucide-react";
import { useState } from "react";
import { useTranslation } from "~/client/i18n/use-translation";
import { focusRingClass, mergeClasses } from "~/client/ui/classes";
import { ConfirmDialog } from "~/client/ui/confirm-dialog";
import { IconButton } from "~/client/ui/icon-button";
import { Popover, PopoverContent, PopoverTrigger } from "~/client/ui/popover";
import { MESSENGER_QUICK_REACTIONS } from "./reactions";

/** What one may do with a message. What is left out isn't offered. */
export interface MessageDeeds {
  reply?: () => void;
  forward?: () => void;
  /** Chooses an emoji, or takes one's own back by an empty one. */
  react?: (emoji: string) => void;
  edit?: () => void;
  remove?: () => void;
}

/**
 * Spread into all five buttons, so that they look alike. `as const` keeps the values literal
 * types, where they would otherwise widen to `string`.
 */
const look = { variant: "ghost", size: "icon-sm", className: "text-faint" } as const;

interface MessageActionsProps {
  deeds: MessageDeeds;
  /** The beginning of the message, by which one knows it. */
  excerpt: string;
}

/** Small buttons beside a message. */
export function MessageActions({
  deeds: { reply, forward, react, edit, remove },
  excerpt,
}: MessageActionsProps) {
  const { t } = useTranslation("messenger");
  return (
    <>
      {reply && <IconButton {...look} icon={Reply} label={t("actions.reply")} onClick={reply} />}
      {forward && <IconButton {...look} icon={Forward} label={t("actions.forward")} onClick={forward} />}
      {react && <ReactButton onReact={react} />}
      {edit && <IconButton {...look} icon={Pencil} label={t("actions.edit")} onClick={edit} />}
      {remove && <DeleteButton excerpt={excerpt} onDelete={remove} />}
    </>
  );
}

/**
 * Offers only the fixed quick reactions and never passes an empty emoji, so one can choose or
 * change a reaction here but not take it back. That is done by one's own chip in `ReactionChips`.
 */
function ReactButton({ onReact }: { onReact: (emoji: string) => void }) {
  const { t } = useTranslation("messenger");
  const [isOpen, setOpen] = useState(false);
  return (
    <Popover open={isOpen} onOpenChange={setOpen}>
      <PopoverTrigger asChild>
        <IconButton {...look} icon={SmilePlus} label={t("actions.react")} />
      </PopoverTrigger>
      <PopoverContent aria-label={t("actions.react")} className="w-auto flex-row gap-0.5 rounded-full p-1">
        {MESSENGER_QUICK_REACTIONS.map((emoji) => (
          <button
            key={emoji}
            type="button"
            aria-label={t("actions.reactWith", { emoji })}
            className={mergeClasses(
              focusRingClass,
              "flex size-9 items-center justify-center rounded-full text-xl leading-none hover:bg-surface-hover active:bg-surface-active",
            )}
            onClick={() => {
              // The popover is controlled and these are plain buttons, so without this line it
              // would stay open after a choice.
              setOpen(false);
              onReact(emoji);
            }}
          >
            {emoji}
          </button>
        ))}
      </PopoverContent>
    </Popover>
  );
}

/**
 * The first click only opens the dialog; `onDelete` runs from its confirming button alone. The
 * excerpt stands in a `bdi`, so its direction doesn't disturb the text around it.
 */
function DeleteButton({ excerpt, onDelete }: { excerpt: string; onDelete: () => void }) {
  const { t } = useTranslation("messenger");
  const [isAsking, setAsking] = useState(false);
  return (
    <>
      <IconButton {...look} icon={Trash2} label={t("actions.delete")} onClick={() => setAsking(true)} />
      <ConfirmDialog
        open={isAsking}
        onClose={() => setAsking(false)}
        title={t("actions.confirmDelete")}
        cancelLabel={t("actions.cancel")}
        confirmLabel={t("actions.delete")}
        busy={false}
        onConfirm={() => {
          // Closes at once and doesn't wait for the deletion, which is why `busy` is fixed to
          // false. The outcome has to be shown by whoever passes `onDelete`.
          setAsking(false);
          onDelete();
        }}
      >
        <bdi className="line-clamp-3">{excerpt}</bdi>
      </ConfirmDialog>
    </>
  );
}
