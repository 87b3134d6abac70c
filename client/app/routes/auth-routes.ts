import { createRoute, redirect } from "@tanstack/react-router";
import { legalPageUrl } from "~/client/api/legal-links";
import { AuthLayout } from "~/client/features/auth/auth-layout";
import { authRoutes } from "~/client/features/auth/landing";
import {
  authTokenSearchSchema,
  inviteSearchSchema,
  loginSearchSchema,
  verifyCodeSearchSchema,
} from "~/client/features/auth/search";
import { LanguageStore } from "~/client/stores/language";
import { leaveAdminHost } from "../guards/host-guard";
import {
  consentPageGuard,
  redirectToConsentIfDue,
  requireLandingStep,
  requireSignedOut,
} from "../guards/session-guards";
import { lazyScreen } from "./lazy-screen";
import { RootRoute } from "./root-route";

export const AuthRoute = createRoute({
  getParentRoute: () => RootRoute,
  path: "/auth",
  component: AuthLayout,
});

export const AuthIndexRoute = createRoute({
  getParentRoute: () => AuthRoute,
  path: "/",
  beforeLoad: () => {
    throw redirect({ to: authRoutes.login });
  },
});

export const AuthLoginRoute = createRoute({
  getParentRoute: () => AuthRoute,
  path: "/login",
  validateSearch: loginSearchSchema,
  beforeLoad: ({ context }) => requireSignedOut(context.sessionHydration),
  component: lazyScreen(
    ["auth"],
    async () => (await import("~/client/features/auth/sign-in-screen")).SignInScreen,
  ),
});

export const AuthSignupRoute = createRoute({
  getParentRoute: () => AuthRoute,
  path: "/signup",
  validateSearch: inviteSearchSchema,
  beforeLoad: ({ context, location }) => {
    leaveAdminHost(location);
    return requireSignedOut(context.sessionHydration);
  },
  component: lazyScreen(
    ["auth"],
    async () => (await import("~/client/features/auth/sign-up-screen")).SignUpScreen,
  ),
});

export const AuthSocialRoute = createRoute({
  getParentRoute: () => AuthRoute,
  path: "/social",
  component: lazyScreen(
    ["auth"],
    async () => (await import("~/client/features/auth/social-return-screen")).SocialReturnScreen,
  ),
});

export const AuthForgotPasswordRoute = createRoute({
  getParentRoute: () => AuthRoute,
  path: "/forgot-password",
  component: lazyScreen(
    ["auth"],
    async () => (await import("~/client/features/auth/forgot-password-screen")).ForgotPasswordScreen,
  ),
});

export const AuthResetPasswordRoute = createRoute({
  getParentRoute: () => AuthRoute,
  path: "/reset-password",
  validateSearch: authTokenSearchSchema,
  component: lazyScreen(
    ["auth"],
    async () => (await import("~/client/features/auth/reset-password-screen")).ResetPasswordScreen,
  ),
});

export const AuthVerifyEmailRoute = createRoute({
  getParentRoute: () => AuthRoute,
  path: "/verify-email",
  validateSearch: verifyCodeSearchSchema,
  beforeLoad: ({ context, location }) =>
    requireLandingStep(location.href, authRoutes.verifyEmail, context.sessionHydration),
  component: lazyScreen(
    ["auth"],
    async () => (await import("~/client/features/auth/verify-email-screen")).VerifyEmailScreen,
  ),
});

export const AuthConsentRoute = createRoute({
  getParentRoute: () => AuthRoute,
  path: "/consent",
  beforeLoad: ({ context, location }) => consentPageGuard(location.href, context.sessionHydration),
  component: lazyScreen(
    ["auth"],
    async () => (await import("~/client/features/auth/consent-screen")).ConsentScreen,
  ),
});

export const AuthNameRoute = createRoute({
  getParentRoute: () => AuthRoute,
  path: "/name",
  beforeLoad: async ({ context, location }) => {
    await requireLandingStep(location.href, authRoutes.name, context.sessionHydration);
    await redirectToConsentIfDue(context.sessionHydration);
  },
  component: lazyScreen(
    ["auth"],
    async () => (await import("~/client/features/auth/name-screen")).NameScreen,
  ),
});

export const AuthTermsRoute = createRoute({
  getParentRoute: () => AuthRoute,
  path: "/terms",
  beforeLoad: ({ location }) => {
    leaveAdminHost(location);
    throw redirect({ href: legalPageUrl("terms", LanguageStore.getState().language), replace: true });
  },
});
