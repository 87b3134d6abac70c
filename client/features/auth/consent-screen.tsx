/*
 * Asks a signed-in user to accept the terms as a step of its own. ConsentForm and
 * ConsentSignOutButton share one consent object, so both work on the same state.
 */
import { getRouteApi, useNavigate } from "@tanstack/react-router";
import { authRoutes } from "~/client/base/paths";
import { useTranslation } from "~/client/i18n/use-translation";
import { AuthCard } from "./auth-card";
import { landingRouteFor } from "./landing";
import { ProtectedBoundary } from "./protected-boundary";
import { ConsentForm, ConsentSignOutButton } from "./terms/consent-form";
import { useTermsConsent } from "./terms/use-terms-consent";

const route = getRouteApi(authRoutes.consent);

export function ConsentScreen() {
  const { sessionHydration } = route.useRouteContext();
  return (
    <ProtectedBoundary sessionHydration={sessionHydration}>
      <ConsentStepScreen />
    </ProtectedBoundary>
  );
}

function ConsentStepScreen() {
  const { t } = useTranslation("auth");
  const navigate = useNavigate();
  // landingRouteFor picks the next step from the profile handed in: a verified address without a
  // display name leads to the name step. With replace, the back button doesn't return here.
  const consent = useTermsConsent(
    (profile) => void navigate({ to: landingRouteFor(profile), replace: true }),
  );
  return (
    <AuthCard title={t("consent.stepTitle")}>
      <ConsentForm consent={consent} />
      <ConsentSignOutButton consent={consent} />
    </AuthCard>
  );
}
