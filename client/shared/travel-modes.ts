/*
 * Gives each travel mode its icon; the Record type makes a mode without one fail to compile.
 */
import { BusFront, CarFront, CarTaxiFront, type LucideIcon } from "lucide-react";
import type { z } from "zod";
import type { TravelMode } from "~/client/api/value-sets";

export const travelModeIcons: Record<z.infer<typeof TravelMode>, LucideIcon> = {
  taxi: CarTaxiFront,
  car: CarFront,
  public_transport: BusFront,
};
