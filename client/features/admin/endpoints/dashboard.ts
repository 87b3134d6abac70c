/*
 * Declares how the dashboard and the database snapshots are read, and how a snapshot is made or
 * deleted. The dashboard path is exported because mutations in the neighbouring endpoint files
 * refresh it after a change. The snapshot mutations do so as well, since the board shows how many
 * there are and when the last was made.
 */
import { z } from "zod";
import { defineMutation, defineQuery } from "~/client/api/endpoint";
import { apiPath } from "~/client/api/path";
import { answerList } from "~/client/api/valid-items";

const ADMIN_STALE_MS = 30_000;

/** The service dumps the whole database before it answers. */
const BACKUP_CREATE_TIMEOUT_MS = 10 * 60_000;

/**
 * The detail is a record of unknown values, so its reader has to check the type of each before
 * using it.
 */
const auditEntrySchema = z.object({
  id: z.string(),
  at: z.string(),
  actor_email: z.string().nullable(),
  action: z.string(),
  target: z.string().nullable(),
  detail: z.record(z.string(), z.unknown()).nullable(),
});
export type AuditEntry = z.infer<typeof auditEntrySchema>;

/**
 * The cache ratio and last_at can be null, and whoever shows them needs something to say then.
 * Leaving either out altogether fails the parse, as nullable doesn't admit undefined.
 */
const dashboardSchema = z.object({
  accounts: z.object({ total: z.number(), new_7d: z.number() }),
  usage: z.object({
    cost_today_usd: z.number(),
    cost_7d_usd: z.number(),
    cache_hit_ratio_7d: z.number().nullable(),
  }),
  model: z.object({ flash: z.string(), pro: z.string(), fallbacks_7d: z.number() }),
  backups: z.object({ available: z.boolean(), count: z.number(), last_at: z.string().nullable() }),
  audit: answerList(auditEntrySchema),
});
export type Dashboard = z.infer<typeof dashboardSchema>;

/** Every change that staff make stands in its audit trail. */
export const dashboardPath = "/v1/admin/dashboard";

export const { useQuery: useDashboardQuery } = defineQuery({
  path: dashboardPath,
  answer: dashboardSchema,
  staleTime: ADMIN_STALE_MS,
});

const backupSchema = z.object({ name: z.string(), size_bytes: z.number(), created_at: z.string() });
export type Backup = z.infer<typeof backupSchema>;

const backupsPath = "/v1/admin/backups";

export const { useQuery: useBackupsQuery } = defineQuery({
  path: backupsPath,
  answer: answerList(backupSchema),
  staleTime: ADMIN_STALE_MS,
});

/**
 * Sends no body: the name comes back in the answer. The timeout is 10 * 60,000 = 600,000 ms, or
 * ten minutes.
 */
export const { useMutation: useCreateBackupMutation } = defineMutation({
  name: "createBackup",
  path: backupsPath,
  answer: backupSchema,
  request: { timeoutMs: BACKUP_CREATE_TIMEOUT_MS },
  refreshes: [backupsPath, dashboardPath],
});

export const { useMutation: useDeleteBackupMutation, path: backupPath } = defineMutation({
  name: "deleteBackup",
  method: "DELETE",
  path: ({ name }: Pick<Backup, "name">) => apiPath`/v1/admin/backups/${name}`,
  answer: z.unknown(),
  refreshes: [backupsPath, dashboardPath],
});
