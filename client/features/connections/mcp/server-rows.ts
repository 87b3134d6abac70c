import type { McpServer } from "./mcp-api";
import type { ServerConnect } from "./server-connects";

/** What a row says of its server. */
export type ServerRowState =
  | { kind: "connected"; accountLabel: string | null }
  | ServerConnect
  | { kind: "available" | "reauth" }
  | { kind: "unconnectable"; reason: "apiKey" | "locked" };

export interface ServerRow {
  server: McpServer;
  state: ServerRowState;
}

/** A server that is connected reads so, whatever became of the attempt. */
export function serverRowState(server: McpServer, connect?: ServerConnect): ServerRowState {
  if (server.connected) return { kind: "connected", accountLabel: server.account_label ?? null };
  if (connect) return connect;
  if (server.connectable) return { kind: server.reauth_required ? "reauth" : "available" };
  return { kind: "unconnectable", reason: server.auth === "api_key" ? "apiKey" : "locked" };
}

/** Connected servers come first, each group as the service has it. */
export const connectedFirst = (rows: readonly ServerRow[]): ServerRow[] =>
  rows.toSorted((a, b) => Number(b.server.connected) - Number(a.server.connected));
