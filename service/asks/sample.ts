/*
 * Supplies a fixed list of saved asks for one sample account and an empty list for every other
 * account id.
 */
import { idOf } from "~/service/core/ids";
import { cast } from "~/service/sample/cast";
import type { SavedAsk } from "./routes";

const mayasAsks: Omit<SavedAsk, "id">[] = [
  { label: "Brief me for today", text: "Brief me for today", repeat: { every: "weekdays", time: "07:30" } },
  { label: "What did Omar send?", text: "What did Omar send?", repeat: null },
  {
    label: "Where does the Nasser kitchen stand?",
    text: "Where does the Nasser kitchen stand?",
    repeat: null,
  },
  {
    label: "Unpaid invoices",
    text: "Which invoices are unpaid?",
    repeat: { every: "week", weekday: 0, time: "09:00" },
  },
];

/**
 * The text, not the label, goes into the id. The spread copies only the top level, so the repeat
 * objects are shared between calls.
 */
export const sampleAsks = (accountId: string): SavedAsk[] =>
  accountId === cast.maya.id ? mayasAsks.map((ask) => ({ ...ask, id: idOf("ask", ask.text) })) : [];
