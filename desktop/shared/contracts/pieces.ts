import { z } from "zod";

// Pages and the bridge script run under a policy that forbids eval; without
// this, the first schema probes for it and the browser reports a violation.
z.config({ jitless: true });

/** Any record passes and loses its fields. */
export const emptyRecordSchema = z.object({});

export const nothingSchema = z.undefined();

export const nonEmptyTextSchema = z.string().min(1);
