import { redirect } from "@tanstack/react-router";
import { chatWebUrl } from "~/client/stores/host";

/** Sends pages that live on the chat host only over to it. */
export function leaveAdminHost({ pathname, searchStr }: { pathname: string; searchStr: string }): void {
  const href = chatWebUrl(pathname + searchStr);
  if (href) throw redirect({ href, replace: true });
}
