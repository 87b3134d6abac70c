import { redirect } from "@tanstack/react-router";
import type { SessionHydration } from "~/client/api/session/hydration";
import type { BootResult } from "~/client/api/session/restore";
import { appHomePath, authRoutes } from "~/client/base/paths";
import { AuthSessionStore, noteSignIn } from "~/client/base/session";
import { consentPromptKind, landingRouteFor } from "~/client/features/auth/landing";

const hasToken = () => AuthSessionStore.getState().token !== null;

/** Where the user belongs now. Fails when the service can't tell. */
async function resolveLandingRoute(session: SessionHydration): Promise<ReturnType<typeof landingRouteFor>> {
  await session.ready;
  if (!hasToken()) await ensureBooted(session);
  if (!hasToken()) return landingRouteFor(null);
  const isSameSignIn = noteSignIn();
  try {
    return landingRouteFor(await session.getProfile());
  } catch (error) {
    if (isSameSignIn()) throw error;
    return resolveLandingRoute(session);
  }
}

const reportedFailures = new WeakSet<BootResult>();

/**
 * A start that could not reach the service fails the first guard that asks, which shows the error page. Whoever
 * asks after that has the service tried again first.
 */
async function ensureBooted({ boot, retryBoot }: SessionHydration): Promise<void> {
  const first = boot();
  const result = first && reportedFailures.has(first) ? await retryBoot() : first;
  if (result?.status !== "unavailable") return;
  reportedFailures.add(result);
  throw result.error;
}

const toLogin = (href: string) => redirect({ to: authRoutes.login, search: { redirect: href } });

/** Lets only a signed-in user with a complete profile pass. */
export async function requireSignedIn(href: string, session: SessionHydration): Promise<void> {
  const landing = await resolveLandingRoute(session);
  if (landing === authRoutes.login) throw toLogin(href);
  if (landing !== appHomePath) throw redirect({ to: landing });
}

/** Sends a signed-in user on. */
export async function requireSignedOut(session: SessionHydration): Promise<void> {
  const landing = await resolveLandingRoute(session);
  if (landing !== authRoutes.login) throw redirect({ to: landing });
}

/** Opens a step's page only to those whose step it is. */
export async function requireLandingStep(
  href: string,
  step: typeof authRoutes.verifyEmail | typeof authRoutes.name,
  session: SessionHydration,
): Promise<void> {
  const landing = await resolveLandingRoute(session);
  if (landing === authRoutes.login) throw toLogin(href);
  if (landing !== step) throw redirect({ to: landing });
}

export async function redirectToConsentIfDue({ getProfile }: SessionHydration): Promise<void> {
  if (consentPromptKind(await getProfile()) === "step") throw redirect({ to: authRoutes.consent });
}

export async function consentPageGuard(href: string, session: SessionHydration): Promise<void> {
  const landing = await resolveLandingRoute(session);
  if (landing === authRoutes.login) throw toLogin(href);
  const isDue = consentPromptKind(await session.getProfile()) === "step";
  if (landing === authRoutes.verifyEmail || !isDue) throw redirect({ to: landing });
}
