import { cast } from "~/service/sample/cast";
import type { ServerTie } from "./store";

/** Maya draws with one of them, and hasn't looked at the other for months. */
export const sampleServerTies = (accountId: string): ServerTie[] =>
  accountId === cast.maya.id
    ? [
        { id: "plan-table", label: "Haddad Saab" },
        { id: "mood-wall", label: cast.maya.email, lapsed: true },
      ]
    : [];
