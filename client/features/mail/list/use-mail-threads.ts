import { replaceEqualDeep } from "@tanstack/react-query";
import { useEffect, useMemo, useState } from "react";
import { rereadOlderPages } from "~/client/api/pages";
import { refreshQueries } from "~/client/base/query-cache";
import { mailPath, useMailList, useMailSearch } from "../mail-api";
import { useOpenMail } from "../reader/use-open-mail";
import { useMailAddress, useMailQuery } from "./mail-address";
import { groupMailThreads, keepOpenThread, type MailThread } from "./mail-threads";

/** What the list shows: the mailboxes, or what was found in them. */
export function useMailThreads() {
  const { source, unread = false, snoozed, id } = useMailAddress();
  const query = useMailQuery();
  const list = useMailList(query ? null : { source, unread, snoozed });
  const search = useMailSearch(query ? { q: query, source } : null);
  const mails = query ? search.data : list.items;
  const threads = useMemo(() => {
    // A mail that has been read since is still among those that were read as unread.
    const hidesRead = unread && !query;
    return groupMailThreads((mails ?? []).filter((mail) => mail.unread || !hidesRead));
  }, [mails, unread, query]);
  const { isHidden, isGone } = useOpenMail(id);
  useEffect(() => {
    if (!isHidden) return;
    // Older mails went with it, of which a circle's member hears nothing else.
    rereadOlderPages(mailPath);
    refreshQueries(mailPath);
  }, [isHidden]);
  const listed = JSON.stringify([query, source, unread, snoozed]);
  return {
    threads: useKeptThreads(threads, listed, isHidden || isGone ? undefined : id),
    /** Only some of all mails are asked for. */
    isNarrowed: query !== "" || unread || snoozed === true,
    state: query ? (search.data ? "ready" : search.isError ? "error" : "loading") : list.state,
    retry: query ? () => void search.refetch() : list.retry,
    hasMore: !query && list.hasMore,
    isLoadingMore: list.isLoadingMore,
    loadMore: list.loadMore,
  };
}

function useKeptThreads(threads: readonly MailThread[], listed: string, openId: string | undefined) {
  const [shown, setShown] = useState({ threads, listed, openId, kept: threads });
  if (shown.threads === threads && shown.listed === listed && shown.openId === openId) return shown.kept;
  const wanted = shown.listed === listed ? keepOpenThread(threads, shown.kept, openId) : threads;
  // A conversation in which nothing has changed stays the same object, which isn't drawn anew.
  const kept = replaceEqualDeep(shown.kept, wanted);
  setShown({ threads, listed, openId, kept });
  return kept;
}
