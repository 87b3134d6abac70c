import type { Account } from "~/service/account/accounts";

/** Who does something, and in whose space: in their own, or as a member in that of a circle's owner. */
export type Doer = { user: Account; account: Account };

/** How records name the member who did it. Nobody is named for what owners do themselves. */
export const memberIn = ({ user, account }: Doer) =>
  user.id === account.id ? null : { name: user.displayName ?? user.email };
