/*
 * Declares the requests with which staff list and delete accounts, keep bans and hand out invites.
 * The exported record types are inferred from the zod schemas that parse the answers, so the two
 * can't drift apart. The list paths are constants because they serve twice, as the address that a
 * query reads and as the name under which a mutation refreshes it. Each mutation here also
 * refreshes the dashboard, which carries the audit trail.
 */
import { z } from "zod";
import { defineMutation, defineQuery } from "~/client/api/endpoint";
import { apiPath } from "~/client/api/path";
import { answerList, listOf } from "~/client/api/valid-items";
import { dashboardPath } from "./dashboard";

const ADMIN_ACCOUNTS_STALE_MS = 30_000;

const accountSchema = z.object({
  id: z.string(),
  email: z.string(),
  display_name: z.string().nullable(),
  email_verified: z.boolean(),
  /** Whether it is one of the staff. */
  admin: z.boolean(),
});
export type AdminAccount = z.infer<typeof accountSchema>;

const accountsPath = "/v1/admin/accounts";
const bansPath = "/v1/admin/bans";
const invitesPath = "/v1/admin/invites";

export const { useQuery: useAdminAccounts } = defineQuery({
  path: accountsPath,
  answer: answerList(accountSchema),
  staleTime: ADMIN_ACCOUNTS_STALE_MS,
});

export interface AccountDeletion {
  id: string;
  /** Whether the addresses that only this account has used are banned as well. */
  ban: boolean;
  reason: string;
}

export const { useMutation: useAdminDeleteAccountMutation } = defineMutation({
  name: "deleteAccount",
  method: "DELETE",
  // The ban flag and the reason go along with the path as a pair, and no body is declared for this
  // request.
  path: ({ id, ban, reason }: AccountDeletion) => [apiPath`/v1/admin/accounts/${id}`, { ban, reason }],
  answer: z.object({
    email: z.string(),
    banned: listOf(z.object({ kind: z.string(), value: z.string().optional() })),
    spared_ips: listOf(z.string()),
  }),
  // A null change stands for an entry that is gone, here the account with this id. Bans are
  // refreshed too because the deletion can add some, and invites because a deleted account loses
  // its address in used_by_all.
  keeps: (_, { id }) => ({ path: accountsPath, id, change: null }),
  refreshes: [accountsPath, bansPath, invitesPath, dashboardPath],
});

/**
 * The type and the schema below both come from this one list, so a kind added here reaches both.
 */
export const BAN_KINDS = ["email", "ip"] as const;
export type BanKind = (typeof BAN_KINDS)[number];

/**
 * A kind that isn't in BAN_KINDS becomes null instead of failing the parse, so the ban still shows
 * its value and can be lifted by its id. Whoever reads a Ban has to cope with null, although a new
 * ban needs a known kind.
 */
const banSchema = z.object({
  id: z.string(),
  kind: z.enum(BAN_KINDS).nullable().catch(null),
  value: z.string(),
  reason: z.string().nullable(),
  created_at: z.string(),
});
export type Ban = z.infer<typeof banSchema>;

export const { useQuery: useBansQuery } = defineQuery({ path: bansPath, answer: answerList(banSchema) });

export const { useMutation: useCreateBanMutation } = defineMutation({
  name: "createBan",
  path: bansPath,
  body: (ban: { kind: BanKind; value: string }) => ban,
  answer: banSchema,
  refreshes: [bansPath, dashboardPath],
});

export const { useMutation: useDeleteBanMutation } = defineMutation({
  name: "deleteBan",
  method: "DELETE",
  path: ({ id }: Pick<Ban, "id">) => apiPath`/v1/admin/bans/${id}`,
  answer: z.unknown(),
  keeps: (_, { id }) => ({ path: bansPath, id, change: null }),
  refreshes: [bansPath, dashboardPath],
});

const inviteSchema = z.object({
  code: z.string(),
  uses: z.number(),
  max_uses: z.number(),
  /** The newest first. An account that has been deleted since has no address. */
  used_by_all: listOf(z.object({ email: z.string().nullable(), used_at: z.string() })),
  expires_at: z.string().nullable(),
  revoked_at: z.string().nullable(),
  note: z.string(),
  created_at: z.string(),
});
export type Invite = z.infer<typeof inviteSchema>;

const invites = defineQuery({ path: invitesPath, answer: answerList(inviteSchema) });
export const { useQuery: useInvitesQuery } = invites;

interface NewInvites {
  count: number;
  note: string;
  max_uses: number;
  expires_at: string | null;
}

export const { useMutation: useCreateInvitesMutation } = defineMutation({
  name: "createInvites",
  path: invitesPath,
  body: (terms: NewInvites) => terms,
  // Finds the stored invites that could have come from these same terms, each keyed by its code.
  // Only the note and max_uses are compared: terms with the note "press" and 5 uses match a stored
  // "press" with 5, but not one with 1. The count and the expiry play no part.
  twins: async ({ note, max_uses }, options) =>
    (await invites.fetch(options))
      .filter((invite) => invite.note === note && invite.max_uses === max_uses)
      .map((invite) => [invite.code, [invite]]),
  answer: answerList(inviteSchema),
  refreshes: [invitesPath, dashboardPath],
});

/**
 * An invite has no id, so its code takes that place in the path.
 */
export const { useMutation: useDeleteInviteMutation } = defineMutation({
  name: "deleteInvite",
  method: "DELETE",
  path: ({ code }: Pick<Invite, "code">) => apiPath`/v1/admin/invites/${code}`,
  answer: z.unknown(),
  refreshes: [invitesPath, dashboardPath],
});
