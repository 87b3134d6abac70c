/*
 * Shows a category by its colour: categoryColour sets a CSS variable on an element, and the
 * classes of the dot and the caption read it from there.
 */
import type { CSSProperties } from "react";
import { useTranslation } from "~/client/i18n/use-translation";
import type { MemoryCategory } from "../memory-api";

/** Gives an element the colour of a category, as `--memory`. */
export const categoryColour = (category: MemoryCategory): CSSProperties & { "--memory": string } => ({
  "--memory": `var(--color-memory-${category})`,
});

/**
 * Hidden from screen readers, as it says nothing but a colour. In forced-colours mode it keeps
 * that colour, which the browser would otherwise replace.
 */
export const CategoryDot = ({ category }: { category: MemoryCategory }) => (
  <span
    aria-hidden
    style={categoryColour(category)}
    className="size-1.5 shrink-0 rounded-full bg-(--memory) forced-color-adjust-none"
  />
);

/** The category's name in its colour. */
export function CategoryCaption({ category }: { category: MemoryCategory }) {
  const { t } = useTranslation("memory");
  return (
    <span style={categoryColour(category)} className="block font-medium text-(--memory) text-xs">
      {t(`categories.${category}`)}
    </span>
  );
}
