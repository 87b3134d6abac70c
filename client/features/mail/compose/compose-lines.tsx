import { type ReactNode, useId } from "react";
import { useTranslation } from "~/client/i18n/use-translation";
import { mergeClasses } from "~/client/ui/classes";
import { NavPill, SegmentedGroup } from "~/client/ui/nav-pill";
import { SourceMark } from "~/client/ui/source-mark";
import type { MailSource } from "../mail-params";
import { sourceMarkClasses } from "../reader/mail-looks";

const lineClass = "flex h-11 min-w-0 shrink-0 items-center border-border-subtle border-b";
const labelClass = "w-18 shrink-0 text-faint text-subtitle sm:w-20";

interface ComposeLineProps {
  name: string;
  label: string;
  placeholder: string;
  /** Addresses run from left to right in every language. */
  isAddresses?: boolean;
  value: string;
  readOnly: boolean;
  onChange: (value: string) => void;
  children?: ReactNode;
}

/** A line of the mail's head. The one that is written in has a golden edge. */
export function ComposeLine({
  label,
  isAddresses = false,
  value,
  onChange,
  children,
  ...input
}: ComposeLineProps) {
  const id = useId();
  return (
    <div
      className={mergeClasses(lineClass, "transition-colors duration-fast focus-within:border-border-focus")}
    >
      <label htmlFor={id} className={labelClass}>
        {label}
      </label>
      <input
        id={id}
        dir={isAddresses ? "ltr" : "auto"}
        autoComplete="off"
        spellCheck={!isAddresses}
        className="h-full min-w-0 flex-1 text-ellipsis bg-transparent text-sm outline-none rtl:text-right"
        value={value}
        onChange={({ target }) => onChange(target.value)}
        {...input}
      />
      {children}
    </div>
  );
}

interface SourceLineProps {
  sources: readonly MailSource[];
  value: MailSource;
  disabled: boolean;
  onChange: (source: MailSource) => void;
}

/** From which mailbox it goes. */
export function SourceLine({ sources, value, disabled, onChange }: SourceLineProps) {
  const { t } = useTranslation("mail");
  return (
    <div className={lineClass}>
      <span className={labelClass}>{t("compose.fromLabel")}</span>
      <SegmentedGroup label={t("compose.fromLabel")} bare>
        {sources.map((source) => (
          <NavPill
            key={source}
            active={value === source}
            disabled={disabled}
            onClick={() => onChange(source)}
          >
            <SourceMark className={mergeClasses("h-2.5", sourceMarkClasses[source])} />
            {t(`sources.${source}`)}
          </NavPill>
        ))}
      </SegmentedGroup>
    </div>
  );
}
