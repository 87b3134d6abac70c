import { Direction } from "radix-ui";
import type { ComponentProps } from "react";
import { logicalSide } from "~/client/ui/direction";
import { IconButton } from "~/client/ui/icon-button";
import { Tooltip, TooltipContent, TooltipTrigger } from "~/client/ui/tooltip";

interface HintedButtonProps extends ComponentProps<typeof IconButton> {
  /** Where the label says more than needs to be shown. */
  hint?: string;
  side?: "top" | "left";
}

/** A small button whose name shows under the pointer. */
export function HintedButton({ hint, side = "top", ...props }: HintedButtonProps) {
  const direction = Direction.useDirection();
  return (
    <Tooltip>
      <TooltipTrigger asChild>
        <IconButton variant="ghost" size="icon-sm" className="text-muted" {...props} />
      </TooltipTrigger>
      <TooltipContent side={logicalSide(side, direction)}>{hint ?? props.label}</TooltipContent>
    </Tooltip>
  );
}
