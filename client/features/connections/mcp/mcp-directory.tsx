/*
 * Draws the searchable list of servers: a search field above either a placeholder, an error, an
 * empty notice or the rows with their fold button. The hook holds the answers, the attempts and
 * the fold, and the component draws what it returns and hands its callbacks to the rows. What the
 * component keeps itself is the way to the wanted row: one ref holds its element, another the id
 * that has been dealt with, and an effect goes there once it is drawn.
 */
import { useEffect, useRef } from "react";
import { useTranslation } from "~/client/i18n/use-translation";
import { Button } from "~/client/ui/button";
import { LoadError } from "~/client/ui/load-error";
import { SearchField } from "~/client/ui/search-field";
import { Skeleton } from "~/client/ui/skeleton";
import { SourceGrid, SourceSection } from "../source-section";
import { McpServerRow } from "./server-row";
import { useMcpDirectory } from "./use-mcp-directory";

interface McpDirectoryProps {
  /** The server that the address names. It comes into view, and connects nothing by itself. */
  wantedId: string | undefined;
}

/** Services that become tools of the assistant once they are connected. */
export function McpDirectory({ wantedId }: McpDirectoryProps) {
  const { t } = useTranslation("integrations");
  const directory = useMcpDirectory(wantedId);
  const { state, rows, total, text, setText } = directory;
  // The rows are already cut to what is in sight, so a wanted server that is folded away counts as
  // not shown. Without a wanted id nothing matches.
  const isWantedShown = rows.some(({ server }) => server.id === wantedId);
  const wantedRow = useRef<HTMLLIElement>(null);
  const arrivedId = useRef<string>(undefined);
  useEffect(() => {
    // Searching can take the row away and bring it back. Without the remembered id, its return
    // would pull the focus out of the search field.
    if (!isWantedShown || arrivedId.current === wantedId) return;
    arrivedId.current = wantedId;
    const row = wantedRow.current;
    // A row without a button takes the focus itself. The focus must not scroll, since the next
    // line brings the row to the middle.
    (row?.querySelector("button") ?? row)?.focus({ preventScroll: true });
    row?.scrollIntoView({ block: "center" });
  }, [isWantedShown, wantedId]);

  // The total also counts folded rows, so 0 means that the term found nothing. The heading gets no
  // count until there is an answer.
  return (
    <SourceSection
      title={t("mcp.title")}
      count={state === "ready" ? total : undefined}
      description={t("mcp.description")}
      tools={
        <SearchField
          label={t("mcp.searchLabel")}
          placeholder={t("mcp.searchPlaceholder")}
          className="w-full text-subtitle md:ms-auto md:w-80"
          dir={text ? "auto" : undefined}
          value={text}
          onChange={({ target }) => setText(target.value)}
        />
      }
    >
      <div tabIndex={-1} className="outline-none">
        {state === "pending" ? (
          <DirectoryPlaceholder />
        ) : state === "error" ? (
          <LoadError title={t("loadError.title")} onRetry={directory.retry} />
        ) : total === 0 ? (
          <p role="status" className="py-12 text-center text-muted text-sm">
            {t("mcp.empty")}
          </p>
        ) : (
          <>
            <SourceGrid of="rows">
              {rows.map((row) => {
                // A tabIndex of -1 lets the effect focus the row without making it a further stop
                // for the Tab key.
                const isWanted = row.server.id === wantedId;
                return (
                  <li
                    key={row.server.id}
                    ref={isWanted ? wantedRow : undefined}
                    tabIndex={isWanted ? -1 : undefined}
                    className="outline-none"
                  >
                    <McpServerRow
                      row={row}
                      isWanted={isWanted}
                      onConnect={directory.connect}
                      onDisconnect={directory.disconnect}
                    />
                  </li>
                );
              })}
            </SourceGrid>
            {directory.hiddenCount > 0 && (
              <Button variant="ghost" size="sm" className="mt-3 text-muted" onClick={directory.toggleAll}>
                {directory.showsAll ? t("mcp.showLess") : t("mcp.showAll", { count: directory.hiddenCount })}
              </Button>
            )}
          </>
        )}
      </div>
    </SourceSection>
  );
}

/**
 * Seen only while there is no answer at all. A new term keeps the rows of the one before, so
 * typing doesn't bring this back.
 */
const DirectoryPlaceholder = () => (
  <div aria-busy="true">
    <SourceGrid of="rows">
      {[1, 2, 3, 4].map((row) => (
        <li key={row}>
          <Skeleton className="h-integration-row rounded-2xl" />
        </li>
      ))}
    </SourceGrid>
  </div>
);
