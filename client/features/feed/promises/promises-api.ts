import { z } from "zod";
import { defineQuery } from "~/client/api/endpoint";
import { answerList } from "~/client/api/valid-items";
import { proposalsPath } from "~/client/features/proposals/proposals-api";
import { useCircleCapability } from "~/client/shared/circle/active-circle";

const text = z.string().optional().catch(undefined);

const promiseSchema = z.object({
  id: z.string(),
  /** What was promised, to whom and where. */
  text: z.string().catch(""),
  who: z.string().catch(""),
  channel: z.string().catch(""),
  status: z.enum(["open", "kept", "done"]).catch("open"),
  due: text,
  due_state: text,
  /** The message in which it was promised, and the one that kept it. */
  url: text,
  kept: z.object({ url: text, at: text }).optional().catch(undefined),
});
export type PromiseEntry = z.infer<typeof promiseSchema>;

const { useQuery: usePromises } = defineQuery({
  path: `${proposalsPath}/promises`,
  answer: answerList(promiseSchema),
});

const PROMISES_STALE_MS = 30_000;
const PROMISES_REFETCH_MS = 120_000;

/** What the user promised others in mails and chats. */
export function usePromiseList() {
  const enabled = useCircleCapability("needsYou.view");
  return usePromises({
    query: { enabled, staleTime: PROMISES_STALE_MS, refetchInterval: PROMISES_REFETCH_MS },
  });
}
