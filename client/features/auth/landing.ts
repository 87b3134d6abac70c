import type { Profile } from "~/client/api/me";
import { isAdminHost } from "~/client/base/host";
import { appHomePath, authRoutes, dashboardPath } from "~/client/base/paths";

/** Where sign-in leads when nothing else was asked for. */
export const homeRoute = () => (isAdminHost() ? dashboardPath : appHomePath);

/** Where somebody belongs now; null stands for a visitor who is not signed in. */
export function landingRouteFor(profile: Profile | null) {
  if (!profile) return authRoutes.login;
  if (!profile.email_verified) return authRoutes.verifyEmail;
  return profile.display_name?.trim() ? appHomePath : authRoutes.name;
}

/** How the terms are asked for: a new account passes a step first, others find a dialog over the app. */
export function consentPromptKind({ consent_prompt }: Profile): "step" | "dialog" | "none" {
  if (consent_prompt === "sign_up") return "step";
  return consent_prompt === "updated" ? "dialog" : "none";
}

/** Whether the terms are being asked for, so that nothing else should open by itself. */
export function hasPendingConsentPrompt(profile: Profile | undefined): boolean {
  return profile !== undefined && consentPromptKind(profile) !== "none";
}
