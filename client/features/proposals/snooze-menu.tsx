/*
 * Offers a set of preset delays in a dropdown, plus an entry for a time of one's own. A preset
 * goes straight to `onPreset`. The last entry only sets `isPicking`, which mounts a dialog that
 * reports an instant through `onPick`. Nothing is saved here: both callbacks belong to the parent.
 */
import { Clock3 } from "lucide-react";
import { type ReactNode, useState } from "react";
import { useTranslation } from "~/client/i18n/use-translation";
import { lazyLayer } from "~/client/shared/lazy-layer";
import { Button } from "~/client/ui/button";
import {
  DropdownMenu,
  DropdownMenuContent,
  DropdownMenuItem,
  DropdownMenuSeparator,
  DropdownMenuTrigger,
} from "~/client/ui/dropdown-menu";
import { CardControl } from "./card-frame";
import { SNOOZE_PRESETS, type SnoozePreset } from "./proposals-api";

/**
 * Loaded by a dynamic import, so the dialog's code stays out of the menu's own bundle.
 */
const CustomSnoozeDialog = lazyLayer(
  ["feed"],
  async () => (await import("./card/custom-snooze-dialog")).CustomSnoozeDialog,
);

interface SnoozeMenuProps {
  disabled: boolean;
  presets?: readonly SnoozePreset[];
  onPreset: (preset: SnoozePreset) => void;
  /** Takes a time of the user's own, as an instant. */
  onPick: (instant: string) => void;
  /** Makes the trigger a button with a text. */
  triggerLabel?: ReactNode;
  /**
   * Reaches the labelled button only; without a `triggerLabel` the icon control is drawn and this
   * is ignored.
   */
  triggerDescribedBy?: string;
}

/** Puts something off until later. */
export function SnoozeMenu({
  disabled,
  presets = SNOOZE_PRESETS,
  onPreset,
  onPick,
  triggerLabel,
  triggerDescribedBy,
}: SnoozeMenuProps) {
  const { t } = useTranslation("feed");
  // Kept outside the dropdown's content, as the menu closes on selection and would take a dialog
  // nested in it along.
  const [isPicking, setPicking] = useState(false);
  const close = () => setPicking(false);
  return (
    <>
      <DropdownMenu>
        <DropdownMenuTrigger asChild disabled={disabled}>
          {triggerLabel ? (
            <Button variant="secondary" size="sm" aria-describedby={triggerDescribedBy}>
              {triggerLabel}
            </Button>
          ) : (
            <CardControl icon={Clock3} label={t("proactivity.proposals.later")} />
          )}
        </DropdownMenuTrigger>
        <DropdownMenuContent align="end">
          {presets.map((preset) => (
            <DropdownMenuItem key={preset} onSelect={() => onPreset(preset)}>
              {t(`proactivity.proposals.snooze.${preset}`)}
            </DropdownMenuItem>
          ))}
          <DropdownMenuSeparator />
          <DropdownMenuItem onSelect={() => setPicking(true)}>
            {t("proactivity.proposals.snooze.custom")}
          </DropdownMenuItem>
        </DropdownMenuContent>
      </DropdownMenu>
      {isPicking && <CustomSnoozeDialog onClose={close} onPick={onPick} />}
    </>
  );
}
