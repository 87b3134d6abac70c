/*
 * Tells of a finished month in three steps: the active circle is checked first, then the fetched
 * answer, and last the notice is drawn. No component holds whether it was closed. The cross sends
 * a mark whose cached change sets `show` to false, and the notice goes with it.
 */
import { Link } from "@tanstack/react-router";
import { Sparkles, X } from "lucide-react";
import { Suspense } from "react";
import { showFailure } from "~/client/api/notices";
import { RECAP_PATH } from "~/client/base/paths";
import { formatMonthKey } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import { useActiveCircleId } from "~/client/shared/circle/active-circle";
import { Button } from "~/client/ui/button";
import { IconButton } from "~/client/ui/icon-button";
import { useMarkRecapSeen, useRecapBanner } from "./recap-api";

/** Announces a month that is over, to the user in person. */
export function RecapReadyBanner() {
  // The query lives in the child, so this banner asks for nothing while a circle is active.
  return useActiveCircleId() === null && <BannerOfLastMonth />;
}

/** Its texts are needed on few days: they come with it. */
function BannerOfLastMonth() {
  const { data: banner } = useRecapBanner();
  return <Suspense>{banner?.show && <Banner month={banner.month} />}</Suspense>;
}

/**
 * Following the link marks nothing here. The recap screen marks a complete, unopened month once
 * its recap is there, and that mutation has the banner's path among those it refreshes.
 */
function Banner({ month }: { month: string }) {
  const { t } = useTranslation("recap");
  const { mutate: mark } = useMarkRecapSeen({ mutation: { onError: (error) => showFailure(error) } });
  return (
    <aside className="mb-4 flex shrink-0 items-center gap-3 rounded-2xl py-2.5 ps-4 pe-2.5 ring-1 ring-border-default ring-inset">
      <Sparkles aria-hidden className="size-5 shrink-0 text-brand-mark" />
      <p className="min-w-0 flex-1 font-medium text-sm">
        {t("banner.ready", { month: formatMonthKey(month, false) })}
      </p>
      <Button variant="outline" size="sm" asChild>
        <Link to={RECAP_PATH} search={{ month }}>
          {t("banner.open")}
        </Link>
      </Button>
      <IconButton
        icon={X}
        label={t("common:common.close")}
        variant="ghost"
        size="icon-sm"
        className="text-muted"
        onClick={() => mark({ month, how: "dismissed" })}
      />
    </aside>
  );
}
