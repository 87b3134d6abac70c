import type { LucideIcon } from "lucide-react";
import { Button, type ButtonProps } from "./button";

interface IconButtonProps extends Omit<ButtonProps, "asChild" | "children"> {
  icon: LucideIcon;
  /** What the button does, for those who don't see the icon. */
  label: string;
  /** The state of a toggle. */
  pressed?: boolean;
  iconClassName?: string;
}

export function IconButton({
  icon: Icon,
  label,
  pressed,
  iconClassName,
  size = "icon",
  ...props
}: IconButtonProps) {
  return (
    <Button size={size} {...props} aria-label={label} aria-pressed={pressed}>
      <Icon aria-hidden className={iconClassName} />
    </Button>
  );
}
