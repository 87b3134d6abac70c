import type { ComponentProps, MouseEvent } from "react";
import { isDesktopShell } from "~/client/platform/bridge";
import { openExternalUrl } from "~/client/platform/desktop";
import { reportError } from "~/client/platform/report-error";
import { focusRingClass, mergeClasses } from "~/client/ui/classes";

/** How a link within a text looks. */
export const textLinkClass = mergeClasses(
  focusRingClass,
  "wrap-anywhere rounded-xs text-primary underline decoration-current/40 underline-offset-3 hover:decoration-current",
);

/** A link in somebody's text. It opens beside the product and learns nothing of it. */
export function OutsideLink({ href, ...props }: ComponentProps<"a"> & { href: string }) {
  function open(event: MouseEvent) {
    if (!isDesktopShell()) return;
    event.preventDefault();
    openExternalUrl({ url: href }).catch(reportError);
  }
  return (
    <a
      href={href}
      target="_blank"
      rel="noreferrer noopener"
      onClick={open}
      className={textLinkClass}
      {...props}
    />
  );
}
