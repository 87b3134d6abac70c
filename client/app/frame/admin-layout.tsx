import { getRouteApi, Outlet } from "@tanstack/react-router";
import { AdminSurface } from "~/client/features/admin/admin-surface";
import { adminNavItems } from "./admin-navigation";
import { AppFrame } from "./app-frame";
import { Companions } from "./companions";
import { NavItemsContext } from "./navigation";

const route = getRouteApi("/_app");

/** What staff see around a screen of the administration. Nobody else sees anything of it. */
export function AdminLayout() {
  const sessionHydration = route.useRouteContext({ select: (context) => context.sessionHydration });
  return (
    <AdminSurface sessionHydration={sessionHydration}>
      <NavItemsContext value={adminNavItems}>
        <AppFrame>
          <Outlet />
        </AppFrame>
        <Companions />
      </NavItemsContext>
    </AdminSurface>
  );
}
