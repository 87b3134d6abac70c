/*
 * Frames the auth screens over an ambient background. AuthLayout puts the matched child route into
 * AuthFrame, which takes any children and so also works without a route.
 */
import { Outlet } from "@tanstack/react-router";
import type { ReactNode } from "react";
import { AmbientBackground } from "~/client/ui/ambient-background";

/** The frame of every screen under /auth. */
export function AuthLayout() {
  return (
    <AuthFrame>
      <Outlet />
    </AuthFrame>
  );
}

export function AuthFrame({ children }: { children: ReactNode }) {
  // The isolate class keeps the background's stacking order inside this element.
  return (
    <main className="relative isolate flex min-h-dvh flex-col overflow-y-auto">
      <AmbientBackground variant="auth" />
      <div className="relative m-auto flex w-full flex-col items-center p-3 sm:px-4">{children}</div>
    </main>
  );
}
