import type { QueryKey } from "@tanstack/react-query";
import { isAtOrBelow, pathOfKey } from "~/client/base/query-cache";

/** A change of what is cached. It says what a record becomes, so that it may be made twice. */
export interface RecordChange {
  /** The API path where the record is found: there or below, in lists and by itself. */
  path: string;
  /** Left out, the change is that of whatever the path itself gives: its one record, or each of its items. */
  id?: string | number;
  /** Changes only records in which these fields are as they stand here. */
  where?: object | undefined;
  /** The fields that change; null takes the record out of lists. */
  change: object | null;
}

export const isAbout = ({ path, id }: RecordChange, queryKey: QueryKey): boolean =>
  id === undefined ? pathOfKey(queryKey) === path : isAtOrBelow(path, queryKey);

/** The answer as it is with the change made. */
export function withChange<Answer>(answer: Answer, { id, where = {}, change }: RecordChange): Answer {
  const named = Object.entries(id === undefined ? where : { ...where, id });
  return mapRecords(answer, (record: Record<string, unknown>) =>
    named.every(([field, value]) => record[field] === value) ? change && { ...record, ...change } : record,
  );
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
