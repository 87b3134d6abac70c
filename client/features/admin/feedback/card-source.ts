/*
 * Maps the source of a card to a key and an icon. The table of icons also defines which sources
 * are known, so a line added there extends the type and the checks as well.
 */
import {
  Bell,
  Calendar,
  CircleDot,
  type LucideIcon,
  Mail,
  MessageCircle,
  Send,
  Users,
  Video,
} from "lucide-react";

/** Where cards come from, each with its icon. */
const CARD_SOURCE_ICONS = {
  mail: Mail,
  mail_gmail: Mail,
  mail_outlook: Mail,
  telegram: Send,
  whatsapp: MessageCircle,
  calendar: Calendar,
  calendar_google: Calendar,
  calendar_outlook: Calendar,
  meeting: Video,
  meeting_google: Video,
  meeting_outlook: Video,
  contacts: Users,
  renewals: Bell,
} as const satisfies Record<string, LucideIcon>;

type CardSource = keyof typeof CARD_SOURCE_ICONS;

/**
 * Looks at own keys only, so an inherited name such as "toString" is no source.
 */
export const isCardSource = (source: string): source is CardSource =>
  Object.hasOwn(CARD_SOURCE_ICONS, source);

export const cardSourceIcon = (source: string): LucideIcon =>
  isCardSource(source) ? CARD_SOURCE_ICONS[source] : CircleDot;

interface Card {
  source?: string | null;
  evidence?: Readonly<Record<string, unknown>> | null;
}

/** The source as precisely as it is known, such as "mail_gmail". */
export function cardSourceKey({ source, evidence }: Card): string {
  // Without evidence "mail" becomes "mail_undefined", which the table lacks, so plain "mail" is
  // returned.
  const refined = `${source}_${evidence?.source ?? evidence?.provider}`;
  return isCardSource(refined) ? refined : (source ?? "");
}
