/*
 * Renders a strip naming the circle one is in, with two links at its end: one to what waits for
 * the owner, and one back to the chat. Both names and links hang on the labels hook; when it
 * reports no context, the whole strip is left out. The way back is a plain navigation that sets
 * the circle search parameter to undefined.
 */
import { Link } from "@tanstack/react-router";
import { UsersRound } from "lucide-react";
import { screenPaths } from "~/client/base/paths";
import { useTranslation } from "~/client/i18n/use-translation";
import { lazyLayer } from "~/client/shared/lazy-layer";
import { focusRingClass, mergeClasses } from "~/client/ui/classes";
import { ForeignText } from "~/client/ui/foreign-text";
import { useCircleContextLabels } from "./use-circle-context";

/** Only members who may prepare something have a use for it. */
const WaitingForOwnerLink = lazyLayer(
  ["circle"],
  async () => (await import("./waiting/waiting-for-owner-link")).WaitingForOwnerLink,
);

/**
 * Built once at module level, since both links of the strip take it. With a coarse pointer they
 * grow taller, so that a finger can hit them.
 */
const linkClass = mergeClasses(
  focusRingClass,
  "inline-flex items-center rounded-sm font-medium underline decoration-current/35 underline-offset-4 hover:decoration-current pointer-coarse:min-h-8",
);

/** Says above every screen whose data one is touching, and leads back. */
export function CircleContextStrip() {
  const { t } = useTranslation("circle");
  const context = useCircleContextLabels();
  // This return has to stay below both hooks, since React needs the same hooks in the same order
  // on every render.
  if (!context) return null;
  return (
    <div className="me-2 flex min-h-10 shrink-0 flex-wrap items-center gap-x-2.5 gap-y-0.5 rounded-xl border border-nav-active-border bg-nav-active-bg px-4 py-1.5 text-nav-active-text text-subtitle max-md:ms-2 max-md:px-3 md:mt-2 md:px-5.5">
      <UsersRound aria-hidden className="size-4 shrink-0 max-md:hidden" strokeWidth={1.75} />
      <ForeignText className="font-medium md:hidden">{context.place}</ForeignText>
      <ForeignText className="font-medium max-md:hidden">{context.line}</ForeignText>
      <span className="ms-auto flex flex-wrap gap-x-4 gap-y-0.5 max-md:gap-x-3">
        <WaitingForOwnerLink isOptional className={linkClass} />
        <Link to={screenPaths.chat} search={{ circle: undefined }} className={linkClass}>
          {t("strip.back")}
        </Link>
      </span>
    </div>
  );
}
