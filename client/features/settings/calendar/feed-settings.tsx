/*
 * Shows the calendar feed's address as a link to copy, as a QR code and with written steps per
 * kind of phone. The address comes from one query in CalendarFeedSettings, which hands the url
 * down to FeedLink and FeedQrCode. Until it is there, a skeleton or an error with a retry button
 * takes the link's place. FeedLink keeps its own state for copying and for resetting the address,
 * and PhoneSteps depends on none of it, so the steps show in every case.
 */
import { Check, Copy, Link, Smartphone } from "lucide-react";
import { useState } from "react";
import { showFailure } from "~/client/api/notices";
import { useCalendarFeedUrl, useResetFeed } from "~/client/features/calendar/own-calendar-api";
import { formatNumber } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import { lazyLayer } from "~/client/shared/lazy-layer";
import { FormAlert } from "~/client/ui/alert";
import { Button } from "~/client/ui/button";
import { ConfirmDialog } from "~/client/ui/confirm-dialog";
import { useCopyToClipboard } from "~/client/ui/copy-to-clipboard";
import { InputGroup, InputGroupAddon, InputGroupInput } from "~/client/ui/input-group";
import { NavPill, SegmentedGroup } from "~/client/ui/nav-pill";
import { SettingsGroup } from "~/client/ui/settings-layout";
import { Skeleton } from "~/client/ui/skeleton";

/**
 * Loaded through a dynamic import, so the QR library is fetched apart from these settings. The
 * component is a named export, hence the step that picks it from the module.
 */
const FeedQrCode = lazyLayer(["settings"], async () => (await import("./feed-qr-code")).FeedQrCode);

/** The private address at which a phone's calendar shows ORVIK's own, and how to enter it there. */
export function CalendarFeedSettings() {
  const { t } = useTranslation("settings");
  // The data is looked at before isError, so an address that is already there stays on view even
  // when isError is set. The QR code needs the data too and is hidden by CSS on narrow screens.
  const { data: feed, isError, refetch } = useCalendarFeedUrl();
  return (
    <SettingsGroup label={t("calendar.feed.label")}>
      <div className="flex items-start justify-between gap-10 pt-3">
        <div className="flex min-w-0 flex-1 flex-col gap-4">
          {feed ? (
            <FeedLink url={feed.url} />
          ) : isError ? (
            <div role="alert" className="flex min-h-9 flex-wrap items-center gap-3">
              <p className="text-danger-text">{t("calendar.feed.loadFailed")}</p>
              <Button variant="outline" size="sm" onClick={() => void refetch()}>
                {t("calendar.feed.retry")}
              </Button>
            </div>
          ) : (
            <Skeleton className="h-9 w-full" />
          )}
          <PhoneSteps />
        </div>
        {feed && (
          <div className="size-28 shrink-0 max-md:hidden">
            <FeedQrCode isOptional fallback={<Skeleton className="size-full" />} url={feed.url} />
          </div>
        )}
      </div>
    </SettingsGroup>
  );
}

/**
 * The address is a read-only field that selects its whole text on focus, so it can also be copied
 * by hand when the copy button fails. The field is kept left to right whatever the direction of
 * the page, as a url reads that way.
 */
function FeedLink({ url }: { url: string }) {
  const { t } = useTranslation("settings");
  // The status drives three places: the button's icon, a hidden text for screen readers on
  // "copied", and the alert on "failed".
  const { status, copy } = useCopyToClipboard();
  // True while the confirmation is open. The reset button only sets this; the mutation starts in
  // reset.
  const [isAsking, setAsking] = useState(false);
  const resetting = useResetFeed({ mutation: { onError: (error) => showFailure(error) } });

  // Runs once the user has confirmed. The dialog closes before the answer arrives, so progress
  // shows on the reset button, and the dialog's own busy stays false.
  function reset() {
    setAsking(false);
    resetting.mutate();
  }

  return (
    <div className="flex flex-col gap-2">
      <div className="flex items-center gap-2 max-md:flex-wrap">
        <InputGroup dir="ltr" className="h-9 max-md:h-10">
          <InputGroupAddon>
            <Link aria-hidden />
          </InputGroupAddon>
          <InputGroupInput
            id="calendar-feed-url"
            aria-label={t("calendar.feed.url")}
            readOnly
            value={url}
            onFocus={({ target }) => target.select()}
          />
        </InputGroup>
        <Button variant="outline" size="sm" onClick={() => void copy(url)}>
          {status === "copied" ? <Check aria-hidden /> : <Copy aria-hidden />}
          {t("calendar.feed.copy")}
        </Button>
        <Button variant="ghost" size="sm" busy={resetting.isPending} onClick={() => setAsking(true)}>
          {t("calendar.feed.reset")}
        </Button>
      </div>
      <p role="status" className="sr-only">
        {status === "copied" && t("calendar.feed.copied")}
      </p>
      <FormAlert message={status === "failed" && t("calendar.feed.copyFailed")} />
      <ConfirmDialog
        open={isAsking}
        title={t("calendar.feed.resetTitle")}
        cancelLabel={t("calendar.feed.cancel")}
        confirmLabel={t("calendar.feed.reset")}
        busy={false}
        onClose={() => setAsking(false)}
        onConfirm={reset}
      >
        {t("calendar.feed.resetBody")}
      </ConfirmDialog>
    </div>
  );
}

/**
 * These names are also the last part of the text keys, and together with the steps they form keys
 * such as calendar.feed.steps.android.second. A new phone or step therefore needs its texts, one
 * per combination.
 */
const phones = ["iphone", "android"] as const;
const steps = ["first", "second", "third"] as const;

function PhoneSteps() {
  const { t } = useTranslation("settings");
  // Starts with the first of the two; the choice is kept only while this component is mounted.
  const [phone, setPhone] = useState<(typeof phones)[number]>("iphone");
  return (
    <>
      <SegmentedGroup label={t("calendar.feed.phones")}>
        {phones.map((candidate) => (
          <NavPill key={candidate} active={candidate === phone} onClick={() => setPhone(candidate)}>
            <Smartphone aria-hidden />
            {t(`calendar.feed.phone.${candidate}`)}
          </NavPill>
        ))}
      </SegmentedGroup>
      <ol className="flex flex-col gap-2">
        {steps.map((step, index) => (
          <li key={step} className="flex items-center gap-2.5 text-subtitle">
            <span className="flex size-5 shrink-0 items-center justify-center rounded-full bg-surface-inset text-muted text-xs ring-1 ring-border-subtle">
              {formatNumber(index + 1)}
            </span>
            {t(`calendar.feed.steps.${phone}.${step}`)}
          </li>
        ))}
      </ol>
    </>
  );
}
