import type { AuditEntry } from "../endpoints/dashboard";

/** What else there is to know of an entry, such as "size: 193148846 · kind: email". */
export function auditDetailText({ detail }: Pick<AuditEntry, "detail">): string {
  return Object.entries(detail ?? {})
    .map(([name, value]) => `${name}: ${typeof value === "object" ? JSON.stringify(value) : value}`)
    .join(" · ");
}
