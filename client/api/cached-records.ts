import type { QueryKey } from "@tanstack/react-query";
import { isAtOrBelow, pathOfKey } from "~/client/base/query-cache";
import { ApiError } from "./errors";

/** A change of what is cached. It says what a record becomes, so that it may be made twice. */
export interface RecordChange {
  /** The API path where the record is found: there or below, in lists and by itself. */
  path: string;
  /** Left out, the change is that of whatever the path itself gives: its one record, or each of its items. */
  id?: string | number;
  /** Changes only records in which these fields are as they stand here. */
  where?: object | undefined;
  /** The fields that change, or what tells them by the record; null takes the record out of lists. */
  change: object | FieldsByRecord | null;
}

type FieldsByRecord = (record: object) => object;

export const isAbout = ({ path, id }: RecordChange, queryKey: QueryKey): boolean =>
  id === undefined ? pathOfKey(queryKey) === path : isAtOrBelow(path, queryKey);

/** The answer as it is with the change made. */
export function withChange<Answer>(answer: Answer, { id, where = {}, change }: RecordChange): Answer {
  const isMeant = hasFields(id === undefined ? where : { ...where, id });
  const changed = (record: object) => ({ ...record, ...(isByRecord(change) ? change(record) : change) });
  return mapRecords(answer, (record) => (isMeant(record) ? change && changed(record) : record));
}

const isByRecord = (change: RecordChange["change"]): change is FieldsByRecord => typeof change === "function";

const hasFields = (fields: object) => {
  const named = Object.entries(fields);
  return (record: object) => named.every(([field, value]) => Reflect.get(record, field) === value);
};

/** The record of a list that has these fields. One that isn't there any more is refused as the service would. */
export function recordWith<Item extends object>(fields: Partial<Item>, items: readonly Item[]): Item {
  const record = items.find(hasFields(fields));
  if (!record) throw new ApiError(404, "Not Found", null);
  return record;
}

/** Maps the records of an answer: its items, those of its pages, or the answer itself. Null takes an item away. */
export function mapRecords<Answer, Item extends object>(
  answer: Answer,
  map: (record: Item) => Item | null,
): Answer;
export function mapRecords(answer: unknown, map: (record: object) => object | null): unknown {
  if (Array.isArray(answer)) return answer.flatMap((item) => (isObject(item) ? (map(item) ?? []) : item));
  if (!isObject(answer)) return answer;
  if ("pages" in answer && Array.isArray(answer.pages)) {
    return { ...answer, pages: answer.pages.map((page) => mapRecords(page, map)) };
  }
  if ("items" in answer && !("id" in answer)) return { ...answer, items: mapRecords(answer.items, map) };
  return map(answer) ?? answer;
}

const isObject = (value: unknown): value is object => typeof value === "object" && value !== null;
