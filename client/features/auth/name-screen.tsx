import { getRouteApi } from "@tanstack/react-router";
import { NameStep } from "./profile/name-step";
import { ProtectedBoundary } from "./protected-boundary";

const route = getRouteApi("/auth/name");

export function NameScreen() {
  const { sessionHydration } = route.useRouteContext();
  return (
    <ProtectedBoundary sessionHydration={sessionHydration}>
      <NameStep />
    </ProtectedBoundary>
  );
}
