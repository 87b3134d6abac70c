/*
 * Builds the memory page around the address, which supplies the search, the category, the view and
 * the contact to open. The permissions decide which buttons and handlers exist at all. The parts
 * below get their deeds through a context, while the header and the toolbar get theirs as props;
 * whatever needs a dialog goes through the same `open`, so one dialog state serves the whole page.
 * Clearing everything takes two steps: the toolbar asks for a dialog, and the dialog gets the
 * mutation whose progress the toolbar shows.
 */
import { Plus, UserPlus, UsersRound } from "lucide-react";
import { useMemo } from "react";
import { showFailure } from "~/client/api/notices";
import { useTranslation } from "~/client/i18n/use-translation";
import { Button } from "~/client/ui/button";
import { IconButton } from "~/client/ui/icon-button";
import { PageHeader } from "~/client/ui/page-header";
import { MemoryBody } from "./board/memory-body";
import { type MemoryDesk, MemoryDeskContext } from "./deeds/memory-deeds";
import { useMemoryPermissions } from "./deeds/memory-rights";
import { MemoryDialogs } from "./dialogs/memory-dialogs";
import { type MemoryDialog, useMemoryDialogs } from "./dialogs/use-memory-dialogs";
import { useMemoryListState } from "./entries/use-memories";
import { useDeleteAllMemories, useKeepMemory } from "./memory-api";
import { useMemoryAddress } from "./toolbar/memory-address";
import { MemoryTools } from "./toolbar/memory-tools";

/**
 * Stands outside the component, so that both mutations get the same object on each render.
 */
const saysFailure = { mutation: { onError: (error: Error) => showFailure(error) } };

/** What the assistant remembers about the user and the people around them: to be read, corrected and deleted. */
export function MemoryScreen() {
  const { t } = useTranslation("memory");
  const { address, show } = useMemoryAddress();
  // A view that doesn't exist also ends up here as the board, because the schema turns
  // `?view=grid` into undefined.
  const { view = "board" } = address;
  const rights = useMemoryPermissions();
  const found = useMemoryListState(address);
  // The count below asks `found.list.state` afresh, since a test of this copy wouldn't narrow the
  // type of `found.list`.
  const { state } = found.list;
  const clearing = useDeleteAllMemories(saysFailure);
  const { mutate: keep } = useKeepMemory(saysFailure);
  // Whoever may not open people gets undefined here, so that a link with `?contact=p` hands no
  // contact to the dialogs.
  const linkedContact = rights.canOpenPeople ? address.contact : undefined;
  const { dialog, opening, open, close } = useMemoryDialogs(linkedContact, () =>
    show({ contact: undefined }),
  );

  // Whatever reads the context renders again when this object changes. It is kept only as long as
  // `rights`, `keep` and `open` stay the same objects.
  const desk = useMemo(
    (): MemoryDesk => ({
      deedsFor: rights.deedsFor,
      act: {
        keep: ({ id }) => keep(id),
        // A contact is handed over by its identifier, a memory as a whole. Null in either place
        // stands for a new one, as in the header's buttons.
        open: ({ id }) => open({ kind: "contact", contactId: id }),
        edit: (memory) => open({ kind: "edit", memory }),
        delete: (memory) => open({ kind: "delete", memory }),
      },
    }),
    [rights, keep, open],
  );

  // The status paragraph stays in place even while it is empty: screen readers announce a change
  // within a live region, and may miss one that appears together with its text.
  return (
    <MemoryDeskContext value={desk}>
      <PageHeader
        title={t("title")}
        subtitle={t("description")}
        showsSubtitle
        help={t("help")}
        actions={<MemoryActions rights={rights} onOpen={open} />}
      />
      <p role="status" className="sr-only">
        {found.list.state === "ready" && t("resultCount", { count: found.list.memories.length })}
        {state === "noMatches" && t("noResultsAnnouncement")}
      </p>
      <div className="relative isolate flex min-h-0 flex-1 flex-col">
        <MemoryTools
          view={view}
          clearing={
            rights.isOwner
              ? {
                  isPossible: state === "ready" || state === "noMatches",
                  isRunning: clearing.isPending,
                  // Deletes nothing yet. It is possible under `noMatches` too, since filters that
                  // find nothing don't mean that nothing is stored.
                  onAsk: () => open({ kind: "clearAll" }),
                }
              : undefined
          }
        />
        <MemoryBody
          view={view}
          found={found}
          onAdd={rights.canAdd ? () => open({ kind: "edit", memory: null }) : undefined}
          onClearFilters={() => show({ q: undefined, category: undefined })}
        />
      </div>
      <MemoryDialogs dialog={dialog} opening={opening} onClose={close} onClearAll={clearing.mutate} />
    </MemoryDeskContext>
  );
}

interface MemoryActionsProps {
  rights: ReturnType<typeof useMemoryPermissions>;
  onOpen: (dialog: MemoryDialog) => void;
}

/** A phone has room for their icons alone. */
function MemoryActions({ rights, onOpen }: MemoryActionsProps) {
  const { t } = useTranslation("memory");
  // Below `md` the buttons shrink to bare squares. Their words are hidden with `sr-only` and not
  // left out, because they are the buttons' only names.
  const onPhone = "max-md:size-9 max-md:border-transparent max-md:p-0 max-md:text-muted";
  return (
    <>
      {rights.isOwner && (
        <Button
          variant="ghost"
          size="sm"
          className={`text-muted ${onPhone}`}
          onClick={() => onOpen({ kind: "importPeople" })}
        >
          <UsersRound aria-hidden className="size-4.5 md:hidden" />
          <span className="max-md:sr-only">{t("contacts.import.title")}</span>
        </Button>
      )}
      {rights.canAddPeople && (
        <Button
          variant="outline"
          size="sm"
          className={onPhone}
          onClick={() => onOpen({ kind: "contact", contactId: null })}
        >
          <UserPlus aria-hidden className="size-4.5 md:hidden" />
          <span className="max-md:sr-only">{t("contacts.newContact")}</span>
        </Button>
      )}
      {rights.canAdd && (
        <IconButton
          icon={Plus}
          size="icon-md"
          className="md:size-8.5"
          label={t("actions.add")}
          title={t("actions.add")}
          onClick={() => onOpen({ kind: "edit", memory: null })}
        />
      )}
    </>
  );
}
