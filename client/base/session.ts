import { create } from "zustand";
import type { AuthSession } from "~/desktop/shared/contracts/auth";
import { queryClient } from "./query-cache";

export type AuthMethod = NonNullable<AuthSession["method"]>;

/** The credentials of one signed-in session. A browser keeps the refresh token in a cookie and has none here. */
interface SessionTokens {
  token: string;
  refreshToken: string | null;
  /** Given by a sign-in; a refresh keeps the one that is known. */
  method?: AuthMethod;
}

interface SessionState {
  token: string | null;
  refreshToken: string | null;
  /**
   * The user whom the page serves. They stay the same when the service ends the session, so that whoever signs in
   * again finds everything as it was.
   */
  accountId: string | null;
  authMethod: AuthMethod | null;
  /** Raised with every change of credentials, so that a refresh can tell whether it came too late. */
  sessionGeneration: number;
  /** Raised by signing in and out, but not by a token refresh. */
  signInCount: number;
  emailVerificationRequired: boolean;
  /** Whether the desktop keeps the session across restarts. */
  persistSession: boolean;
}

interface SessionActions {
  setPersistSession: (persistSession: boolean) => void;
  setSession: (session: SessionTokens) => void;
  /** Says whose session it is, as soon as an answer of the service tells. */
  setAccount: (accountId: string) => void;
  setEmailVerificationRequired: (required: boolean) => void;
  /** The session is over. */
  signOut: () => void;
  /** The session is over, and its user has left. */
  leave: () => void;
}

const signedOut = {
  token: null,
  refreshToken: null,
  authMethod: null,
  emailVerificationRequired: false,
  persistSession: true,
} satisfies Partial<SessionState>;

export const AuthSessionStore = create<SessionState & SessionActions>()((set) => {
  function endSession(change?: Pick<SessionState, "accountId">): void {
    queryClient.clear();
    set(({ sessionGeneration, signInCount }) => ({
      ...signedOut,
      ...change,
      sessionGeneration: sessionGeneration + 1,
      signInCount: signInCount + 1,
    }));
  }

  return {
    ...signedOut,
    accountId: null,
    sessionGeneration: 0,
    signInCount: 0,

    setPersistSession: (persistSession) => set({ persistSession }),
    setSession: ({ token, refreshToken, method }) =>
      set((state) => ({
        token,
        refreshToken,
        authMethod: method ?? state.authMethod,
        sessionGeneration: state.sessionGeneration + 1,
        signInCount: state.signInCount + (state.token === null ? 1 : 0),
      })),
    setAccount: (accountId) => set((state) => (state.accountId === accountId ? state : { accountId })),
    setEmailVerificationRequired: (emailVerificationRequired) => set({ emailVerificationRequired }),
    signOut: () => endSession(),
    leave: () => endSession({ accountId: null }),
  };
});

/**
 * Notes who is signed in now. The answer tells later whether that is still so: ask it after every wait, before
 * an answer or a roll-back changes the cache or the screen.
 */
export function noteSignIn(): () => boolean {
  const { signInCount } = AuthSessionStore.getState();
  return () => AuthSessionStore.getState().signInCount === signInCount;
}

/**
 * Runs a listener whenever the user has left: they signed out, or another one has come. Everything that is kept for
 * a user goes with them, and stays when only their session ended.
 */
export function onUserLeft(listener: () => void): () => void {
  return AuthSessionStore.subscribe(({ accountId }, before) => {
    if (before.accountId !== null && accountId !== before.accountId) listener();
  });
}
