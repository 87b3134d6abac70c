import { readCardLink } from "~/client/shared/card-link";
import { useActiveCircle } from "~/client/shared/circle/active-circle";
import { circleRouteRedirect } from "~/client/shared/circle/screens";
import { useOpenLink } from "~/client/shared/use-open-link";

/** What opens an address of a card's evidence; undefined where it leads nowhere, or to a screen that is closed here. */
export function useCardLinks(): (url: string | undefined) => (() => void) | undefined {
  const open = useOpenLink();
  const access = useActiveCircle();
  return (url) => {
    const link = url ? readCardLink(url) : null;
    if (!url || !link) return;
    const [path = ""] = link.href.split(/[?#]/);
    if (link.kind === "screen" && circleRouteRedirect(access, path) !== null) return;
    return () => open(url);
  };
}
