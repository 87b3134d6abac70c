/*
 * Shows everything in the kit that opens above the page: menus, a popover, a tooltip, toasts,
 * dialogs, sheets and a command palette. One state value names the layer that is open, and the
 * buttons, the address and the closing callbacks all work through it, so no two of the named
 * layers are open together. The menus, the popover and the tooltip keep their own open state, and
 * three of them can be asked for in the address. The refused deletion holds a state of its own,
 * which moves from asking to busy to refused.
 */
import { Archive, Pencil, Trash2 } from "lucide-react";
import { useState } from "react";
import { toast } from "~/client/base/toast";
import {
  AlertDialog,
  AlertDialogAction,
  AlertDialogCancel,
  AlertDialogContent,
  AlertDialogDescription,
  AlertDialogFooter,
  AlertDialogHeader,
  AlertDialogMedia,
  AlertDialogTitle,
} from "~/client/ui/alert-dialog";
import { Button } from "~/client/ui/button";
import {
  Command,
  CommandDialog,
  CommandEmpty,
  CommandGroup,
  CommandInput,
  CommandItem,
  CommandList,
  CommandShortcut,
} from "~/client/ui/command";
import { ConfirmDialog } from "~/client/ui/confirm-dialog";
import {
  ContextMenu,
  ContextMenuContent,
  ContextMenuItem,
  ContextMenuTrigger,
} from "~/client/ui/context-menu";
import {
  Dialog,
  DialogClose,
  DialogContent,
  DialogDescription,
  DialogFooter,
  DialogHeader,
  DialogTitle,
  DialogTrigger,
} from "~/client/ui/dialog";
import {
  DropdownMenu,
  DropdownMenuContent,
  DropdownMenuItem,
  DropdownMenuItemHelp,
  DropdownMenuLabel,
  DropdownMenuRadioGroup,
  DropdownMenuRadioItem,
  DropdownMenuSeparator,
  DropdownMenuTrigger,
} from "~/client/ui/dropdown-menu";
import { TextInput } from "~/client/ui/input";
import { Kbd } from "~/client/ui/kbd";
import { LabelledTextField } from "~/client/ui/labelled-text-field";
import {
  Popover,
  PopoverContent,
  PopoverDescription,
  PopoverHeader,
  PopoverTitle,
  PopoverTrigger,
} from "~/client/ui/popover";
import { SettingsField, settingsInputClass } from "~/client/ui/settings-layout";
import {
  Sheet,
  SheetContent,
  SheetDescription,
  SheetFooter,
  SheetHeader,
  SheetTitle,
} from "~/client/ui/sheet";
import { SidePanelContent } from "~/client/ui/side-panel";
import { Tooltip, TooltipContent, TooltipTrigger } from "~/client/ui/tooltip";
import { WindowControls } from "~/client/ui/window-controls";
import type { SampleTexts } from "./sample-texts";
import { Row, Section } from "./section";

/**
 * Each name is at once a button's label, a value of the open state and a word the address may
 * carry. A new name needs a layer below that compares itself with it, or its button opens nothing.
 */
const layers = ["dialog", "long-dialog", "confirm", "refused", "sheet", "bottom-sheet", "command"] as const;
/**
 * These are also the names of the methods called on toast, so "info" leads to toast.info. The
 * const assertion keeps them as exact names, without which that lookup would not type-check.
 */
const notices = ["success", "info", "warning", "error"] as const;
/**
 * Derived from the list, so that the names are written in one place only.
 */
type Layer = (typeof layers)[number];

/** The address may ask for a layer to stand open, as in `/kit.html?open=dialog`. */
const openAtStart = new URLSearchParams(location.search).get("open");

/**
 * Needs texts for every layer, because the contents are described here whether or not they are
 * open. The names "menu", "popover" and "tooltip" are not among the layers; each is compared with
 * the address at its own element.
 */
