import { useTranslation } from "~/client/i18n/use-translation";

interface StepDotsProps {
  current: number;
  total: number;
}

/** How far the set-up of an account has come. */
export function StepDots({ current, total }: StepDotsProps) {
  const { t } = useTranslation("auth");
  return (
    <div
      role="img"
      aria-label={t("onboarding.stepOf", { current, total })}
      className="flex justify-center gap-1.5"
    >
      {Array.from({ length: total }, (_, index) => (
        <span
          // biome-ignore lint/suspicious/noArrayIndexKey: a mark is its place
          key={index}
          className={
            index + 1 === current
              ? "h-1.5 w-6 rounded-full bg-primary"
              : "size-1.5 rounded-full bg-border-strong"
          }
        />
      ))}
    </div>
  );
}
