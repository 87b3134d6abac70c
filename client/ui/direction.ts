type Direction = "ltr" | "rtl";

/** The side of the screen that a side means in a layout of this direction. */
export function logicalSide<Side extends "left" | "right" | "top" | "bottom">(
  side: Side,
  direction: Direction,
): Side | "left" | "right" {
  if (direction === "ltr") return side;
  if (side === "left") return "right";
  return side === "right" ? "left" : side;
}
