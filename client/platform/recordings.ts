import { getPlatformBridge } from "./bridge";

/** Removes what an account has recorded on this device and not uploaded yet. */
export async function forgetRecordingsOf(account: string): Promise<void> {
  const meetings = getPlatformBridge()?.meetings;
  if (!meetings) return;
  const { recordings } = await meetings.pending({ account });
  // Those that name nobody are everybody's.
  const own = recordings.filter((recording) => recording.account === account);
  await Promise.all(own.map(({ recordingId }) => meetings.forget({ recordingId })));
}
