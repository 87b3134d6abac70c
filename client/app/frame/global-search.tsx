import { lazy, Suspense, useEffect, useEffectEvent, useState } from "react";
import { useActiveCircleId } from "~/client/shared/circle/active-circle";
import { isShortcut } from "~/client/ui/shortcut";
import { FrameDialogStore } from "./frame-dialogs";

const GlobalSearchDialog = lazy(async () => ({
  default: (await import("./global-search-dialog")).GlobalSearchDialog,
}));

/** The search over everything, reached by Ctrl+K from any screen. Each space has its own. */
export function GlobalSearch() {
  return <SearchOfSpace key={useActiveCircleId() ?? "own"} />;
}

/** What was typed is there again the next time. */
function SearchOfSpace() {
  const { open, show, close } = FrameDialogStore();
  const isOpen = open === "search";
  const [text, setText] = useState("");
  const [wasOpened, setOpened] = useState(false);
  if (isOpen && !wasOpened) setOpened(true);

  const onKeyDown = useEffectEvent((event: KeyboardEvent) => {
    if (!isShortcut("k", event)) return;
    event.preventDefault();
    if (event.repeat) return;
    if (isOpen) close();
    else show("search");
  });
  useEffect(() => {
    const listen = (event: KeyboardEvent) => onKeyDown(event);
    window.addEventListener("keydown", listen);
    return () => window.removeEventListener("keydown", listen);
  }, []);

  return (
    wasOpened && (
      <Suspense>
        <GlobalSearchDialog isOpen={isOpen} onClose={close} text={text} onTextChange={setText} />
      </Suspense>
    )
  );
}
