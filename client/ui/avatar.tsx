/*
 * Shows a round picture of somebody, with letters to fall back on. The root writes its size to
 * `data-size` and names the group `avatar`; the fallback reads both through group selectors, so it
 * has to stand inside the root for its letters to shrink. The two functions at the end work out
 * letters from a name and are independent of the components.
 */
import { Avatar as AvatarPrimitive } from "radix-ui";
import type { ComponentProps } from "react";
import { mergeClasses } from "./classes";

interface AvatarProps extends ComponentProps<typeof AvatarPrimitive.Root> {
  size?: "default" | "sm" | "lg";
}

/**
 * The edge is an `::after` laid over the picture, so it takes no room from it.
 */
export function Avatar({ size = "default", className, ...props }: AvatarProps) {
  return (
    <AvatarPrimitive.Root
      data-slot="avatar"
      data-size={size}
      className={mergeClasses(
        "group/avatar relative flex size-8 shrink-0 select-none overflow-hidden rounded-full data-[size=lg]:size-10 data-[size=sm]:size-6",
        "after:absolute after:inset-0 after:rounded-full after:border after:border-border-default",
        className,
      )}
      {...props}
    />
  );
}

export function AvatarImage({ className, ...props }: ComponentProps<typeof AvatarPrimitive.Image>) {
  return (
    <AvatarPrimitive.Image
      data-slot="avatar-image"
      className={mergeClasses("aspect-square size-full object-cover", className)}
      {...props}
    />
  );
}

/**
 * With `lg` the circle grows from 8 to 10 units, yet the letters keep their default size.
 */
export function AvatarFallback({ className, ...props }: ComponentProps<typeof AvatarPrimitive.Fallback>) {
  return (
    <AvatarPrimitive.Fallback
      data-slot="avatar-fallback"
      className={mergeClasses(
        "flex size-full items-center justify-center bg-secondary font-medium text-avatar-initials text-muted",
        "group-data-[size=sm]/avatar:text-2xs",
        className,
      )}
      {...props}
    />
  );
}

/** The letters that stand for somebody without a picture. */
export const nameInitials = (name: string): string =>
  name
    .trim()
    .split(/\s+/)
    .slice(0, 2)
    .map(([initial = ""]) => initial)
    .join("")
    .toLocaleUpperCase();

/** One letter, where the name stands beside it. */
export const firstLetter = (name: string): string => ([...name.trim()][0] ?? "?").toLocaleUpperCase();
