import { useMemo } from "react";
import { type CircleCapability, circleAllows } from "~/client/shared/circle/access";
import { useActiveCircle } from "~/client/shared/circle/active-circle";
import type { Memory } from "../memory-api";

/** What can be done with a memory, in the order in which it is offered. */
const memoryDeeds = ["keep", "open", "edit", "delete"] as const;
export type MemoryDeed = (typeof memoryDeeds)[number];

/** Whether it is a person, or something about one. */
const isAboutContact = ({ contact, subject_id }: Memory): boolean => Boolean(contact || subject_id);

/** What the user may do in this space. */
export function memoryRights(may: (capability: CircleCapability) => boolean) {
  const isOwner = may("owner");
  const canChange = (memory: Memory) => isOwner || (may("memory.write") && !isAboutContact(memory));
  const isOffered: Record<MemoryDeed, (memory: Memory) => boolean> = {
    keep: ({ by }) => isOwner && Boolean(by),
    open: ({ contact }) => Boolean(contact) && may("contacts.view"),
    // A person is changed in their card.
    edit: (memory) => !memory.contact && canChange(memory),
    delete: canChange,
  };
  return {
    isOwner,
    canAdd: may("memory.write"),
    canAddPeople: may("contacts.write"),
    canOpenPeople: may("contacts.view"),
    deedsFor: (memory: Memory) => memoryDeeds.filter((deed) => isOffered[deed](memory)),
  };
}

export function useMemoryPermissions() {
  const circle = useActiveCircle();
  return useMemo(() => memoryRights((capability) => circleAllows(circle, capability)), [circle]);
}
