import { signOutThisBrowser } from "~/client/api/session/sign-out";
import { chatWebOrigin } from "~/client/base/build-settings";
import { authRoutes } from "~/client/base/paths";
import { queryClient } from "~/client/base/query-cache";

/** Signs somebody out who has no business here, and takes them to the chat host, with no way back. */
export async function adminSignOut(): Promise<void> {
  await signOutThisBrowser();
  queryClient.clear();
  // A browser may show the page again as it was left; it has to begin anew.
  addEventListener("pageshow", () => location.reload());
  location.replace(chatWebOrigin || authRoutes.login);
}
