/*
 * Puts a provider's logo on a square tile. A table gives each provider its logo and colour,
 * ProviderMark looks them up, and the tile can also be used alone around another icon, as the rows
 * of the servers do. Both are hidden from screen readers, so the name has to be written next to
 * them.
 */
import type { ComponentProps, ComponentType } from "react";
import { mergeClasses } from "~/client/ui/classes";
import { GoogleLogo } from "~/client/ui/google-logo";
import { GitHubLogo, NotionLogo, OutlookLogo, TelegramLogo, WhatsAppLogo } from "~/client/ui/provider-logos";
import type { IntegrationProviderId } from "./providers";

/** Each logo in its own colour. */
const marks: Record<IntegrationProviderId, { icon: ComponentType<{ className?: string }>; colour: string }> =
  {
    telegram: { icon: TelegramLogo, colour: "text-source-telegram" },
    whatsapp: { icon: WhatsAppLogo, colour: "text-source-whatsapp" },
    google: { icon: GoogleLogo, colour: "text-source-gmail" },
    outlook: { icon: OutlookLogo, colour: "text-source-outlook" },
    notion: { icon: NotionLogo, colour: "text-foreground" },
    github: { icon: GitHubLogo, colour: "text-foreground" },
  };

interface ProviderMarkProps {
  providerId: IntegrationProviderId;
  /**
   * Goes to the tile, while iconClassName goes to the logo. The picker passes size-8 and size-4 to
   * get a smaller mark.
   */
  className?: string;
  iconClassName?: string;
}

/** The provider's logo on a tile. Its name stands beside it. */
export function ProviderMark({ providerId, className, iconClassName }: ProviderMarkProps) {
  // The table has an entry for every provider id, so the lookup can't miss. The capital letter is
  // needed for JSX to take Icon as a component and not as an HTML tag.
  const { icon: Icon, colour } = marks[providerId];
  return (
    <MarkTile className={mergeClasses(colour, className)}>
      <Icon className={mergeClasses("size-5", iconClassName)} />
    </MarkTile>
  );
}

/** Holds the logo of a source, or the icon of its kind. */
export const MarkTile = ({ className, ...props }: ComponentProps<"span">) => (
  <span
    aria-hidden
    className={mergeClasses(
      "flex size-10 shrink-0 items-center justify-center rounded-lg bg-surface-elevated",
      className,
    )}
    {...props}
  />
);
