import { useSearch } from "@tanstack/react-router";
import { Suspense, useEffect, useEffectEvent, useState } from "react";
import { useMe } from "~/client/api/me";
import { readSessionValue, writeSessionValue } from "~/client/base/session-values";
import { loadTexts } from "~/client/i18n/i18n";
import { useActiveCircle, useCircleScreenAllowed } from "~/client/shared/circle/active-circle";
import { isLayerOpen } from "~/client/shared/quiet-moment";
import { useChangeAddress } from "~/client/shared/use-change-address";
import { useOnDemand } from "~/client/shared/use-on-demand";

async function loadDigest() {
  const [{ ProactivityDigest }] = await Promise.all([
    import("./proactivity-digest"),
    loadTexts(["feed", "chat", "circle"]),
  ]);
  return ProactivityDigest;
}

/** The digest of the day, open while the address says so. */
export function DigestHost() {
  const changeAddress = useChangeAddress();
  const isAllowed = useCircleScreenAllowed("proactivity");
  const isOpen = useSearch({ strict: false, select: ({ proactivity }) => proactivity === true }) && isAllowed;
  const isOwn = useActiveCircle().kind === "own";
  const show = (proactivity: true | undefined) => changeAddress({ proactivity });
  const close = () => show(undefined);
  const Digest = useOnDemand({ isWanted: isOpen, load: loadDigest, onFailure: close });
  return (
    <>
      {isOwn && <Greeting onGreet={() => show(true)} />}
      <Suspense>{isOpen && Digest && <Digest onClose={close} />}</Suspense>
    </>
  );
}

/** Once a tab, the digest opens by itself. */
const PROACTIVITY_SEEN_KEY = "orvik.proactivity.seen";

function Greeting({ onGreet }: { onGreet: () => void }) {
  const [isDue, setDue] = useState(() => readSessionValue(PROACTIVITY_SEEN_KEY) === null);
  const isHeld = useSearch({ strict: false, select: ({ onboard }) => onboard !== undefined });
  const { data: me } = useMe({ query: { enabled: isDue } });
  const decide = useEffectEvent(async (isBusy: () => boolean) => {
    const { hasSomethingToTell } = await import("./greeting");
    const tells = !isHeld && (await hasSomethingToTell());
    // Nothing may come between the last look at what the user does and the dialog.
    if (tells) await loadDigest();
    writeSessionValue(PROACTIVITY_SEEN_KEY, "1");
    setDue(false);
    if (tells && !isBusy()) onGreet();
  });
  const isReady = isDue && me !== undefined;
  useEffect(() => {
    if (!isReady) return;
    const watch = watchForWork();
    decide(watch.hasBegun).catch(() => setDue(false));
    return watch.stop;
  }, [isReady]);
  return null;
}

/** Whoever has begun to write or opened something isn't interrupted. */
function watchForWork() {
  let isWriting = false;
  const note = () => {
    isWriting = true;
  };
  document.addEventListener("beforeinput", note);
  return {
    hasBegun: () => isWriting || isLayerOpen(),
    stop: () => document.removeEventListener("beforeinput", note),
  };
}