export function FloatingSection({ texts }: { texts: SampleTexts }) {
  // Looking the name up in the list turns a free string into a Layer. With "?open=sheet" the sheet
  // is open from the first render. With "?open=menu" nothing is found, so this is null and only
  // the dropdown menu opens. The address is read once, and later presses do not change it.
  const [open, setOpen] = useState<Layer | null>(layers.find((layer) => layer === openAtStart) ?? null);
  // Holds the choice of the radio menu, which is controlled: without the setter the mark would not
  // move.
  const [frequency, setFrequency] = useState("daily");
  // Handed to the layers as their onOpenChange, which reports whether the layer is to be open.
  // Only false matters here, as opening goes through the buttons or the address.
  const close = (stays: boolean) => {
    // Null fits whichever layer reported, since no more than one of them can be the open one.
    if (!stays) setOpen(null);
  };
  // Two sheets come from one map: the side "right" answers to "sheet" and "bottom" to
  // "bottom-sheet". The long dialog has fourteen numbered fields, whose labels are also their
  // keys, so the number keeps them apart. The side panel within its footer is a dialog with a
  // trigger of its own; it leaves the shared state untouched, so the long dialog remains open
  // beneath it. In the command list the second city is marked as checked and the third is
  // disabled.
  return (
    <Section id="floating" title={texts.floating}>
      <Row>
        {layers.map((layer) => (
          <Button key={layer} variant="outline" size="sm" onClick={() => setOpen(layer)}>
            {layer}
          </Button>
        ))}
      </Row>
      <Row>
        <DropdownMenu defaultOpen={openAtStart === "menu"}>
          <DropdownMenuTrigger asChild>
            <Button variant="outline" size="sm">
              menu
            </Button>
          </DropdownMenuTrigger>
          <DropdownMenuContent className="w-56">
            <DropdownMenuLabel>{texts.settingTitle}</DropdownMenuLabel>
            <DropdownMenuItem>
              <Pencil aria-hidden /> {texts.open}
            </DropdownMenuItem>
            <DropdownMenuItem disabled>
              <Archive aria-hidden /> {texts.quiet}
            </DropdownMenuItem>
            <DropdownMenuItem inset>{texts.more}</DropdownMenuItem>
            <DropdownMenuSeparator />
            <DropdownMenuItem variant="destructive">
              <Trash2 aria-hidden /> {texts.delete}
            </DropdownMenuItem>
          </DropdownMenuContent>
        </DropdownMenu>
        <DropdownMenu>
          <DropdownMenuTrigger asChild>
            <Button variant="outline" size="sm">
              choice
            </Button>
          </DropdownMenuTrigger>
          <DropdownMenuContent className="w-64">
            <DropdownMenuRadioGroup value={frequency} onValueChange={setFrequency}>
              {(["daily", "weekly"] as const).map((choice) => (
                <DropdownMenuRadioItem key={choice} value={choice}>
                  {texts[choice]}
                  <DropdownMenuItemHelp>{texts[`${choice}Help`]}</DropdownMenuItemHelp>
                </DropdownMenuRadioItem>
              ))}
            </DropdownMenuRadioGroup>
          </DropdownMenuContent>
        </DropdownMenu>
        <Popover defaultOpen={openAtStart === "popover"}>
          <PopoverTrigger asChild>
            <Button variant="outline" size="sm">
              popover
            </Button>
          </PopoverTrigger>
          <PopoverContent aria-label={texts.settingTitle}>
            <PopoverHeader>
              <PopoverTitle>{texts.settingTitle}</PopoverTitle>
              <PopoverDescription>{texts.sentence}</PopoverDescription>
            </PopoverHeader>
          </PopoverContent>
        </Popover>
        <Tooltip defaultOpen={openAtStart === "tooltip"}>
          <TooltipTrigger asChild>
            <Button variant="outline" size="sm">
              tooltip
            </Button>
          </TooltipTrigger>
          <TooltipContent>
            {texts.search} <Kbd>K</Kbd>
          </TooltipContent>
        </Tooltip>
        <ContextMenu>
          <ContextMenuTrigger className="rounded-lg border border-border-strong border-dashed px-3 py-1.5 text-muted text-subtitle">
            context menu
          </ContextMenuTrigger>
          <ContextMenuContent>
            <ContextMenuItem>{texts.open}</ContextMenuItem>
            <ContextMenuItem variant="destructive">{texts.delete}</ContextMenuItem>
          </ContextMenuContent>
        </ContextMenu>
        <WindowControls />
      </Row>
      <Row>
        {notices.map((kind) => (
          <Button
            key={kind}
            variant="outline"
            size="sm"
            onClick={() => toast[kind](texts.noticeTitle, { description: texts.settingHelp })}
          >
            {kind}
          </Button>
        ))}
      </Row>

      <Dialog open={open === "dialog"} onOpenChange={close}>
        <DialogContent>
          <DialogHeader>
            <DialogTitle>{texts.dialogTitle}</DialogTitle>
            <DialogDescription>{texts.dialogHelp}</DialogDescription>
          </DialogHeader>
          <LabelledTextField label={texts.email} placeholder={texts.emailHint} />
          <DialogFooter>
            <DialogClose asChild>
              <Button variant="outline">{texts.cancel}</Button>
            </DialogClose>
            <Button>{texts.save}</Button>
          </DialogFooter>
        </DialogContent>
      </Dialog>
      <Dialog open={open === "long-dialog"} onOpenChange={close}>
        <DialogContent>
          <DialogHeader>
            <DialogTitle>{texts.dialogTitle}</DialogTitle>
          </DialogHeader>
          <div>
            {Array.from({ length: 14 }, (_, index) => `${texts.email} ${index + 1}`).map((label) => (
              <SettingsField key={label} label={label} description={texts.emailHelp}>
                {(control) => <TextInput {...control} className={settingsInputClass} />}
              </SettingsField>
            ))}
          </div>
          <DialogFooter>
            <Dialog>
              <DialogTrigger asChild>
                <Button variant="outline">{texts.open}</Button>
              </DialogTrigger>
              <SidePanelContent>
                <DialogHeader>
                  <DialogTitle>{texts.settingTitle}</DialogTitle>
                  <DialogDescription>{texts.settingHelp}</DialogDescription>
                </DialogHeader>
                <DialogFooter>
                  <DialogClose asChild>
                    <Button>{texts.save}</Button>
                  </DialogClose>
                </DialogFooter>
              </SidePanelContent>
            </Dialog>
            <Button>{texts.save}</Button>
          </DialogFooter>
        </DialogContent>
      </Dialog>
      <AlertDialog open={open === "confirm"} onOpenChange={close}>
        <AlertDialogContent>
          <AlertDialogHeader>
            <AlertDialogMedia>
              <Trash2 aria-hidden />
            </AlertDialogMedia>
            <AlertDialogTitle>{texts.confirmTitle}</AlertDialogTitle>
            <AlertDialogDescription>{texts.confirmHelp}</AlertDialogDescription>
          </AlertDialogHeader>
          <AlertDialogFooter>
            <AlertDialogCancel>{texts.cancel}</AlertDialogCancel>
            <AlertDialogAction variant="destructive">{texts.delete}</AlertDialogAction>
          </AlertDialogFooter>
        </AlertDialogContent>
      </AlertDialog>
      <RefusedDeletion open={open === "refused"} onClose={() => setOpen(null)} texts={texts} />
      {(["right", "bottom"] as const).map((side) => (
        <Sheet key={side} open={open === (side === "bottom" ? "bottom-sheet" : "sheet")} onOpenChange={close}>
          <SheetContent side={side}>
            <SheetHeader>
              <SheetTitle>{texts.dialogTitle}</SheetTitle>
              <SheetDescription>{texts.dialogHelp}</SheetDescription>
            </SheetHeader>
            <SheetFooter>
              <Button>{texts.save}</Button>
            </SheetFooter>
          </SheetContent>
        </Sheet>
      ))}
      <CommandDialog
        open={open === "command"}
        onOpenChange={close}
        title={texts.search}
        description={texts.settingHelp}
      >
        <Command label={texts.search}>
          <CommandInput placeholder={texts.search} aria-label={texts.search} />
          <CommandList>
            <CommandEmpty>{texts.emptyTitle}</CommandEmpty>
            <CommandGroup heading={texts.city}>
              {texts.cities.map((name, index) => (
                <CommandItem key={name} data-checked={index === 1} disabled={index === 2}>
                  {name}
                </CommandItem>
              ))}
            </CommandGroup>
            <CommandItem>
              {texts.settingTitle}
              <CommandShortcut>B</CommandShortcut>
            </CommandItem>
          </CommandList>
        </Command>
      </CommandDialog>
    </Section>
  );
}

