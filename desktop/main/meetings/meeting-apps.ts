import { z } from "zod";
import type { MeetingApp, MeetingSource } from "~/desktop/shared/contracts/meetings";
import { runSidecar } from "./sidecar";

interface RecorderSource {
  source: MeetingSource;
  processName: RegExp;
  /** Whether a live call in this application is offered unasked. */
  watch: boolean;
}

const RECORDER_SOURCES: readonly RecorderSource[] = [
  { source: "zoom", processName: named("zoom\\.us"), watch: true },
  { source: "teams", processName: named("microsoft teams"), watch: true },
  { source: "telemost", processName: named("telemost|телемост"), watch: true },
  {
    source: "meet",
    processName: named("google chrome|arc|safari|microsoft edge|brave browser|firefox|yandex|opera"),
    watch: false,
  },
];

/** Whole words, also with a remark behind them: "Arc", "Arc Helper (GPU)", but not "Archive Utility". */
function named(names: string): RegExp {
  return new RegExp(`(?:^|\\s)(?:${names})(?=$|[\\s(])`, "iu");
}

export function isWatched(source: MeetingSource): boolean {
  return RECORDER_SOURCES.some((row) => row.source === source && row.watch);
}

const processSchema = z.object({ pid: z.int().positive(), name: z.string() });
type RunningProcess = z.infer<typeof processSchema>;

/** The meeting applications that run now. */
export async function listMeetingApps(): Promise<MeetingApp[]> {
  const { code, stdout } = await runSidecar("capture", ["list-pids"]);
  return code === 0 ? groupApps(parseProcesses(stdout)) : [];
}

function parseProcesses(text: string): RunningProcess[] {
  try {
    const items = z.array(z.unknown()).parse(JSON.parse(text));
    return items.flatMap((item) => processSchema.safeParse(item).data ?? []);
  } catch {
    return [];
  }
}

/** One application for each row of the table that has processes, named after its main process. */
export function groupApps(processes: readonly RunningProcess[]): MeetingApp[] {
  return RECORDER_SOURCES.flatMap(({ source, processName }) => {
    const own = processes.filter(({ name }) => processName.test(name));
    const main = own.find(({ name }) => !/helper/i.test(name)) ?? own[0];
    return main ? [{ source, name: main.name, pids: own.map(({ pid }) => pid) }] : [];
  });
}
