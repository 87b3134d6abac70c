import { Suspense, useEffect, useState } from "react";
import { readDeviceRecord, writeDeviceValue } from "~/client/base/device-storage";
import { loadTexts } from "~/client/i18n/i18n";
import { quietMoment } from "~/client/shared/quiet-moment";
import { useOnDemand } from "~/client/shared/use-on-demand";
import { useCalendarConnectPrompt } from "./connect-prompt-api";

const CONNECT_PROMPT_SEEN_KEY = "orvik.calendar.connectPromptSeen";
const CONNECT_PROMPT_SEEN_LIMIT = 20;

async function loadInvite() {
  const [{ CalendarInviteDialog }] = await Promise.all([import("./invite-dialog"), loadTexts(["calendar"])]);
  return CalendarInviteDialog;
}

/** Offers, once for each event, to invite the guests of an event that the assistant wrote. */
export function CalendarInvitePrompt() {
  const { data } = useCalendarConnectPrompt({ query: { refetchOnWindowFocus: "always" } });
  const [seen, setSeen] = useState(readSeen);
  const [shown, setShown] = useState<string | null>(null);
  const pending = data?.pending?.event_id;
  const next = pending && !seen.includes(pending) ? pending : null;
  useEffect(() => {
    if (!next) return;
    const waiting = new AbortController();
    quietMoment(waiting.signal).then(
      () => {
        // Another tab may have asked meanwhile.
        setSeen(readSeen);
        setShown(next);
      },
      () => undefined,
    );
    return () => waiting.abort();
  }, [next]);

  function close() {
    if (!next) return;
    const ids = [...readSeen().filter((id) => id !== next), next].slice(-CONNECT_PROMPT_SEEN_LIMIT);
    writeDeviceValue(CONNECT_PROMPT_SEEN_KEY, JSON.stringify(ids));
    setSeen(ids);
  }

  const isOpen = next !== null && shown === next;
  const Dialog = useOnDemand({ isWanted: isOpen, load: loadInvite, onFailure: close });
  return <Suspense>{isOpen && Dialog && <Dialog eventId={next} onClose={close} />}</Suspense>;
}

function readSeen(): string[] {
  const ids = readDeviceRecord(CONNECT_PROMPT_SEEN_KEY);
  return Array.isArray(ids) ? ids.filter((id) => typeof id === "string") : [];
}
