/*
 * Draws the url as an SVG QR code that takes its ink from the wrapper's text colour through
 * currentColor and lets the wrapper's background show through.
 */
import { QRCodeSVG } from "qrcode.react";
import { useTranslation } from "~/client/i18n/use-translation";

/** The address for a phone's camera. */
export function FeedQrCode({ url }: { url: string }) {
  const { t } = useTranslation("settings");
  return (
    <div className="rounded-lg bg-qr-surface text-qr-ink ring-1 ring-border-default">
      <QRCodeSVG
        value={url}
        size={112}
        marginSize={2}
        bgColor="transparent"
        fgColor="currentColor"
        role="img"
        aria-label={t("calendar.feed.qr")}
      />
    </div>
  );
}
