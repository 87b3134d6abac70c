/*
 * Lays out the drives screen from two hooks: the browser object carries what is listed, its state
 * and the handlers, and the view hook carries how the sections are shown. An unconnected state
 * replaces toolbar and list altogether. Otherwise the toolbar stays, and the scrolling area below
 * it swaps between skeletons, an error with a retry, and a section for each provider. The preview
 * dialog stands outside these branches, so it is mounted in each state.
 */
import { CloudOff } from "lucide-react";
import { useLayoutEffect, useRef } from "react";
import { NotConnected } from "~/client/features/connections/not-connected";
import { useTranslation } from "~/client/i18n/use-translation";
import { LoadError } from "~/client/ui/load-error";
import { PageHeader } from "~/client/ui/page-header";
import { scrollerAround } from "~/client/ui/scroller-around";
import { Skeleton } from "~/client/ui/skeleton";
import { StorageSection } from "./browse/storage-section";
import { StorageToolbar } from "./browse/storage-toolbar";
import { useStorageBrowser } from "./browse/use-storage-browser";
import { useStorageView } from "./browse/use-storage-view";
import { StoragePreviewDialog } from "./preview/storage-preview-dialog";

/** The user's cloud drives as they are at their providers. */
export function StorageScreen() {
  const { t } = useTranslation("storage");
  // Kept whole as well as taken apart below: the toolbar gets it spread as props, so a field added
  // to the hook's result reaches the toolbar too.
  const browser = useStorageBrowser();
  const { view, onViewChange } = useStorageView();
  const { state, sections, previewFile, onPreviewClose } = browser;
  return (
    <>
      <PageHeader title={t("title")} subtitle={t("description")} showsSubtitle help={t("help")} />
      {state === "unconnected" ? (
        <NotConnected
          icon={CloudOff}
          title={t("empty.notConnectedTitle")}
          description={t("empty.notConnectedBody")}
          linkLabel={t("empty.connect")}
        />
      ) : (
        <>
          <StorageToolbar {...browser} view={view} onViewChange={onViewChange} />
          <div className="flex min-h-0 flex-1 flex-col overflow-y-auto overscroll-contain px-4 pt-2 pb-16 md:ps-6 md:pe-5">
            <Beginning key={browser.place} />
            {state === "loading" ? (
              <div aria-busy="true" className="flex flex-col gap-3">
                <Skeleton className="h-24 rounded-xl" />
                <Skeleton className="h-24 rounded-xl" />
              </div>
            ) : state === "error" ? (
              <LoadError title={t("empty.errorTitle")} onRetry={browser.retry} />
            ) : (
              <div className="flex flex-col gap-8">
                {sections.map((section) => (
                  <StorageSection
                    key={section.provider}
                    section={section}
                    view={view}
                    isSearching={browser.isSearching}
                    hasHeading={browser.hasHeadings}
                    onOpen={browser.onOpen}
                  />
                ))}
              </div>
            )}
          </div>
        </>
      )}
      <StoragePreviewDialog file={previewFile} onClose={onPreviewClose} />
    </>
  );
}

/** Whoever comes to another folder finds it from its first file on. */
function Beginning() {
  const beginning = useRef<HTMLSpanElement>(null);
  // Runs once per mount. The screen gives this component browser.place as its key, so a new place
  // mounts a new one and scrolls again; without the key, the position of the last folder would
  // remain. A layout effect runs before the browser paints, so the old position does not flash up.
  useLayoutEffect(() => {
    scrollerAround(beginning.current)?.scrollTo(0, 0);
  }, []);
  // Empty, and there to give the effect a node inside the scrolling area from which to look for
  // the scroller.
  return <span ref={beginning} />;
}
