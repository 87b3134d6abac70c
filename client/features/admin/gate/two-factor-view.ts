import type { useTwoFactorStatus } from "~/client/features/auth/use-two-factor-status";

type AdminTwoFactorView =
  | { view: "waiting" }
  | { view: "error"; retrying: boolean; retry: () => void }
  | { view: "set-up" }
  | { view: "sign-in-again"; reason: "reauth" | "session" };

/** What stands between staff and the console: no second factor yet, or a session that was opened without it. */
export function adminTwoFactorView(
  query: ReturnType<typeof useTwoFactorStatus>,
  { checking, held }: { checking: boolean; held: boolean },
): AdminTwoFactorView {
  if (held) return { view: "set-up" };
  if (query.status === "pending") return { view: "waiting" };
  if (query.status === "error") return { view: "error", retrying: query.retrying, retry: query.retry };
  const { state } = query;
  if (state.status === "off") {
    return state.reauthRequired ? { view: "sign-in-again", reason: "reauth" } : { view: "set-up" };
  }
  return state.sessionPassed && checking ? { view: "waiting" } : { view: "sign-in-again", reason: "session" };
}
