import type { LucideIcon } from "lucide-react";
import { screenPaths } from "~/client/base/paths";
import { useCircleCapability } from "~/client/shared/circle/active-circle";
import { SurfaceLink } from "~/client/shared/surface-link";
import { Button } from "~/client/ui/button";
import { EmptyMessage } from "~/client/ui/empty-state";
import { allIntegrationsCategory, type IntegrationProviderId } from "./providers";

interface NotConnectedProps {
  icon: LucideIcon;
  title: string;
  description: string;
  /** Leads to the sources, for whoever may connect them. */
  linkLabel: string;
  /** The one that is connected there at once, where only one is wanted. */
  providerId?: IntegrationProviderId;
}

/** Stands where the things of an account would be, until one is connected. */
export function NotConnected({ icon, title, description, linkLabel, providerId }: NotConnectedProps) {
  const canConnect = useCircleCapability("owner");
  return (
    <EmptyMessage icon={icon} title={title} description={description}>
      {canConnect && (
        <Button asChild variant="outline" size="sm">
          <SurfaceLink
            to={screenPaths.integrations}
            search={{ category: allIntegrationsCategory, connect: providerId }}
          >
            {linkLabel}
          </SurfaceLink>
        </Button>
      )}
    </EmptyMessage>
  );
}
