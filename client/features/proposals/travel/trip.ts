import { z } from "zod";
import { listOf } from "~/client/api/valid-items";
import { TravelMode } from "~/client/api/value-sets";
import { backToBackKind, leaveByKind, type Proposal } from "../proposals-api";

const text = z.string().catch("");
const count = z.number().nonnegative().optional().catch(undefined);

const legModes = ["walk", "bus", "tram", "metro", "monorail", "ferry", "other"] as const;
export type LegMode = (typeof legModes)[number];

const legSchema = z.object({
  mode: z.enum(legModes).catch("other"),
  line: text,
  minutes: count,
  origin: text,
  destination: text,
});
export type TripLeg = z.infer<typeof legSchema>;

const placeFields = { kind: text, name: text, title: text };
export type TripPlace = z.infer<z.ZodObject<typeof placeFields>>;

const tripSchema = z.object({
  title: text,
  /** When the meeting begins, and where it is. */
  start: text,
  location: text,
  leave_at: text,
  arrive_at: text,
  late_minutes: count,
  origin: z.object({ ...placeFields, at: text }),
  destination: z.object(placeFields),
  mode: TravelMode.catch("taxi"),
  minutes: count,
  /** No way was found, and a taxi is assumed. */
  fallback: z.boolean().catch(false),
  legs: listOf(legSchema),
  salik_gates: count,
  /** In dirhams. */
  fare_low: z.number().optional().catch(undefined),
  fare_high: z.number().optional().catch(undefined),
});

/** The way to a meeting. */
export type TripPlan = z.infer<typeof tripSchema>;

export const readTrip = ({ kind, evidence }: Proposal): TripPlan | undefined =>
  kind === leaveByKind || kind === backToBackKind ? tripSchema.safeParse(evidence.trip).data : undefined;

/** What the way costs: gates on the road, or the middle of what a taxi may ask. */
export function tripCost({ mode, salik_gates: gates, fare_low: low, fare_high: high }: TripPlan) {
  if (mode === "car" && gates) return { kind: "salik", gates } as const;
  if (mode === "taxi" && low !== undefined && high !== undefined) {
    return { kind: "fare", aed: (low + high) / 2 } as const;
  }
}
