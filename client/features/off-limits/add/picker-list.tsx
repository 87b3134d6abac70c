import type { ReactNode } from "react";
import { useTranslation } from "~/client/i18n/use-translation";
import { FormAlert } from "~/client/ui/alert";
import { Button } from "~/client/ui/button";
import { Checkbox } from "~/client/ui/checkbox";
import { mergeClasses } from "~/client/ui/classes";
import { Label } from "~/client/ui/field";
import { ForeignText } from "~/client/ui/foreign-text";
import { ListPlaceholder } from "~/client/ui/list-placeholder";
import { RowList } from "~/client/ui/row-list";

/** Why there are no rows: they are still on their way, couldn't be read, or there is nothing to choose from. */
export type NoChoices =
  | { state: "pending" }
  | { state: "error"; text: string; retry: () => void }
  | { state: "empty"; text: string };

interface PickerListProps {
  /** What is listed, for assistive technology. */
  label: string;
  instead: NoChoices | undefined;
  children: ReactNode;
}

/** Keeps its height, so that the dialog stands still. Only the rows scroll. */
export function PickerList({ label, instead, children }: PickerListProps) {
  const { t } = useTranslation("errors");
  return (
    <div className="-mx-3 flex h-74 flex-col">
      {!instead && (
        <RowList
          aria-label={label}
          className="flex min-h-0 flex-1 flex-col gap-0.5 overflow-y-auto overscroll-contain pb-8 mask-b-from-88%"
        >
          {children}
        </RowList>
      )}
      {instead?.state === "pending" && <ListPlaceholder label={label} leadingClassName="size-5" />}
      {instead?.state === "empty" && (
        <p className="m-auto max-w-72 text-balance text-center text-muted">{instead.text}</p>
      )}
      {instead?.state === "error" && (
        <div className="m-auto flex max-w-72 flex-col items-center gap-3 text-balance text-center">
          <FormAlert message={instead.text} />
          <Button variant="outline" size="sm" onClick={instead.retry}>
            {t("common.retry")}
          </Button>
        </div>
      )}
    </div>
  );
}

interface PickerRowProps {
  /** It is off-limits as it is. */
  already: boolean;
  picked: boolean;
  onToggle: () => void;
  leading: ReactNode;
  title: string;
  subtitle?: string | undefined;
}

export function OffLimitsPickerRow({ already, picked, onToggle, leading, title, subtitle }: PickerRowProps) {
  return (
    <li>
      <Label
        className={mergeClasses(
          "relative h-13 w-full gap-3 rounded-lg px-3 transition-colors duration-fast",
          already ? "opacity-55" : "hover:bg-surface-hover",
          picked && "bg-surface-active hover:bg-surface-active",
        )}
      >
        {leading}
        <span className="flex min-w-0 flex-1 flex-col">
          <ForeignText className="text-row-title">{title}</ForeignText>
          {subtitle && <span className="truncate font-normal text-muted text-subtitle">{subtitle}</span>}
        </span>
        <Checkbox
          data-slot="list-row-control"
          tabIndex={-1}
          checked={picked || already}
          disabled={already}
          onCheckedChange={onToggle}
          className="disabled:opacity-100"
        />
      </Label>
    </li>
  );
}
