import { type Doer, memberIn } from "~/service/circles/doer";
import type { Deed } from "~/service/circles/store";
import type { World } from "~/service/world";
import { documentName, renewNotice } from "./notices";
import type { Renewal } from "./store";

/** Tells the owner what a member did with a document. */
export const noteRenewal = (
  { circles }: World,
  { account, user }: Doer,
  renewal: Pick<Renewal, "kind" | "label">,
  verb: Deed["verb"],
) =>
  circles.note(account.id, user.id, {
    verb,
    area: "tasks",
    action: `renewals.${verb}`,
    summary: documentName(renewal),
  });

/** Keeps track of a document, and of the feed's card about it. */
export function writeRenewal(
  world: World,
  who: Doer,
  written: Omit<Renewal, "by" | "state">,
  verb: Deed["verb"] = "added",
): Renewal {
  const { account } = who;
  const renewal = world.renewals.put(account.id, { ...written, by: memberIn(who), state: "active" });
  renewNotice(world, account.id, renewal);
  noteRenewal(world, who, renewal, verb);
  return renewal;
}
