import { useEffect, useEffectEvent, useState } from "react";
import { useActiveCircleId } from "~/client/shared/circle/active-circle";
import { lazyLayer } from "~/client/shared/lazy-layer";
import { isShortcut } from "~/client/ui/shortcut";
import { FrameDialogStore } from "./frame-dialogs";

const GlobalSearchDialog = lazyLayer(
  ["circle"],
  async () => (await import("./global-search-dialog")).GlobalSearchDialog,
);

/** The search over everything, reached by Ctrl+K from any screen. Each space has its own. */
export function GlobalSearch() {
  return <SearchOfSpace key={useActiveCircleId() ?? "own"} />;
}

/** What was typed is there again the next time. */
function SearchOfSpace() {
  const { open, show, close } = FrameDialogStore();
  const isOpen = open === "search";
  const [text, setText] = useState("");

  const toggle = useEffectEvent((event: KeyboardEvent) => {
    if (!isShortcut("k", event)) return;
    event.preventDefault();
    if (event.repeat) return;
    if (isOpen) close();
    else show("search");
  });
  useEffect(() => {
    const listen = (event: KeyboardEvent) => toggle(event);
    addEventListener("keydown", listen);
    return () => removeEventListener("keydown", listen);
  }, []);

  return <GlobalSearchDialog open={isOpen} onClose={close} text={text} onTextChange={setText} />;
}
