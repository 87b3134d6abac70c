/*
 * Explains that no calendar is connected and, for those who may change that, links to the
 * integrations screen with the category for all of them chosen. It takes no props and does not
 * check for a calendar itself, so the caller decides when it appears.
 */
import { Link } from "@tanstack/react-router";
import { CalendarOff } from "lucide-react";
import { allIntegrationsCategory } from "~/client/features/connections/providers";
import { useTranslation } from "~/client/i18n/use-translation";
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

/** Stands where events would be, until a calendar is connected. */
export function NoCalendar() {
  const { t } = useTranslation("calendar");
  // Without the owner capability the explanation stays and only the link is left out, so nobody
  // else is pointed to a step offered to owners.
  const canConnect = useCircleCapability("owner");
  return (
    <EmptyState>
      <EmptyStateMedia variant="icon">
        <CalendarOff aria-hidden />
      </EmptyStateMedia>
      <EmptyStateHeader>
        <EmptyStateTitle>{t("empty.notConnectedTitle")}</EmptyStateTitle>
        <EmptyStateDescription>{t("empty.notConnectedBody")}</EmptyStateDescription>
      </EmptyStateHeader>
      {canConnect && (
        <EmptyStateContent>
          <Button asChild variant="outline" size="sm">
            <Link to={screenPaths.integrations} search={{ category: allIntegrationsCategory }}>
              {t("empty.connect")}
            </Link>
          </Button>
        </EmptyStateContent>
      )}
    </EmptyState>
  );
}
