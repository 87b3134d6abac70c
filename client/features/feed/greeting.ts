import { queryClient } from "~/client/base/query-cache";
import { proposalsQueryOptions, splitProposals } from "~/client/features/proposals/proposals-api";
import { buildDigest, digestSize } from "./digest/digest";
import { readTasks } from "./tasks-api";

/** Whether there is anything to greet the user with. What can't be read counts as nothing. */
export async function hasSomethingToTell(): Promise<boolean> {
  const [tasks, proposals] = await Promise.all([
    readTasks().catch(() => []),
    queryClient.fetchQuery(proposalsQueryOptions({ state: "recent" })).catch(() => []),
  ]);
  return digestSize(buildDigest(tasks, new Date())) + splitProposals(proposals).waiting.length > 0;
}
