import { useRouter } from "@tanstack/react-router";
import { useCallback } from "react";
import { openPage } from "~/client/platform/open-page";
import { reportError } from "~/client/platform/report-error";
import { readCardLink } from "./card-link";
import { useSurface } from "./surface";

/** Opens the address of a card or brief. One that is neither a plain https page nor a screen opens nothing. */
export function useOpenLink(): (url: string) => void {
  const router = useRouter();
  const { fullApp } = useSurface();
  return useCallback(
    (url) => {
      const link = readCardLink(url);
      if (link?.kind === "page") openPage(link.href).catch(reportError);
      else if (link && fullApp) fullApp.open(link.href);
      else if (link) void router.navigate({ href: link.href });
    },
    [router, fullApp],
  );
}
