import { create } from "zustand";
import { type CircleAccess, type CircleCapability, circleAllows } from "./access";

/** What a composer can write, and the right to send it as the owner. */
const SEND_CAPABILITY_OF = {
  "mail.write": "mail.send",
  "messengers.write": "messengers.send",
  "calendar.write": "calendar.send",
} satisfies Partial<Record<CircleCapability, CircleCapability>>;
export type WriteCapability = keyof typeof SEND_CAPABILITY_OF;

export type CircleSendMode =
  /** In the user's own space. */
  | { kind: "send" }
  /** The composer offers nothing. */
  | { kind: "absent" }
  | { kind: "sendAs"; ownerName: string }
  /** What is written waits for the owner. */
  | { kind: "prepare"; ownerName: string };

export function circleSendMode(
  access: CircleAccess,
  capability: WriteCapability,
  isRefused = false,
): CircleSendMode {
  if (access.kind === "own") return { kind: "send" };
  const { ownerName } = access;
  if (ownerName === undefined || !circleAllows(access, capability)) return { kind: "absent" };
  const canSend = !isRefused && circleAllows(access, SEND_CAPABILITY_OF[capability]);
  return { kind: canSend ? "sendAs" : "prepare", ownerName };
}

/** Whether a member can write anything that waits for the owner. */
export function circleCanPrepareSends(access: CircleAccess): boolean {
  const writes = ["mail.write", "messengers.write", "calendar.write"] as const;
  return access.kind === "circle" && writes.some((capability) => circleAllows(access, capability));
}

interface SendRefusals {
  /** What the service refused to send as the owner, and in which circle and with which levels. */
  refused: Partial<Record<WriteCapability, string>>;
  refuse: (capability: WriteCapability, place: string) => void;
}

export const CircleSendRefusalStore = create<SendRefusals>((set) => ({
  refused: {},
  refuse: (capability, place) => set(({ refused }) => ({ refused: { ...refused, [capability]: place } })),
}));

/** A refusal holds until the owner changes a level, or another circle is entered. */
export const refusalPlace = (circleId: string | null, access: CircleAccess): string =>
  JSON.stringify([circleId, access.kind === "circle" && access.levels]);
