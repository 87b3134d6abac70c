import { create } from "zustand";
import { isUnanswered } from "~/client/api/errors";
import { showFailure } from "~/client/api/notices";
import { onUserLeft } from "~/client/base/session";
import { toast } from "~/client/base/toast";
import { whenOnline } from "~/client/base/when-online";
import { translate } from "~/client/i18n/i18n";
import { normalizeSearchText } from "~/client/i18n/search-text";
import { pickContacts } from "~/client/platform/contact-picker";
import { exportAddressBook } from "~/client/platform/desktop";
import { type ImportOrigin, type ImportOutcome, type ImportReport, importContacts } from "../contacts-api";
import { identityDisplayValue } from "../identities";
import { type ImportErrorCode, importErrorCode } from "./import-failure";
import type { ImportSource } from "./sources";
import { hasVcards, withoutPictures } from "./vcards";

/**
 * An import first tells what would become of each person, and brings in those whom the user then chooses. It goes on
 * without its dialog, and says how it ended.
 */
export type ImportStep =
  | { kind: "pick" }
  | { kind: "reading" | "planning" | "importing"; source: ImportSource }
  | {
      kind: "preview";
      source: ImportSource;
      report: ImportReport;
      selected: ReadonlySet<number>;
      filter: string;
    }
  | { kind: "done"; source: ImportSource; report: ImportReport }
  | { kind: "error"; source: ImportSource; code: ImportErrorCode };
export type ImportPreview = Extract<ImportStep, { kind: "preview" }>;

const start: ImportStep = { kind: "pick" };

export const ContactsImportStore = create<{ step: ImportStep }>(() => ({ step: start }));

const go = (step: ImportStep) => ContactsImportStore.setState({ step });

/** Whatever is still on its way when the user leaves a run changes nothing any more. */
let lastRun = 0;

function beginRun(): () => boolean {
  const run = ++lastRun;
  return () => run === lastRun;
}

export function resetImport(): void {
  beginRun();
  go(start);
}

onUserLeft(resetImport);

let isShown = false;

/** While the dialog is open; it fades away as it was. Then all begins anew but an import that runs, which goes on without it. */
export function showImport(): () => void {
  isShown = true;
  const { step } = ContactsImportStore.getState();
  if (step.kind !== "importing") resetImport();
  return () => {
    isShown = false;
  };
}

type Read = () => Promise<ImportOrigin | ImportErrorCode | null>;

/** Finds out what an import would do. `read` gives nothing when the user thought better of it. */
async function plan(source: ImportSource, read: Read): Promise<void> {
  const isLatest = beginRun();
  const isCurrent = () => isShown && isLatest();
  try {
    go({ kind: "reading", source });
    const origin = await read();
    if (!isCurrent()) return;
    if (origin === null) return resetImport();
    if (typeof origin === "string") return go({ kind: "error", source, code: origin });
    go({ kind: "planning", source });
    const report = await importContacts({ ...origin, dry_run: true });
    if (isCurrent()) go(previewOf(source, report));
  } catch (error) {
    if (isCurrent()) go({ kind: "error", source, code: importErrorCode(error) });
  }
}

const readVcards = (source: "apple" | "vcard", text: string): ImportOrigin | "empty" =>
  hasVcards(text) ? { source, vcard: withoutPictures(text) } : "empty";

export const importFile = (file: File): Promise<void> =>
  plan("vcard", async () => readVcards("vcard", await file.text()));

/** All sources but the file, which has to be chosen first. */
export function importFrom(source: Exclude<ImportSource, "vcard">): Promise<void> {
  return plan(source, async () => {
    if (source === "apple") {
      const { vcard, count } = await exportAddressBook();
      return count === 0 ? "empty" : readVcards(source, vcard);
    }
    if (source !== "people") return { source };
    const picked = await pickContacts();
    if (picked.length === 0) return null;
    const people = picked.map(({ name = [], email = [], tel = [] }) => ({
      name: name.find((one) => one.trim() !== "") ?? "",
      identities: [
        ...email.map((value) => ({ kind: "email", value })),
        ...tel.map((value) => ({ kind: "phone", value })),
      ],
    }));
    return { source, people };
  });
}

function previewOf(source: ImportSource, report: ImportReport): ImportStep {
  const selected = rowsWhere(report, ({ name, action }) => name !== "" && action !== "skip");
  return { kind: "preview", source, report, selected, filter: "" };
}

