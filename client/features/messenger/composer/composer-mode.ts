import type { CircleSendMode } from "~/client/shared/circle/send-mode";

/** What a chat's composer does with a text. */
export type ComposerMode =
  | { kind: "send"; canAttach: boolean }
  | { kind: "sendAs"; owner: string; canAttach: boolean; canPrepare: boolean }
  | { kind: "prepare"; owner: string }
  /** The service has refused to send, and what is written for this messenger can't be prepared. */
  | { kind: "stuck" };

interface Chat {
  isTelegram: boolean;
  /** Whether whoever looks may change the chats of this space. */
  canChange: boolean;
}

/** Null where nobody writes. */
export function composerMode(mode: CircleSendMode, { isTelegram, canChange }: Chat): ComposerMode | null {
  switch (mode.kind) {
    case "send":
      return { kind: "send", canAttach: isTelegram };
    case "absent":
      return canChange ? { kind: "send", canAttach: isTelegram } : null;
    case "sendAs":
      return { kind: "sendAs", owner: mode.ownerName, canAttach: isTelegram, canPrepare: isTelegram };
    case "prepare":
      if (isTelegram) return { kind: "prepare", owner: mode.ownerName };
      return canChange ? { kind: "stuck" } : null;
  }
}
