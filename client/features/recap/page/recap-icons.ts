/*
 * Holds the icons and colours for the recap's figures, kinds of reading and single items. The
 * tables are keyed by their full unions, so a new member fails the type check until it has a look.
 */
import {
  AlarmClock,
  Car,
  type LucideIcon,
  Mail,
  MailOpen,
  MessageCircle,
  PanelsTopLeft,
  Pointer,
  RefreshCw,
  Reply,
  UsersRound,
  Zap,
} from "lucide-react";
import type { RecapItem } from "../recap-api";
import type { RecapReadKind, RecapStat } from "./recap-tiles";

/** The colours are those of the calendar's events. */
export const statLooks: Record<RecapStat, { icon: LucideIcon; colour: string }> = {
  acted_on: { icon: Pointer, colour: "text-event-meeting" },
  done_for_you: { icon: Zap, colour: "text-event-work" },
  deadlines_caught: { icon: AlarmClock, colour: "text-event-food" },
  replies_chased: { icon: Reply, colour: "text-event-health" },
  messages_read: { icon: MailOpen, colour: "text-event-travel" },
};

export const readIcons: Record<RecapReadKind, LucideIcon> = {
  mail_read: Mail,
  group_messages_read: UsersRound,
  chat_messages_read: MessageCircle,
};

const itemIcons: Record<RecapItem["type"], LucideIcon> = {
  card: PanelsTopLeft,
  renewal: RefreshCw,
  mail: MailOpen,
};
const carKinds = ["car_registration", "car_insurance"];

/**
 * A renewal of kind `car_insurance` gets the car; one with another kind, or none, falls back to
 * the icon of its type. The `kind` test comes first because it may be missing.
 */
export const recapItemIcon = ({ type, kind }: Pick<RecapItem, "type" | "kind">): LucideIcon =>
  type === "renewal" && kind && carKinds.includes(kind) ? Car : itemIcons[type];
