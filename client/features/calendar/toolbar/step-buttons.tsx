/*
 * Draws two icon buttons that report a direction, -1 for back and 1 for forward. What a step means
 * is left to onStep.
 */
import { ChevronLeft, ChevronRight } from "lucide-react";
import { mergeClasses, rtlMirrorClass } from "~/client/ui/classes";
import { IconButton } from "~/client/ui/icon-button";

interface StepButtonsProps {
  /**
   * The icons carry no text, so these two strings serve as the labels of the buttons.
   */
  previous: string;
  next: string;
  onStep: (direction: 1 | -1) => void;
  className?: string;
}

/** To the days before and after. */
export function StepButtons({ previous, next, onStep, className }: StepButtonsProps) {
  const look = { variant: "ghost", size: "icon-sm", iconClassName: rtlMirrorClass } as const;
  return (
    <div className={mergeClasses("flex shrink-0 items-center gap-0.5 text-muted", className)}>
      <IconButton {...look} icon={ChevronLeft} label={previous} onClick={() => onStep(-1)} />
      <IconButton {...look} icon={ChevronRight} label={next} onClick={() => onStep(1)} />
    </div>
  );
}
