/*
 * Frames the sign-up form in a card and hands it the invite code from the address; no circle
 * invitation is passed, so the code field is there.
 */
import { getRouteApi } from "@tanstack/react-router";
import { authRoutes } from "~/client/base/paths";
import { useTranslation } from "~/client/i18n/use-translation";
import { AuthCard } from "./auth-card";
import { AuthBackLink } from "./card/auth-links";
import { SignUpForm } from "./sign-up-form";

/**
 * Gives typed access to the route's search values without importing the route itself.
 */
const route = getRouteApi(authRoutes.signUp);

export function SignUpScreen() {
  const { t } = useTranslation("auth");
  const { invite } = route.useSearch();
  return (
    <AuthCard
      isLong
      title={t("signup.title")}
      subtitle={t("signup.description")}
      backLink={<AuthBackLink to={authRoutes.login} label={t("signup.backToLogin")} />}
    >
      <SignUpForm invite={invite} />
    </AuthCard>
  );
}