interface RefusedDeletionProps {
  /**
   * Owned by the section: the dialog can ask to be closed but does not close itself.
   */
  open: boolean;
  /**
   * Must set the open state to something else, or the dialog stays.
   */
  onClose: () => void;
  texts: SampleTexts;
}

/** The service takes a moment, and says no. */
function RefusedDeletion({ open, onClose, texts }: RefusedDeletionProps) {
  // The three stages exclude one another, so one value is enough: "busy" and an error message can
  // never show at the same time. A press on the confirm button leads from "asking" to "busy", and
  // the timer from there to "refused".
  const [state, setState] = useState<"asking" | "busy" | "refused">("asking");
  // Confirming does not call onClose, so the dialog stays open and can show the refusal. The error
  // is null in the other two stages, which leaves no old message on view during a new attempt.
  return (
    <ConfirmDialog
      open={open}
      onClose={onClose}
      title={texts.confirmTitle}
      cancelLabel={texts.cancel}
      confirmLabel={texts.delete}
      onConfirm={() => {
        // Set at once, before the timer starts, so the dialog shows its busy state for the whole
        // wait.
        setState("busy");
        // Stands in for the service's answer: after 1500 milliseconds the stage becomes "refused",
        // whatever was confirmed. A second attempt runs the same way, through "busy" and back to
        // "refused".
        setTimeout(() => setState("refused"), 1500);
      }}
      busy={state === "busy"}
      error={state === "refused" ? texts.refusal : null}
    >
      {texts.confirmHelp}
    </ConfirmDialog>
  );
}
