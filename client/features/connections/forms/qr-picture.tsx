import { useTranslation } from "~/client/i18n/use-translation";

/** The code that a phone scans. Phones find it on white only. */
export function QrPicture({ picture, provider }: { picture: string; provider: string }) {
  const { t } = useTranslation("integrations");
  return (
    <img
      src={picture}
      alt={t("connect.qrAlt", { provider })}
      className="my-2 box-content size-48 self-center rounded-2xl bg-qr-surface p-4 ring-1 ring-border-default"
    />
  );
}
