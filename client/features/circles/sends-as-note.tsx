import { UsersRound } from "lucide-react";
import { useTranslation } from "~/client/i18n/use-translation";

/** Stands in a composer whose words go out in the owner's name. */
export function SendsAsNote({ owner }: { owner: string }) {
  const { t } = useTranslation("circle");
  return (
    <p className="flex items-center gap-2 text-muted text-subtitle">
      <UsersRound aria-hidden className="size-4 shrink-0" strokeWidth={1.75} />
      {t("send.sendsAs", { owner })}
    </p>
  );
}
