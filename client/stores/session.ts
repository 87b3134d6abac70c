import { create } from "zustand";
import type { AuthSession } from "~/desktop/shared/contracts/auth";
import { queryClient } from "./query-cache";

export type AuthMethod = NonNullable<AuthSession["method"]>;

/** The credentials of one signed-in session. A browser keeps the refresh token in a cookie and has none here. */
export interface SessionTokens {
  token: string;
  refreshToken: string | null;
  accountId?: string;
  /** Given by a sign-in; a refresh keeps the one that is known. */
  method?: AuthMethod;
}

interface SessionState {
  token: string | null;
  refreshToken: string | null;
  accountId: string | null;
  authMethod: AuthMethod | null;
  /** Raised with every change of credentials, so that a refresh can tell whether it came too late. */
  sessionGeneration: number;
  /** Raised by signing in, switching the account and signing out, but not by a token refresh. */
  signInCount: number;
  emailVerificationRequired: boolean;
  /** Whether the desktop keeps the session across restarts. */
  persistSession: boolean;
}

interface SessionActions {
  setPersistSession: (persistSession: boolean) => void;
  setToken: (token: string | null) => void;
  setRefreshToken: (refreshToken: string | null) => void;
  setSession: (session: SessionTokens) => void;
  switchAccount: (session: SessionTokens) => void;
  setEmailVerificationRequired: (required: boolean) => void;
  signOut: () => void;
}

export const AuthSessionStore = create<SessionState & SessionActions>()((set) => {
  function changeCredentials(
    change: (state: SessionState) => Partial<SessionState>,
    isNewSignIn = false,
  ): void {
    set((state) => {
      const changed = change(state);
      return {
        ...changed,
        sessionGeneration: state.sessionGeneration + 1,
        signInCount: state.signInCount + (isNewSignIn || isAnotherSignIn(state, changed) ? 1 : 0),
      };
    });
  }

  return {
    token: null,
    refreshToken: null,
    accountId: null,
    authMethod: null,
    sessionGeneration: 0,
    signInCount: 0,
    emailVerificationRequired: false,
    persistSession: true,

    setPersistSession: (persistSession) => set({ persistSession }),
    setToken: (token) => changeCredentials(() => ({ token })),
    setRefreshToken: (refreshToken) => changeCredentials(() => ({ refreshToken })),
    setSession: ({ token, refreshToken, accountId = null, method }) =>
      changeCredentials((state) => ({
        token,
        refreshToken,
        accountId,
        authMethod: method ?? state.authMethod,
      })),
    switchAccount: ({ token, refreshToken, accountId = null, method = null }) => {
      queryClient.clear();
      changeCredentials(
        () => ({ token, refreshToken, accountId, authMethod: method, emailVerificationRequired: false }),
        true,
      );
    },
    setEmailVerificationRequired: (emailVerificationRequired) => set({ emailVerificationRequired }),
    signOut: () => {
      queryClient.clear();
      changeCredentials(
        () => ({
          token: null,
          refreshToken: null,
          accountId: null,
          authMethod: null,
          emailVerificationRequired: false,
          persistSession: true,
        }),
        true,
      );
    },
  };
});

function isAnotherSignIn(before: SessionState, change: Partial<SessionState>): boolean {
  const after = { ...before, ...change };
  if ((before.token === null) !== (after.token === null)) return true;
  return before.accountId !== null && after.accountId !== null && before.accountId !== after.accountId;
}

/**
 * Notes who is signed in now. The answer tells later whether that is still so: ask it after every wait, before
 * an answer or a roll-back changes the cache or the screen.
 */
export function noteSignIn(): () => boolean {
  const { signInCount } = AuthSessionStore.getState();
  return () => AuthSessionStore.getState().signInCount === signInCount;
}
