/*
 * Narrows values of unknown origin to the known kinds of renewal documents and gives each kind its
 * icon. An unknown string, for example, becomes "other" and so gets the FileText icon.
 */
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
import type { z } from "zod";
import { RenewalDocumentKind } from "~/client/api/value-sets";

export type RenewalKind = z.infer<typeof RenewalDocumentKind>;

export const isRenewalKind = (value: unknown): value is RenewalKind =>
  RenewalDocumentKind.safeParse(value).success;

/** A kind that this version doesn't know shows as "other". */
export const renewalKindOf = (kind: unknown): RenewalKind => (isRenewalKind(kind) ? kind : "other");

/**
 * The Record type demands an entry for each kind, so a kind added to RenewalDocumentKind without
 * an icon here fails to compile.
 */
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
