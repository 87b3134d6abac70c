/*
 * Adds and removes off-limits entries and brings the cached views in line with them. An addition
 * first posts its targets, then patches the cached list and, if hiding is on, drops the matching
 * chats and mails. Whether it succeeds or fails, each mutation ends by reading the views anew.
 */
import { useMutation } from "@tanstack/react-query";
import { mapRecords } from "~/client/api/cached-records";
import { currentCircleScope, noteSpace } from "~/client/api/circle-header";
import { showFailure } from "~/client/api/notices";
import { rereadOlderPages } from "~/client/api/pages";
import { changeAnswers, isAtOrBelow, pathOfKey, queryClient, readAnew } from "~/client/base/query-cache";
import { dialogsPath, messengerPath } from "~/client/shared/chats/chats-api";
import {
  createOffLimits,
  type OffLimitsEntry,
  type OffLimitsTarget,
  offLimitsPath,
  offLimitsQueryKey,
  useDeleteOffLimits,
} from "../off-limits-api";
import { findOffLimitsChat, isSenderOffLimits } from "./find";
import { useOffLimitsHidden } from "./use-off-limits";

const mailPath = "/v1/mail";
const viewPaths = [offLimitsPath, dialogsPath, `${messengerPath}/search`, mailPath, "/v1/proposals"];

/** Reads everything anew that looks otherwise with another list. */
export function renewOffLimitsViews(): Promise<void> {
  rereadOlderPages(mailPath);
  return readAnew(...viewPaths);
}

/** Makes things off-limits and takes them back. Either lasts until the screens show it. */
export function useOffLimitsChanges() {
  const { hidden } = useOffLimitsHidden();
  // onSettled hands back the promise of the rereading, and the mutation stays pending until that
  // ends, so isAdding and isRemoving cover it too.
  const settings = { onError: (error: Error) => void showFailure(error), onSettled: renewOffLimitsViews };
  const adding = useMutation({
    mutationFn: (targets: readonly OffLimitsTarget[]) => addOffLimits(targets, hidden),
    ...settings,
  });
  const removing = useDeleteOffLimits({ mutation: settings });
  return {
    /** Rejects when it couldn't be done, which has been told by then. */
    add: adding.mutateAsync,
    isAdding: adding.isPending,
    remove: (id: string) => removing.mutate(id),
    isRemoving: removing.isPending,
  };
}

/** One after another: what was added before a failure stays. */
async function addOffLimits(targets: readonly OffLimitsTarget[], isHidden: boolean): Promise<void> {
  // Taken before the first await, so that all targets go to the same circle even if another is
  // opened meanwhile.
  const circle = currentCircleScope();
  const isInPlace = noteSpace(circle);
  const created: OffLimitsEntry[] = [];
  // A failure leaves the function here and skips the cache patch; entries created before it show
  // up through the rereading.
  for (const target of targets) created.push(await createOffLimits(target, { circle }));
  if (!isInPlace(offLimitsPath)) return;
  // A list that hasn't been read stays unread, as the new entries alone would pass for the whole
  // of it.
  queryClient.setQueryData(offLimitsQueryKey(), (entries) => entries && withEntries(entries, created));
  if (isHidden) takeOutOfLists(created);
}

/**
 * A rereading may already have brought a new entry: ids 1 and 2 with 2 and 3 added give 1, 2, 3.
 */
const withEntries = (entries: readonly OffLimitsEntry[], added: readonly OffLimitsEntry[]) => [
  ...entries,
  ...added.filter(({ id }) => entries.every((entry) => entry.id !== id)),
];

/** What was read before goes from the lists at once. */
function takeOutOfLists(entries: readonly OffLimitsEntry[]): void {
  changeAnswers(
    ({ queryKey }) => pathOfKey(queryKey) === dialogsPath,
    (chats) =>
      mapRecords(chats, (chat: { id?: unknown }) =>
        findOffLimitsChat(entries, String(chat.id)) ? null : chat,
      ),
  );
  changeAnswers(
    ({ queryKey }) => isAtOrBelow(mailPath, queryKey),
    (mails) =>
      mapRecords(mails, (mail: { sender_email?: unknown }) =>
        isSenderOffLimits(entries, String(mail.sender_email)) ? null : mail,
      ),
  );
}
