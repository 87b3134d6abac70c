import { redirect } from "@tanstack/react-router";
import { adminWebUrl, chatWebUrl } from "~/client/base/host";

/** Sends pages that live on the chat host only over to it. */
export function leaveAdminHost({ pathname, searchStr }: { pathname: string; searchStr: string }): void {
  const href = chatWebUrl(pathname + searchStr);
  if (href) throw redirect({ href, replace: true });
}

/** The console lives on a host of its own. */
export function leaveForAdminHost(pathname: string): void {
  const href = adminWebUrl(pathname);
  if (href) throw redirect({ href, replace: true });
}
