/*
 * Builds a sample list of invite codes in different states: unused, partly used, used up, expired
 * and revoked. Times are given as day offsets, negative ones for the past, and turned into
 * milliseconds through the clock that is passed in.
 */
import type { Account } from "~/service/account/accounts";
import type { Clock } from "~/service/core/clock";
import { idOf } from "~/service/core/ids";
import { cast } from "~/service/sample/cast";
import type { InviteCode } from "./invites";

const { lina, dalia, elena, tariq, rita, joana } = cast;

/** An account that has been deleted since. */
const somebodyGone = idOf("somebody gone");

/** The codes with which some of the people have come. */
export function sampleInvites(
  clock: Clock,
  accounts: { get: (id: string) => Account | undefined },
): InviteCode[] {
  const time = (day: number, hour = "09:00") => Date.parse(clock.at(day, hour));
  // Uses are sorted newest first, as InviteCode wants them, and end overrides the null defaults
  // for expiry and revocation.
  const invite = (
    code: string,
    note: string,
    createdAt: number,
    maxUses: number,
    people: string[],
    end: Partial<InviteCode> = {},
  ): InviteCode => ({
    code,
    note,
    createdAt,
    maxUses,
    uses: people
      .map((id) => ({ accountId: id, usedAt: accounts.get(id)?.createdAt ?? time(-29) }))
      .sort((one, other) => other.usedAt - one.usedAt),
    expiresAt: null,
    revokedAt: null,
    ...end,
  });
  // If accounts knows none of these ids, their uses fall on day -29, between the creation of their
  // code on day -45 and its expiry on day -13.
  const strangers = ["k.osei@example.com", "daniel.brandt@example.org", "aisha.malik@example.com"].map(
    (email) => idOf(email),
  );
  return [
    invite("HXTWCEPL", "Samir's workshop", time(-3), 1, []),
    invite("KQMDRVTN", "Studio team", time(-75), 5, [lina.id, dalia.id, somebodyGone], {
      expiresAt: time(30),
    }),
    invite("PVNJKASB", "Marina flat, owners", time(-57), 2, [elena.id, tariq.id], { expiresAt: time(16) }),
    invite("ZCMRYQGD", "", time(-45), 10, strangers, { expiresAt: time(-13) }),
    invite("BFDTXSUN", "Fair in Lisbon", time(-56), 25, [rita.id, joana.id], { revokedAt: time(-47) }),
  ];
}
