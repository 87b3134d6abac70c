import type { ReactNode } from "react";
import { PanelScroller } from "~/client/ui/dialog";

interface SidePanelLayoutProps {
  /** Stands beside the rest, or above it in a narrow window. */
  side: ReactNode;
  children: ReactNode;
}

/** A dialog with a floating panel at its start. */
export function SidePanelLayout({ side, children }: SidePanelLayoutProps) {
  return (
    <div className="flex min-h-0 flex-1 max-md:flex-col">
      <aside className="shrink-0 max-md:px-4 max-md:pt-4 md:m-2 md:me-0 md:w-56 md:rounded-lg md:border md:border-border-subtle md:bg-surface-sidebar md:p-2">
        {side}
      </aside>
      <div className="flex min-h-0 min-w-0 flex-1 flex-col md:min-h-104">
        <PanelScroller>{children}</PanelScroller>
      </div>
    </div>
  );
}
