import { Refusal } from "./refusal";

/** What belongs to an account is handed over to its owner on request, and forgotten with the account. */
export type AccountStore = {
  /**
   * All that it holds for the account, and nothing where that only serves the service, such as a code. In the archive
   * that the owner gets, bytes become files.
   */
  handOut(accountId: string): unknown;
  forget(accountId: string): void;
};

type RecordsOptions<Item> = {
  /** What an account begins with. It is asked when the account's records are first looked at. */
  sample?: (accountId: string) => Item[];
  /** Told whose records have changed. */
  changed?: (accountId: string) => void;
};

/** Records that each belong to one account, in the order in which they came. */
export function createRecords<Item extends { id: string }>({
  sample = () => [],
  changed = () => {},
}: RecordsOptions<Item> = {}) {
  const owners = new Map<string, Map<string, Item>>();

  function own(accountId: string): Map<string, Item> {
    const known = owners.get(accountId) ?? new Map(sample(accountId).map((item) => [item.id, item]));
    owners.set(accountId, known);
    return known;
  }

  const all = (accountId: string) => [...own(accountId).values()];

  return {
    all,
    /** The account's own record; anyone else's doesn't exist for it. */
    get(accountId: string, id: string): Item {
      const item = own(accountId).get(id);
      if (!item) throw new Refusal(404);
      return item;
    },
    /** Adds a record, or puts it in the place of the one with its identifier. */
    put(accountId: string, item: Item): Item {
      own(accountId).set(item.id, item);
      changed(accountId);
      return item;
    },
    remove(accountId: string, id: string) {
      if (own(accountId).delete(id)) changed(accountId);
    },
    handOut: all,
    forget(accountId: string) {
      owners.set(accountId, new Map());
    },
  };
}
