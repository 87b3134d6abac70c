import { randomBytes, randomInt } from "node:crypto";
import type { Clock } from "~/service/core/clock";
import { createRecords } from "~/service/core/records";
import type { Manner, Provider } from "./providers";

/** An outside account that is connected, or was until it signed ORVIK out. */
export type Connection = {
  id: Provider;
  /** As the account's owner knows it. */
  label: string;
  connectedAt: string;
  lapsed?: boolean;
};

/** A connect that the provider waits for. */
export type Login = {
  id: string;
  accountId: string;
  provider: Provider;
  phone?: string;
  /** What a messenger sends to the phone. */
  code: string;
  /** What only the account's owner knows: a cloud password, an app password or an access token. */
  secret: string;
  begunAt: number;
};

type ConnectionsOptions = {
  clock: Clock;
  sample: (accountId: string) => Connection[];
  changed: (accountId: string) => void;
};

/** Which outside accounts belong to an account, and who is about to connect one. */
export function createConnections({ clock, sample, changed }: ConnectionsOptions) {
  const records = createRecords<Connection>({ sample, changed });
  let logins: Login[] = [];
  const manners = new Map<Provider, Manner>();

  const isSame = (accountId: string, provider: Provider) => (login: Login) =>
    login.accountId === accountId && login.provider === provider;

  function endLogin(accountId: string, provider: Provider) {
    const isOver = isSame(accountId, provider);
    logins = logins.filter((login) => !isOver(login));
  }

  return {
    ...records,
    find: (accountId: string, provider: Provider) => records.all(accountId).find(({ id }) => id === provider),
    isConnected: (accountId: string, provider: Provider): boolean =>
      records.all(accountId).some(({ id, lapsed }) => id === provider && !lapsed),
    /** Connects an outside account, under the name that it had before if it had one. */
    connect(accountId: string, provider: Provider, label: string, more: Pick<Connection, "lapsed"> = {}) {
      const known = [...records.all(accountId), ...sample(accountId)].find(({ id }) => id === provider);
      const connectedAt = new Date(clock.now()).toISOString();
      records.put(accountId, { id: provider, label: known?.label ?? label, connectedAt, ...more });
      endLogin(accountId, provider);
    },

    logins: (): readonly Login[] => logins,
    loginOf: (accountId: string, provider: Provider) => logins.find(isSame(accountId, provider)),
    /** Begins a login; one that was under way is over. */
    beginLogin(accountId: string, provider: Provider, phone?: string): Login {
      endLogin(accountId, provider);
      const login = {
        id: randomBytes(16).toString("hex"),
        accountId,
        provider,
        phone,
        code: String(randomInt(10_000, 100_000)),
        secret: randomBytes(12).toString("base64url"),
        begunAt: clock.now(),
      };
      logins = [...logins, login];
      return login;
    },
    endLogin,

    /** How a provider treats whoever connects. */
    mannerOf: (provider: Provider): Manner => manners.get(provider) ?? "usual",
    setManner: (provider: Provider, manner: Manner) => manners.set(provider, manner),

    forget(accountId: string) {
      records.forget(accountId);
      logins = logins.filter((login) => login.accountId !== accountId);
    },
  };
}
