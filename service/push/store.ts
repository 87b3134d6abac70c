import type { Account } from "~/service/account/accounts";
import { createRecords } from "~/service/core/records";
import { createPushSender, type PushBrowser } from "./sender";

/** What a browser shows, and the page that a click on it opens. A newer one takes the place of one with its tag. */
export type Notification = { title: string; body: string; url: string; tag: string };

type Recipient = Pick<Account, "id" | "preferences">;

/** The browsers in which accounts have turned notifications on, and what was sent to them. */
export function createPushBrowsers() {
  const browsers = createRecords<PushBrowser>();
  const { publicKey, send } = createPushSender();
  const sent: { endpoint: string; notification: Notification }[] = [];

  async function deliver(accountId: string, browser: PushBrowser, notification: Notification) {
    sent.push({ endpoint: browser.id, notification });
    if (!(await send(browser, JSON.stringify(notification)))) browsers.remove(accountId, browser.id);
  }

  function notify({ id }: Pick<Account, "id">, notification: Notification) {
    for (const browser of browsers.all(id)) {
      // A push service out of reach loses what it was to deliver.
      deliver(id, browser, notification).catch(() => undefined);
    }
  }

  return {
    ...browsers,
    publicKey,
    notify,
    /** Tells an account's browsers nothing any more, but for the one on this device. */
    endAllBut(device: string | undefined, accountId: string) {
      for (const browser of browsers.all(accountId)) {
        if (browser.device !== device) browsers.remove(accountId, browser.id);
      }
    },
    /** For what the account can leave out. Without a choice of its own it gets every kind. */
    notifyOf(kind: string, account: Recipient, notification: Notification) {
      const { push_kinds: kinds } = account.preferences;
      if (!Array.isArray(kinds) || kinds.includes(kind)) notify(account, notification);
    },
    /** Every notification since the start, with where it went. */
    sent: (): readonly { endpoint: string; notification: Notification }[] => sent,
    handOut: (accountId: string) => browsers.all(accountId).map(({ id }) => ({ endpoint: id })),
  };
}
