import { randomUUID } from "node:crypto";
import type { Account } from "~/service/account/accounts";
import type { Clock } from "~/service/core/clock";
import { idOf } from "~/service/core/ids";
import { cast } from "~/service/sample/cast";
import { backupName, firstBackups } from "./backups";
import { firstExports } from "./exports";

export type AuditEntry = {
  id: string;
  at: string;
  /** Null for what the service did by itself. */
  actor_email: string | null;
  action: string;
  target: string | null;
  detail: Record<string, unknown> | null;
};

/** What was done, such as "backup.create", to what, and what else there is to know. */
type Deed = Pick<AuditEntry, "action"> & Partial<Pick<AuditEntry, "target" | "detail">>;

/** The newest entries that the console shows. */
const shown = 100;

export type Audit = ReturnType<typeof createAudit>;

/** The trail of what staff do. Nothing is ever taken out of it. */
export function createAudit(clock: Clock) {
  const entries = sampleEntries(clock);
  return {
    /** Legal exports are shown to owners alone. */
    newest: ({ isOwner }: Pick<Account, "isOwner">) =>
      entries.filter(({ action }) => isOwner || !action.startsWith("export.legal")).slice(0, shown),
    note(actor: Pick<Account, "email"> | null, { action, target = null, detail = null }: Deed) {
      const at = new Date(clock.now()).toISOString();
      entries.unshift({ id: randomUUID(), at, actor_email: actor?.email ?? null, action, target, detail });
    },
  };
}

const { amina, jonas } = cast;

function sampleEntries(clock: Clock): AuditEntry[] {
  const entry = (
    day: number,
    time: string,
    actor: Pick<Account, "email"> | null,
    deed: Deed,
  ): AuditEntry => ({
    id: idOf("audit", String(day), time, deed.action),
    at: clock.since(day, time),
    actor_email: actor?.email ?? null,
    target: null,
    detail: null,
    ...deed,
  });
  const signIn = { action: "auth.sign_in", detail: { mfa: true } };
  const expired = backupName(Date.parse(clock.at(-33, "06:10")));
  return [
    entry(0, "09:47", amina, signIn),
    ...firstBackups.map(([day, time]) =>
      entry(day, time, amina, {
        action: "backup.create",
        target: backupName(Date.parse(clock.since(day, time))),
      }),
    ),
    entry(-1, "18:29", jonas, signIn),
    entry(-3, "06:10", null, { action: "backup.expire", target: expired, detail: { age_days: 30 } }),
    ...firstExports.map(({ kind, email, day, time, reason }) =>
      entry(day, time, amina, { action: `export.${kind}`, target: email, detail: { reason } }),
    ),
    entry(-5, "11:02", amina, signIn),
  ].sort((one, other) => other.at.localeCompare(one.at));
}