const rowsWhere = ({ outcomes }: ImportReport, isWanted: (outcome: ImportOutcome) => boolean) =>
  new Set(outcomes.flatMap((outcome, row) => (isWanted(outcome) ? row : [])));

/** Only who has a name can be brought in. */
export const namedRows = (report: ImportReport): ReadonlySet<number> =>
  rowsWhere(report, ({ name }) => name !== "");

export function visibleRows({ report, filter }: ImportPreview): readonly number[] {
  const wanted = normalizeSearchText(filter);
  return [
    ...rowsWhere(report, ({ name, identities }) =>
      normalizeSearchText([name, ...identities.map(identityDisplayValue)].join(" ")).includes(wanted),
    ),
  ];
}

export function changePreview(change: Partial<Pick<ImportPreview, "selected" | "filter">>): void {
  const { step } = ContactsImportStore.getState();
  if (step.kind === "preview") go({ ...step, ...change });
}

export async function confirmImport({ source, report, selected }: ImportPreview): Promise<void> {
  // The second of two quick presses would be told that everybody is there already.
  if (ContactsImportStore.getState().step.kind !== "preview") return;
  const isCurrent = beginRun();
  const chosen = report.outcomes.filter(({ name }, row) => name !== "" && selected.has(row));
  go({ kind: "importing", source });
  try {
    const done = await importContacts({ ...originOf(chosen), dry_run: false });
    if (isCurrent()) finish({ kind: "done", source, report: done });
  } catch (error) {
    const end = await afterFailure(source, chosen, error, isCurrent);
    if (isCurrent()) finish(end);
  }
}

const originOf = (chosen: readonly ImportOutcome[]): ImportOrigin => ({
  source: "people",
  people: chosen.map(({ name, note, identities }) => ({
    name,
    note,
    identities: identities.map(({ kind, value, label }) => ({ kind, value, label: label ?? "" })),
  })),
});

/**
 * An answer may be lost after the service has acted, or while it still does. Whoever has nothing left to add by then is
 * there; only the others are offered again.
 */
async function afterFailure(
  source: ImportSource,
  chosen: readonly ImportOutcome[],
  error: unknown,
  isCurrent: () => boolean,
): Promise<ImportStep> {
  try {
    if (!isUnanswered(error)) throw error;
    const left = await lookAgain(() => importContacts({ ...originOf(chosen), dry_run: true }), isCurrent);
    if (left.skipped === left.total) return { kind: "done", source, report: reportOf(chosen) };
    void showFailure(error);
    return previewOf(source, left);
  } catch (failure) {
    return { kind: "error", source, code: importErrorCode(failure) };
  }
}

const lookAgainAfterMs = [2000, 5000, 15_000, 30_000, 60_000];

/** Asks until somebody answers, for as long as it is still the same user who wants to know. */
async function lookAgain<Answer>(ask: () => Promise<Answer>, isCurrent: () => boolean): Promise<Answer> {
  const look = async () => {
    if (!isCurrent()) throw new DOMException("Nobody waits for this import any more.", "AbortError");
    return ask();
  };
  for (const pauseMs of lookAgainAfterMs) {
    try {
      return await whenOnline(look);
    } catch (error) {
      if (!isUnanswered(error)) throw error;
      await new Promise((resolve) => setTimeout(resolve, pauseMs));
    }
  }
  return look();
}

/** What was planned, once it is known to have happened. */
function reportOf(outcomes: readonly ImportOutcome[]): ImportReport {
  const count = (wanted: ImportOutcome["action"]) =>
    outcomes.filter(({ action }) => action === wanted).length;
  return {
    total: outcomes.length,
    created: count("create"),
    merged: count("merge"),
    skipped: count("skip"),
    outcomes: [...outcomes],
  };
}

/** Shows how the import ended; where nobody looks at the dialog any more, in a notice. */
function finish(step: ImportStep): void {
  go(step);
  if (isShown || (step.kind !== "done" && step.kind !== "error")) return;
  const source = translate(`memory:contacts.import.sources.${step.source}`);
  if (step.kind === "done") {
    toast.success(translate("memory:contacts.import.done.headline", { source, count: step.report.total }));
  } else {
    toast.error(translate(`memory:contacts.import.errors.${step.code}`, { source }));
  }
  resetImport();
}
