/*
 * Gates the sending of a draft on its findings and applies the repairs that they offer. One
 * function adds a finding of its own, computed from the body, and throws until the caller has seen
 * each id; the other returns a copy of the action with one stored finding mended and removed.
 */
import { z } from "zod";
import type { FindingRecord } from "~/service/chat/protocol";
import { Refusal } from "~/service/core/refusal";
import type { MediaFile } from "~/service/media/routes";
import { draftFileOf, type Proposal, type ProposalAction } from "./store";

const missingFile: FindingRecord = {
  id: "missing-file",
  message: "The text speaks of a file, but none is attached.",
  fix: { kind: "pick_file" },
};

/**
 * JavaScript's \b knows only ASCII word characters, so the Arabic and Russian forms go without it.
 */
const speaksOfFile = /\battached\b|\battachment\b|مرفق|во вложении/i;

/** Holds a draft back as long as something is found that its sender hasn't seen, and tells what. */
export function holdBack(
  action: ProposalAction,
  seen: readonly string[],
  note: (findings: FindingRecord[]) => void,
) {
  const { findings: known = [], attachments = [], body = "" } = action;
  const isMissing = speaksOfFile.test(body) && attachments.length === 0;
  // A stored missing-file finding is dropped and judged anew, so it never appears twice and goes
  // once a file is attached.
  const findings = [...known.filter(({ id }) => id !== missingFile.id), ...(isMissing ? [missingFile] : [])];
  // With no findings, every() is true and the draft passes.
  if (findings.every(({ id }) => seen.includes(id))) return;
  note(findings);
  throw new Refusal(409, { code: "pre_send_findings", fields: { findings } });
}

export const fixRequest = z.strictObject({
  action: z.int().min(0),
  finding: z.string(),
  file: z.string().optional(),
});

/** The draft as a finding's fix leaves it. */
export function fixFinding(
  { inner: { fixes = {} } }: Proposal,
  action: ProposalAction,
  { finding, file }: z.infer<typeof fixRequest>,
  fileOf: (id: string) => MediaFile,
): ProposalAction {
  const { findings = [], attachments = [] } = action;
  const found = findings.find(({ id }) => id === finding);
  if (!found) throw new Refusal(409, { code: "finding_gone" });
  // A given file wins over the fix stored under the finding's id.
  const change = file ? { attachments: [...attachments, draftFileOf(fileOf(file))] } : fixes[finding];
  if (!change) throw new Refusal(422, { code: "fix_unavailable" });
  return { ...action, ...change, findings: findings.filter((one) => one !== found) };
}
