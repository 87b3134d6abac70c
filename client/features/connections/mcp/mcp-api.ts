import { keepPreviousData } from "@tanstack/react-query";
import { z } from "zod";
import { defineMutation, defineQuery } from "~/client/api/endpoint";
import { apiPath } from "~/client/api/path";
import { answerList } from "~/client/api/valid-items";
import { authorizeDisplayOptions } from "../connections-api";

const text = z.string().catch("");
const flag = z.boolean().catch(false);

/** A service whose tools the assistant can use once it is connected. */
const serverSchema = z.object({
  id: z.string().min(1),
  name: z.string(),
  category: text,
  /** Run by the service itself, not by somebody of its community. */
  official: flag,
  host: text,
  homepage: text,
  auth: z.enum(["oauth", "none", "api_key"]),
  connected: flag,
  connectable: flag,
  reauth_required: flag,
  account_label: z.string().nullish().catch(null),
});
export type McpServer = z.infer<typeof serverSchema>;

export const mcpServersPath = "/v1/mcp/servers";

const mcpServers = defineQuery({
  path: (term: string) => [mcpServersPath, { q: term || undefined }] as const,
  answer: z.object({ items: answerList(serverSchema) }),
  staleTime: 4_000,
});

/** What a term finds; until that is known, what the one before it found. */
export const useMcpServers = (term: string, refetchInterval: number | false) =>
  mcpServers.useQuery(term, { query: { placeholderData: keepPreviousData, refetchInterval } });

/** Connects a server that lets everybody in, or says where one signs in to it. */
export const { fetch: authorizeMcpServer } = defineMutation({
  name: "authorizeMcpServer",
  path: ({ id }: { id: string }) => apiPath`/v1/mcp/servers/${id}/authorize`,
  body: authorizeDisplayOptions,
  answer: z.discriminatedUnion("method", [
    z.object({ method: z.literal("none") }),
    z.object({ method: z.literal("oauth_redirect"), authorize_url: z.string() }),
  ]),
  refreshes: [mcpServersPath],
});

export const { useMutation: useRemoveMcpServer } = defineMutation({
  name: "removeMcpServer",
  method: "DELETE",
  path: ({ id }: { id: string }) => apiPath`/v1/mcp/servers/${id}`,
  answer: z.unknown(),
  shows: ({ id }) => ({ path: mcpServersPath, id, change: { connected: false, reauth_required: false } }),
  refreshes: [mcpServersPath],
});
