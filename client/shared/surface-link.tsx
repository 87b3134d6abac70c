import { createLink } from "@tanstack/react-router";
import type { ComponentProps } from "react";
import { useSurface } from "./surface";

/** A link to a screen of the full application, which the small one opens outside of itself. */
export const SurfaceLink = createLink(SurfaceAnchor);

/** What the router does before a press is meant for screens of this page. */
const withoutPreloading = { onFocus: undefined, onMouseEnter: undefined, onTouchStart: undefined };

function SurfaceAnchor({ href = "/", ...props }: ComponentProps<"a">) {
  const { fullApp } = useSurface();
  if (!fullApp) return <a href={href} {...props} />;
  return (
    <a
      {...props}
      {...withoutPreloading}
      href={fullApp.href(href)}
      onClick={(event) => {
        event.preventDefault();
        fullApp.open(href);
      }}
    />
  );
}
