import type { QueryKey } from "@tanstack/react-query";
import { useMemo } from "react";
import { create } from "zustand";
import { useShallow } from "zustand/react/shallow";
import { changeAnswers, queryClient } from "~/client/base/query-cache";
import { isAbout, type RecordChange, withChange } from "./cached-records";

/*
 * What a user changes shows at once: it lies over what the service said, until the service has answered. Then it is
 * kept, or it falls away and nothing has to be put back. So two changes at once don't undo each other, and a list
 * that is read meanwhile shows them too.
 */

interface UnsavedChange extends RecordChange {
  isInPlace: IsInPlace;
}

/** Whether the data at a path are still those of the space and the account in which the change was made. */
type IsInPlace = (path: string) => boolean;

const UnsavedChangesStore = create<{ changes: readonly UnsavedChange[] }>(() => ({ changes: [] }));

/** Shows the changes while they are being saved, and keeps them when they have been. */
export async function showWhileSaving<Answer>(
  changes: readonly RecordChange[],
  isInPlace: IsInPlace,
  save: () => Promise<Answer>,
): Promise<Answer> {
  const unsaved = changes.map((change) => ({ ...change, isInPlace }));
  UnsavedChangesStore.setState((state) => ({ changes: [...state.changes, ...unsaved] }));
  try {
    const answer = await save();
    keepChanges(changes, isInPlace);
    return answer;
  } finally {
    UnsavedChangesStore.setState((state) => ({
      changes: state.changes.filter((change) => !unsaved.includes(change)),
    }));
  }
}

/** Makes the changes in what is cached, unless that belongs to another space by now. */
export function keepChanges(changes: readonly RecordChange[], isInPlace: IsInPlace): void {
  for (const change of changes.filter(({ path }) => isInPlace(path))) {
    changeAnswers(
      ({ queryKey }) => isAbout(change, queryKey),
      (answer) => withChange(answer, change),
    );
  }
}

const withChanges = (answer: unknown, changes: readonly UnsavedChange[]): unknown =>
  changes.filter(({ path, isInPlace }) => isInPlace(path)).reduce(withChange, answer);

/** What is cached, as the user sees it. */
export function shownAnswer(queryKey: QueryKey): unknown {
  const { changes } = UnsavedChangesStore.getState();
  return withChanges(
    queryClient.getQueryData(queryKey),
    changes.filter((change) => isAbout(change, queryKey)),
  );
}

/** The selection of a query's hook, made from the answer as it is with the unsaved changes. */
export function useWithUnsaved<Select>(queryKey: QueryKey, select: Select): Select;
export function useWithUnsaved(queryKey: QueryKey, select?: (answer: unknown) => unknown) {
  const changes = UnsavedChangesStore(
    useShallow((state) => state.changes.filter((change) => isAbout(change, queryKey))),
  );
  return useMemo(() => {
    if (changes.length === 0) return select;
    return (answer: unknown) => {
      const shown = withChanges(answer, changes);
      return select ? select(shown) : shown;
    };
  }, [changes, select]);
}
