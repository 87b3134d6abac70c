/*
 * Shows the storage screen inside the signed-in frame, with its address read by the storage schema
 * and the mail's texts loaded beside its own.
 */
import { createRoute } from "@tanstack/react-router";
import { screenPaths } from "~/client/base/paths";
import { storageSearchSchema } from "~/client/features/drives/storage-params";
import { AppRoute } from "./app-route";
import { lazyScreen } from "./lazy-screen";

export const AppStorageRoute = createRoute({
  getParentRoute: () => AppRoute,
  path: screenPaths.storage,
  validateSearch: storageSearchSchema,
  component: lazyScreen(
    ["storage", "mail"],
    async () => (await import("~/client/features/drives/storage-screen")).StorageScreen,
  ),
});
