/*
 * Draws one server of the directory as a row with its name, a line of status and a button. The
 * state is worked out before it gets here, and both the status and the button are chosen by its
 * kind, so a new kind has to be thought of in both. The row keeps nothing of its own: a press
 * hands the whole server to the caller, and the outcome comes back as another state.
 */
import { Plug } from "lucide-react";
import type { KeyIn } from "~/client/i18n/catalogue";
import { isolated } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import { OutsideLink } from "~/client/shared/outside-link";
import { Button } from "~/client/ui/button";
import { mergeClasses } from "~/client/ui/classes";
import { ComingSoonBadge } from "~/client/ui/status-badge";
import { singlePress } from "~/client/ui/stray-presses";
import { MarkTile } from "../provider-mark";
import { SourceRow, sourcePillClass } from "../source-row";
import type { McpServer } from "./mcp-api";
import type { ServerRow, ServerRowState } from "./server-rows";

/**
 * The check against the type makes the compiler ask for a label as soon as another way of signing
 * in is added to the schema.
 */
const authLabelKeys = {
  oauth: "mcp.auth.oauth",
  none: "mcp.auth.none",
  api_key: "mcp.auth.apiKey",
} as const satisfies Record<McpServer["auth"], KeyIn<"integrations">>;

interface McpServerRowProps {
  row: ServerRow;
  /** The address leads to it. */
  isWanted: boolean;
  onConnect: (server: McpServer) => void;
  onDisconnect: (server: McpServer) => void;
}

/**
 * The border is dashed for whatever isn't connected. A wanted row asks for a solid one and a
 * filled ground in any state, and that class comes last in the merge.
 */
export function McpServerRow({
  row: { server, state },
  isWanted,
  onConnect,
  onDisconnect,
}: McpServerRowProps) {
  const { t } = useTranslation("integrations");
  // Name and category are the service's own words and may run in another direction than the page,
  // so each gets its own bdi below.
  const { name, category, official } = server;
  return (
    <SourceRow
      mark={
        <MarkTile className="text-muted">
          <Plug className="size-4.5" strokeWidth={1.75} />
        </MarkTile>
      }
      name={
        <>
          <bdi>{name}</bdi>
          <span className="font-normal text-faint">
            &nbsp;· <bdi>{category}</bdi>
            {!official && `\u00a0· ${t("mcp.community")}`}
          </span>
        </>
      }
      status={<McpRowStatus server={server} state={state} />}
      end={<McpRowAction server={server} state={state} onConnect={onConnect} onDisconnect={onDisconnect} />}
      isDim={state.kind === "unconnectable"}
      className={mergeClasses(
        "h-full border border-border-default",
        state.kind !== "connected" && "border-dashed",
        isWanted && "border-solid bg-surface-hover",
      )}
    />
  );
}

type RowPartProps = Pick<ServerRow, "server" | "state">;

/**
 * There is no default, because the cases cover every kind of state. A kind without a case would
 * leave the line empty.
 */
function McpRowStatus({ server, state }: RowPartProps) {
  const { t } = useTranslation("integrations");
  switch (state.kind) {
    case "connected":
      // An account without a label is told by the server's host instead.
      return t("mcp.connected", { account: isolated(state.accountLabel ?? server.host) });
    // The link appears only once the attempt carries the address of the consent page. Before that
    // there is just the text, and the status role lets a screen reader hear of the change.
    case "connecting":
      return (
        <span role="status">
          {state.consentUrl ? (
            // A browser may have kept the page from opening by itself.
            <OutsideLink href={state.consentUrl}>
              {t("inline.continueWith", { provider: isolated(server.name) })}
            </OutsideLink>
          ) : (
            t("card.connecting")
          )}
        </span>
      );
    // The key of the error names its own namespace, as in "integrations:errors.consentTimedOut",
    // so it needn't belong to the texts used here.
    case "failed":
      return (
        <span role="alert" className="text-danger-text">
          {t(state.errorKey)}
        </span>
      );
    case "reauth":
      return <span className="text-feed-status-awaiting-text">{t("card.reauthHint")}</span>;
    // The reason is part of the key, so "locked" reads mcp.unconnectable.locked. Another reason
    // needs a text of that name.
    case "unconnectable":
      return t(`mcp.unconnectable.${state.reason}`);
    case "available":
      return (
        <>
          <bdi>{server.host}</bdi>&nbsp;· {t(authLabelKeys[server.auth])}
        </>
      );
  }
}

/**
 * Two kinds are left out on purpose of the type: a connecting row has a busy button without text,
 * and an unconnectable one has no button. The exact keys let the compiler notice if a further kind
 * reaches the lookup.
 */
const actionKeys = {
  connected: "card.disconnect",
  available: "card.connect",
  reauth: "card.reconnect",
  failed: "card.reconnect",
} as const satisfies Partial<Record<ServerRowState["kind"], KeyIn<"integrations">>>;

function McpRowAction({
  server,
  state,
  onConnect,
  onDisconnect,
}: RowPartProps & Pick<McpServerRowProps, "onConnect" | "onDisconnect">) {
  const { t } = useTranslation("integrations");
  if (state.kind === "unconnectable") return <ComingSoonBadge />;
  // Every state but connected leads to onConnect, so a failed server or one that wants a new
  // sign-in starts a fresh attempt. The aria-label names the button even while it is busy and has
  // no text.
  const isConnected = state.kind === "connected";
  const isBusy = state.kind === "connecting";
  return (
    <Button
      variant="outline"
      className={sourcePillClass}
      busy={isBusy}
      aria-label={t(isConnected ? "card.disconnectLabel" : "card.connectLabel", { provider: server.name })}
      // A server that comes or goes changes its place.
      onClick={singlePress(() => (isConnected ? onDisconnect : onConnect)(server))}
    >
      {!isBusy && t(actionKeys[state.kind])}
    </Button>
  );
}
