/*
 * Shows the user's saved asks as a row of chips, each with a context menu. A press on a chip, or
 * the menu's first item, sends the ask's text to the chat and navigates there. The other items
 * report a dialog kind to OwnAsks, which holds the one open dialog for the whole row. The
 * keyboard's menu keys are turned into a synthetic contextmenu event, so they open the same menu
 * as the pointer does.
 */
import { useNavigate } from "@tanstack/react-router";
import { Repeat as RepeatIcon } from "lucide-react";
import { type KeyboardEvent, useId } from "react";
import { screenPaths } from "~/client/base/paths";
import { useTranslation } from "~/client/i18n/use-translation";
import { useCircleCapability } from "~/client/shared/circle/active-circle";
import { prefillAndSend } from "~/client/shared/composer-prefill";
import { useOpening } from "~/client/shared/use-opening";
import { Button } from "~/client/ui/button";
import {
  ContextMenu,
  ContextMenuContent,
  ContextMenuItem,
  ContextMenuTrigger,
} from "~/client/ui/context-menu";
import { singlePress } from "~/client/ui/stray-presses";
import { Tooltip, TooltipContent, TooltipTrigger } from "~/client/ui/tooltip";
import { type SavedAsk, useAsks } from "./asks-api";
import { AskRemoveDialog, AskRenameDialog } from "./dialogs/ask-dialogs";
import { AskRepeatDialog } from "./dialogs/ask-repeat-dialog";
import { askChipText, askRepeatDescription } from "./dialogs/ask-texts";

/**
 * Keys are the kinds that a chip's menu may ask for. Each component here must accept ask and
 * onClose, as OwnAsks renders them all through one element.
 */
const dialogs = { repeat: AskRepeatDialog, rename: AskRenameDialog, remove: AskRemoveDialog };
type DialogKind = keyof typeof dialogs;

/** What the user asks time and again, one press away. In a circle there is none of it. */
export function SavedAsksBar() {
  // The query lives in OwnAsks and not here, so without the capability useAsks is not called at
  // all.
  return useCircleCapability("chat.ownAccount") ? <OwnAsks /> : null;
}

function OwnAsks() {
  const { t } = useTranslation("chat");
  // Until there is data the list counts as empty and no group is drawn.
  const { data: asks = [] } = useAsks();
  const [dialog, openDialog, closeDialog] = useOpening<{ kind: DialogKind; ask: SavedAsk }>();
  // The capital letter makes JSX treat the value as a component. It is rendered outside the length
  // check below, so a dialog stays mounted even if the list becomes empty while it is open. Its
  // key gives a new opening a fresh component state.
  const Dialog = dialog && dialogs[dialog.subject.kind];
  return (
    <>
      {asks.length > 0 && (
        // biome-ignore lint/a11y/useSemanticElements: a fieldset names itself by a legend; these are buttons.
        <div
          role="group"
          aria-label={t("asks.groupLabel")}
          className="-mx-1 flex gap-2 overflow-x-auto px-1 pt-1 pb-3 [scrollbar-width:none]"
        >
          {asks.map((ask) => (
            <SavedAskChip key={ask.id} ask={ask} onOpen={(kind) => openDialog({ kind, ask })} />
          ))}
        </div>
      )}
      {Dialog && <Dialog key={dialog.key} ask={dialog.subject.ask} onClose={closeDialog} />}
    </>
  );
}

function SavedAskChip({ ask, onOpen }: { ask: SavedAsk; onOpen: (kind: DialogKind) => void }) {
  const { t } = useTranslation("chat");
  // Names the menu after its chip, through aria-labelledby.
  const id = useId();
  // Points at the hidden repeat text, and is set on the button only when that text is rendered.
  const descriptionId = useId();
  const navigate = useNavigate();
  // The text is handed over before the navigation starts. The timestamp makes the search differ
  // from press to press, so a press made on the chat screen itself still counts as a navigation.
  function askNow() {
    prefillAndSend(ask.text);
    void navigate({ to: screenPaths.chat, search: { draft: Date.now() } });
  }
  return (
    <ContextMenu>
      <Tooltip>
        <ContextMenuTrigger asChild>
          <TooltipTrigger asChild>
            <Button
              id={id}
              variant="outline"
              aria-label={ask.label}
              aria-describedby={ask.repeat ? descriptionId : undefined}
              onClick={singlePress(askNow)}
              onKeyDown={openMenuAtCorner}
              className="h-8 rounded-full px-3 font-normal text-subtitle [&_svg]:text-muted"
            >
              {ask.repeat && <RepeatIcon aria-hidden className="size-3.5" />}
              <bdi>{askChipText(ask.label)}</bdi>
            </Button>
          </TooltipTrigger>
        </ContextMenuTrigger>
        <TooltipContent>
          <bdi>{ask.label}</bdi>
        </TooltipContent>
      </Tooltip>
      {ask.repeat && (
        <span id={descriptionId} hidden>
          {askRepeatDescription(ask.repeat, t)}
        </span>
      )}
      <ContextMenuContent aria-labelledby={id}>
        <ContextMenuItem onSelect={askNow}>{t("asks.menu.askNow")}</ContextMenuItem>
        <ContextMenuItem onSelect={() => onOpen("repeat")}>{t("asks.menu.repeat")}</ContextMenuItem>
        <ContextMenuItem onSelect={() => onOpen("rename")}>{t("asks.menu.rename")}</ContextMenuItem>
        <ContextMenuItem variant="destructive" onSelect={() => onOpen("remove")}>
          {t("asks.menu.remove")}
        </ContextMenuItem>
      </ContextMenuContent>
    </ContextMenu>
  );
}

/** Browsers open a menu that the keyboard asks for somewhere in the element, and some open none at all. */
function openMenuAtCorner(event: KeyboardEvent<HTMLElement>): void {
  // The menu key and Shift+F10 pass; other keys keep their usual effect on the button.
  if (event.key !== "ContextMenu" && !(event.key === "F10" && event.shiftKey)) return;
  // Asks the browser not to open a menu of its own for this key, beside the one dispatched below.
  event.preventDefault();
  const { currentTarget } = event;
  const { left, right, bottom } = currentTarget.getBoundingClientRect();
  // The menu belongs at the corner where the text begins. For a chip from x = 100 to x = 220 that
  // is 100 in a left-to-right page and 220 in a mirrored one.
  const isMirrored = getComputedStyle(currentTarget).direction === "rtl";
  const place = { clientX: isMirrored ? right : left, clientY: bottom };
  // It must bubble, because React listens at the root and the trigger's handler would not hear it
  // otherwise. It must be cancelable for a handler's preventDefault to take effect.
  currentTarget.dispatchEvent(new MouseEvent("contextmenu", { bubbles: true, cancelable: true, ...place }));
}
