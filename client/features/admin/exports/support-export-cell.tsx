import { ExportState } from "./export-state";
import { useAccountExports } from "./use-exports";

/** What became of the export that the support asked for. */
export function SupportExportCell({ accountId }: { accountId: string }) {
  const item = useAccountExports(accountId).data?.support;
  return item ? <ExportState item={item} canDownload /> : <span className="text-faint">—</span>;
}
