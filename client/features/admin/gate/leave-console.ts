import { signOutThisBrowser } from "~/client/api/session/sign-out";
import { chatWebOrigin } from "~/client/stores/build-settings";
import { queryClient } from "~/client/stores/query-cache";

/** Signs somebody out who has no business here, and takes them to the chat host, with no way back. */
export async function adminSignOut(): Promise<void> {
  await signOutThisBrowser();
  queryClient.clear();
  if (chatWebOrigin) location.replace(chatWebOrigin);
}
