interface OwnAccount {
  id: string;
  name: string;
  username?: string | null | undefined;
}

/** Signs that nobody sees: some people have no other name. */
const unseen = /[\u00AD\u200B-\u200F\u2060\uFEFF]/g;

/** What the user is called in Telegram. */
export const ownNameOf = ({ id, name, username }: OwnAccount): string =>
  name.replace(unseen, "").trim() || (username ? `@${username}` : id);
