import { Link } from "@tanstack/react-router";
import { UsersRound } from "lucide-react";
import { useTranslation } from "~/client/i18n/use-translation";
import { screenPaths } from "~/client/shared/circle/screens";
import { focusRingClass, mergeClasses } from "~/client/ui/classes";
import { ForeignText } from "~/client/ui/foreign-text";
import { useCircleContext } from "./use-circle-context";

/** Says above every screen whose data one is touching, and leads back. */
export function CircleContextStrip() {
  const { t } = useTranslation("circle");
  const context = useCircleContext();
  if (!context) return null;
  return (
    <div className="me-2 flex h-10 shrink-0 items-center gap-2.5 rounded-xl border border-nav-active-border bg-nav-active-bg px-4 text-nav-active-text text-subtitle max-md:ms-2 md:mt-2 md:px-5.5">
      <UsersRound aria-hidden className="size-4 shrink-0 max-md:hidden" strokeWidth={1.75} />
      <ForeignText className="font-medium md:hidden">{context.place}</ForeignText>
      <ForeignText className="font-medium max-md:hidden">{context.line}</ForeignText>
      <Link
        to={screenPaths.chat}
        search={{ circle: undefined }}
        className={mergeClasses(
          focusRingClass,
          "ms-auto shrink-0 rounded-sm font-medium underline decoration-current/35 underline-offset-4 hover:decoration-current",
        )}
      >
        {t("strip.back")}
      </Link>
    </div>
  );
}
