import {
  BookUser,
  Building2,
  Car,
  FileText,
  HeartPulse,
  House,
  IdCard,
  type LucideIcon,
  ShieldCheck,
  Stamp,
  UserRoundCheck,
} from "lucide-react";

/** Documents that run out, in the order in which they are offered. */
export const RENEWAL_KINDS = [
  "emirates_id",
  "residence_visa",
  "passport",
  "driving_licence",
  "car_registration",
  "car_insurance",
  "tenancy",
  "trade_licence",
  "health_insurance",
  "other",
] as const;
export type RenewalKind = (typeof RENEWAL_KINDS)[number];

export const isRenewalKind = (value: unknown): value is RenewalKind =>
  RENEWAL_KINDS.some((kind) => kind === value);

export const renewalKindIcons: Record<RenewalKind, LucideIcon> = {
  emirates_id: IdCard,
  residence_visa: Stamp,
  passport: BookUser,
  driving_licence: UserRoundCheck,
  car_registration: Car,
  car_insurance: ShieldCheck,
  tenancy: House,
  trade_licence: Building2,
  health_insurance: HeartPulse,
  other: FileText,
};
