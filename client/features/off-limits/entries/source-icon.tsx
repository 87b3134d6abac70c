/*
 * Draws the icon of an off-limits source from one table of component and colour.
 */
import { AtSign, Folder, Tag, UserRound } from "lucide-react";
import type { ComponentType } from "react";
import { mergeClasses } from "~/client/ui/classes";
import { TelegramLogo, WhatsAppLogo } from "~/client/ui/provider-logos";
import type { OffLimitsSource } from "./looks";

/**
 * Keyed by source rather than kind: a label in Outlook arrives as "outlook" and gets the folder,
 * while senders and domains have no source and arrive as their kind. The Record type makes a new
 * source fail to compile until it has a pair here.
 */
const looks: Record<OffLimitsSource, [ComponentType<{ className?: string }>, colour: string]> = {
  telegram: [TelegramLogo, "text-source-telegram"],
  whatsapp: [WhatsAppLogo, "text-source-whatsapp"],
  sender: [UserRound, "text-source-gmail"],
  domain: [AtSign, "text-source-gmail"],
  gmail: [Tag, "text-source-gmail"],
  outlook: [Folder, "text-source-outlook"],
};

/** Of a messenger its logo, of a mailbox what is kept out of it. */
export function OffLimitsSourceIcon({ source }: { source: OffLimitsSource }) {
  const [Icon, colour] = looks[source];
  return <Icon aria-hidden className={mergeClasses("size-5 shrink-0 stroke-[1.75]", colour)} />;
}
