/*
 * Renders the path to the open folder, with buttons for the places above it and plain text for the
 * folder itself. The root isn't part of the breadcrumbs: it is drawn first, under the provider's
 * name, and the crumbs follow in the order given, which has to run from the top down. A press
 * changes only the address, so no state is kept here.
 */
import { ChevronRight } from "lucide-react";
import { Fragment } from "react";
import { useTranslation } from "~/client/i18n/use-translation";
import { useChangeAddress } from "~/client/shared/use-change-address";
import { focusRingClass, mergeClasses, rtlMirrorClass } from "~/client/ui/classes";
import { ForeignText } from "~/client/ui/foreign-text";
import type { StorageCrumb } from "../storage-api";
import type { StorageProvider } from "../storage-params";

interface StorageBreadcrumbsProps {
  provider: StorageProvider;
  breadcrumbs: readonly StorageCrumb[];
}

/** The way from a drive's root to the open folder, and back. */
export function StorageBreadcrumbs({ provider, breadcrumbs }: StorageBreadcrumbsProps) {
  const { t } = useTranslation("storage");
  const show = useChangeAddress();
  // An undefined folder means the drive's root. The search text is dropped along with the move, or
  // the address would still ask for a search.
  const open = (folder: string | undefined) => show({ folder, q: undefined });
  // Without breadcrumbs the root's button stands alone. Otherwise the last crumb, at index length
  // - 1, is the current place and can't be pressed.
  return (
    <nav
      aria-label={t("crumbs.label")}
      className="flex min-h-9 flex-wrap items-center gap-x-1.5 text-muted text-subtitle"
    >
      <CrumbButton name={t(`providers.${provider}`)} onClick={() => open(undefined)} />
      {breadcrumbs.map(({ id, name }, index) => (
        <Fragment key={id}>
          <ChevronRight
            aria-hidden
            className={mergeClasses("size-3.5 shrink-0 text-faint", rtlMirrorClass)}
          />
          {index === breadcrumbs.length - 1 ? (
            <span aria-current="location" className="flex min-w-0 font-medium text-foreground">
              <ForeignText>{name}</ForeignText>
            </span>
          ) : (
            <CrumbButton name={name} onClick={() => open(id)} />
          )}
        </Fragment>
      ))}
    </nav>
  );
}

const CrumbButton = ({ name, onClick }: { name: string; onClick: () => void }) => (
  <button
    type="button"
    onClick={onClick}
    className={mergeClasses(
      focusRingClass,
      "flex min-h-6 min-w-0 items-center rounded-sm hover:text-foreground",
    )}
  >
    <ForeignText>{name}</ForeignText>
  </button>
);
