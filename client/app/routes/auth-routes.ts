/*
 * Puts the sign-in pages under /auth, inside one shared layout. Guards run in beforeLoad, so a
 * redirect thrown there ends the navigation before the page's screen is shown. Guards that depend
 * on the session get sessionHydration from the router context, which the root route has already
 * awaited. Social return, forgotten password and password reset have no guard of their own, so
 * they open whether or not somebody is signed in.
 */
import { createRoute, redirect } from "@tanstack/react-router";
import { legalPageUrl } from "~/client/api/legal-links";
import { LanguageStore } from "~/client/base/language";
import { authRoutes, circleJoinPath } from "~/client/base/paths";
import { AuthLayout } from "~/client/features/auth/auth-layout";
import {
  authTokenSearchSchema,
  inviteSearchSchema,
  loginSearchSchema,
  verifyCodeSearchSchema,
} from "~/client/features/auth/search";
import { isCircleInviteAfterSignIn } from "~/client/features/circles/stored-invite";
import { leaveAdminHost } from "../guards/host-guard";
import {
  consentPageGuard,
  redirectToConsentIfDue,
  requireLandingStep,
  requireSignedOut,
} from "../guards/session-guards";
import { lazyScreen } from "./lazy-screen";
import { RootRoute } from "./root-route";

const AuthRoute = createRoute({
  getParentRoute: () => RootRoute,
  path: "/auth",
  component: AuthLayout,
});

/**
 * Without this index the bare /auth address would show the layout with nothing in it.
 */
const AuthIndexRoute = createRoute({
  getParentRoute: () => AuthRoute,
  path: "/",
  beforeLoad: () => {
    throw redirect({ to: authRoutes.login });
  },
});

const AuthLoginRoute = createRoute({
  getParentRoute: () => AuthRoute,
  path: "/login",
  validateSearch: loginSearchSchema,
  // The guard's result is returned, not dropped, so the router waits for it and a redirect thrown
  // inside it takes effect.
  beforeLoad: ({ context }) => requireSignedOut(context.sessionHydration),
  component: lazyScreen(
    ["auth"],
    async () => (await import("~/client/features/auth/sign-in-screen")).LoginScreen,
  ),
});

const AuthSignupRoute = createRoute({
  getParentRoute: () => AuthRoute,
  path: "/signup",
  validateSearch: inviteSearchSchema,
  // The order matters: the host is checked first, then the session, and only a visitor who passes
  // both is looked at for a stored circle invite. With ?invite=abc in the address the sign-up
  // screen opens even if a circle invite is stored; without it, a stored one leads to
  // circleJoinPath.
  beforeLoad: async ({ context, location, search }) => {
    leaveAdminHost(location);
    await requireSignedOut(context.sessionHydration);
    // Whoever was invited into a circle needs no code: the account is made where the invite is.
    if (!search.invite && isCircleInviteAfterSignIn()) throw redirect({ to: circleJoinPath });
  },
  component: lazyScreen(
    ["auth"],
    async () => (await import("~/client/features/auth/sign-up-screen")).SignUpScreen,
  ),
});

const AuthSocialRoute = createRoute({
  getParentRoute: () => AuthRoute,
  path: "/social",
  component: lazyScreen(
    ["auth"],
    async () => (await import("~/client/features/auth/social-return-screen")).SocialReturnScreen,
  ),
});

const AuthForgotPasswordRoute = createRoute({
  getParentRoute: () => AuthRoute,
  path: "/forgot-password",
  component: lazyScreen(
    ["auth"],
    async () => (await import("~/client/features/auth/forgot-password-screen")).ForgotPasswordScreen,
  ),
});

const AuthResetPasswordRoute = createRoute({
  getParentRoute: () => AuthRoute,
  path: "/reset-password",
  validateSearch: authTokenSearchSchema,
  component: lazyScreen(
    ["auth"],
    async () => (await import("~/client/features/auth/reset-password-screen")).ResetPasswordScreen,
  ),
});

const AuthVerifyEmailRoute = createRoute({
  getParentRoute: () => AuthRoute,
  path: "/verify-email",
  validateSearch: verifyCodeSearchSchema,
  // Passes the whole address along with the step this page stands for, so the guard can compare
  // the two with where the session should land.
  beforeLoad: ({ context, location }) =>
    requireLandingStep(location.href, authRoutes.verifyEmail, context.sessionHydration),
  component: lazyScreen(
    ["auth"],
    async () => (await import("~/client/features/auth/verify-email-screen")).VerifyEmailScreen,
  ),
});

const AuthConsentRoute = createRoute({
  getParentRoute: () => AuthRoute,
  path: "/consent",
  beforeLoad: ({ context, location }) => consentPageGuard(location.href, context.sessionHydration),
  component: lazyScreen(
    ["auth"],
    async () => (await import("~/client/features/auth/consent-screen")).ConsentScreen,
  ),
});

const AuthNameRoute = createRoute({
  getParentRoute: () => AuthRoute,
  path: "/name",
  beforeLoad: async ({ context, location }) => {
    // Both waits are needed in this order: if the first guard throws, the consent check never
    // runs, and consent is considered only for somebody whose step is this page.
    await requireLandingStep(location.href, authRoutes.name, context.sessionHydration);
    await redirectToConsentIfDue(context.sessionHydration);
  },
  component: lazyScreen(
    ["auth"],
    async () => (await import("~/client/features/auth/name-screen")).NameScreen,
  ),
});

const AuthTermsRoute = createRoute({
  getParentRoute: () => AuthRoute,
  path: "/terms",
  beforeLoad: ({ location }) => {
    leaveAdminHost(location);
    // The language is read at the moment of the navigation, so a later change counts on the next
    // visit. reloadDocument makes the browser load the address as a document instead of matching
    // it in this route tree, and replace keeps Back from running into this redirect again.
    const href = legalPageUrl("terms", LanguageStore.getState().language);
    throw redirect({ href, replace: true, reloadDocument: true });
  },
});

/**
 * A route takes part in matching only once it is listed here; the order doesn't matter, since the
 * router ranks paths by how specific they are.
 */
export const authBranch = AuthRoute.addChildren([
  AuthConsentRoute,
  AuthForgotPasswordRoute,
  AuthLoginRoute,
  AuthNameRoute,
  AuthResetPasswordRoute,
  AuthSignupRoute,
  AuthSocialRoute,
  AuthTermsRoute,
  AuthVerifyEmailRoute,
  AuthIndexRoute,
]);
