import { randomBytes } from "node:crypto";

/** The accounts' ties to the bot: a code that is waiting to be used, or null once the chat is linked. */
export function createTelegramLinks() {
  const codes = new Map<string, string | null>();

  return {
    isLinked: (accountId: string) => codes.get(accountId) === null,
    /** The code in the link that an account may open. */
    codeOf(accountId: string): string {
      const code = codes.get(accountId) ?? randomBytes(12).toString("base64url");
      codes.set(accountId, code);
      return code;
    },
    isWaiting: (code: string) => [...codes.values()].includes(code),
    link(code: string) {
      for (const [accountId, known] of codes) if (known === code) codes.set(accountId, null);
    },
    handOut: (accountId: string) => ({ linked: codes.get(accountId) === null }),
    forget: (accountId: string) => codes.delete(accountId),
  };
}
