import { useState } from "react";
import { refreshQueries } from "~/client/base/query-cache";
import { accountExportsPath } from "../endpoints/exports";
import type { ExportTarget } from "./use-export-form";

/** Whose data is about to be handed out, and whose the support has asked for since the screen was opened. */
export function useExportTargets() {
  const [target, setTarget] = useState<ExportTarget | null>(null);
  const [exported, setExported] = useState<ReadonlySet<string>>(new Set());
  return {
    target,
    exported,
    open: setTarget,
    close: () => setTarget(null),
    finish({ account: { id }, kind }: ExportTarget): void {
      setTarget(null);
      if (kind === "support") setExported((known) => new Set(known).add(id));
      refreshQueries(accountExportsPath(id));
    },
  };
}
