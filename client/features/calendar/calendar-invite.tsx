/*
 * Asks the service for a pending event and shows the invite dialog for it unless this device has
 * that event on record as seen. The record is read into state on mount, then again before the
 * dialog shows and when it closes, because other tabs write the same key.
 */
import { type ComponentProps, useState } from "react";
import { readDeviceRecord, writeDeviceValue } from "~/client/base/device-storage";
import { lazyLayer } from "~/client/shared/lazy-layer";
import { useMayAsk } from "~/client/shared/use-may-ask";
import { useCalendarConnectPrompt } from "./connect-prompt-api";

const CONNECT_PROMPT_SEEN_KEY = "orvik.calendar.connectPromptSeen";
const CONNECT_PROMPT_SEEN_LIMIT = 20;

const CalendarInviteDialog = lazyLayer(
  ["calendar"],
  async () => (await import("./invite-dialog")).CalendarInviteDialog,
);

/** Offers, once for each event, to invite the guests of an event that the assistant wrote. */
export function CalendarInvitePrompt() {
  const { data } = useCalendarConnectPrompt({ query: { refetchOnWindowFocus: "always" } });
  const [seen, setSeen] = useState(readSeen);
  const pending = data?.pending?.event_id;
  const next = pending && !seen.includes(pending) ? pending : null;

  function close() {
    if (!next) return;
    // The record is read afresh so that ids another tab added meanwhile are kept. The newest id
    // goes last, so with 20 held, a 21st pushes out the oldest.
    const ids = [...readSeen().filter((id) => id !== next), next].slice(-CONNECT_PROMPT_SEEN_LIMIT);
    writeDeviceValue(CONNECT_PROMPT_SEEN_KEY, JSON.stringify(ids));
    setSeen(ids);
  }

  return next && <Invite key={next} eventId={next} onClose={close} />;
}

function Invite(invite: ComponentProps<typeof CalendarInviteDialog>) {
  const mayAsk = useMayAsk(true);
  // Another tab may have asked meanwhile.
  return mayAsk && !readSeen().includes(invite.eventId) && <CalendarInviteDialog {...invite} />;
}

function readSeen(): string[] {
  const ids = readDeviceRecord(CONNECT_PROMPT_SEEN_KEY);
  // A stored value that is no array counts as nothing seen.
  return Array.isArray(ids) ? ids.filter((id) => typeof id === "string") : [];
}
