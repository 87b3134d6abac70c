import { Link } from "@tanstack/react-router";
import type { LucideIcon } from "lucide-react";
import { useCircleCapability } from "~/client/shared/circle/active-circle";
import { screenPaths } from "~/client/shared/circle/screens";
import { Button } from "~/client/ui/button";
import {
  EmptyState,
  EmptyStateContent,
  EmptyStateDescription,
  EmptyStateHeader,
  EmptyStateMedia,
  EmptyStateTitle,
} from "~/client/ui/empty-state";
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
export function NotConnected({ icon: Icon, title, description, linkLabel, providerId }: NotConnectedProps) {
  const canConnect = useCircleCapability("owner");
  return (
    <EmptyState>
      <EmptyStateMedia variant="icon">
        <Icon aria-hidden />
      </EmptyStateMedia>
      <EmptyStateHeader>
        <EmptyStateTitle>{title}</EmptyStateTitle>
        <EmptyStateDescription>{description}</EmptyStateDescription>
      </EmptyStateHeader>
      {canConnect && (
        <EmptyStateContent>
          <Button asChild variant="outline" size="sm">
            <Link
              to={screenPaths.integrations}
              search={{ category: allIntegrationsCategory, connect: providerId }}
            >
              {linkLabel}
            </Link>
          </Button>
        </EmptyStateContent>
      )}
    </EmptyState>
  );
}
