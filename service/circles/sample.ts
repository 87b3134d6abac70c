import { idOf } from "~/service/core/ids";
import { cast } from "~/service/sample/cast";
import { type Grants, presetGrants } from "./rights";
import type { Circle, Member } from "./store";

type Person = { id: string };

function member(
  owner: Person,
  person: Person,
  preset: Member["preset"],
  grants: Grants,
  { paused = false } = {},
): Member {
  const id = `cm_${idOf(owner.id, person.id)}`;
  return { id, accountId: person.id, preset, grants: { ...grants }, paused, notifyCards: true };
}

/** Maya minds Omar's desk; her partner, her husband and her assistant have a part in her own. */
export function sampleCircles(): Circle[] {
  const { maya, omar, lina, karim, dalia } = cast;
  const { assistant, family } = presetGrants;
  return [
    {
      ownerId: omar.id,
      sendsEnabled: false,
      members: [
        member(omar, maya, "custom", {
          ...assistant,
          messengers: "view",
          contacts: "view",
          needs_you: "view",
        }),
      ],
    },
    {
      ownerId: maya.id,
      sendsEnabled: true,
      members: [
        member(maya, lina, "custom", {
          ...assistant,
          calendar: "send",
          contacts: "view",
          memory: "prepare",
        }),
        member(maya, karim, "family", family),
        member(maya, dalia, "assistant", assistant, { paused: true }),
      ],
    },
  ];
}
