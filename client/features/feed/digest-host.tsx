/*
 * Ties the digest dialog to the proactivity value in the address: opening and closing only change
 * that value, and the dialog follows. In the user's own circle, a part without any output may also
 * open it unasked. That part loads its check and the dialog first, and gives way if the user has
 * become busy meanwhile.
 */
import { useSearch } from "@tanstack/react-router";
import { useEffect, useEffectEvent, useState } from "react";
import { useMe } from "~/client/api/me";
import { readSessionValue, writeSessionValue } from "~/client/base/session-values";
import { useActiveCircle, useCircleScreenAllowed } from "~/client/shared/circle/active-circle";
import { lazyLayer } from "~/client/shared/lazy-layer";
import { isLayerOpen } from "~/client/shared/quiet-moment";
import { useChangeAddress } from "~/client/shared/use-change-address";
import { useIsCovered } from "~/client/shared/use-may-ask";

const ProactivityDigest = lazyLayer(
  ["feed", "chat", "circle"],
  async () => (await import("./proactivity-digest")).ProactivityDigest,
);

/** The digest of the day, open while the address says so. */
export function DigestHost() {
  const changeAddress = useChangeAddress();
  const isAllowed = useCircleScreenAllowed("proactivity");
  const isOpen = useSearch({ strict: false, select: ({ proactivity }) => proactivity === true }) && isAllowed;
  const isOwn = useActiveCircle().kind === "own";
  // Closing passes undefined rather than false, since only true counts as open.
  const show = (proactivity: true | undefined) => changeAddress({ proactivity });
  const close = () => show(undefined);
  return (
    <>
      {isOwn && <Greeting onGreet={() => show(true)} />}
      {isOpen && <ProactivityDigest onClose={close} />}
    </>
  );
}

/** Once a tab, the digest opens by itself. */
const PROACTIVITY_SEEN_KEY = "orvik.proactivity.seen";

function Greeting({ onGreet }: { onGreet: () => void }) {
  const [isDue, setDue] = useState(() => readSessionValue(PROACTIVITY_SEEN_KEY) === null);
  const isCovered = useIsCovered();
  const { data: me } = useMe({ query: { enabled: isDue } });
  // An effect event reads the current isCovered without making it a dependency, so a change of it
  // doesn't start the decision again.
  const decide = useEffectEvent(async (isBusy: () => boolean) => {
    const { hasSomethingToTell } = await import("./greeting");
    // Nothing may come between the last look at what the user does and the dialog.
    const tells = !isCovered && (await hasSomethingToTell()) && (await ProactivityDigest.preload());
    // Written even if there is nothing to tell or the user is busy: the chance is used up for this
    // tab. If a load above fails, this line isn't reached.
    writeSessionValue(PROACTIVITY_SEEN_KEY, "1");
    setDue(false);
    if (tells && !isBusy()) onGreet();
  });
  const isReady = isDue && me !== undefined;
  useEffect(() => {
    if (!isReady) return;
    // Watching starts before anything is loaded, so that typing during the wait counts.
    const watch = watchForWork();
    decide(watch.hasBegun).catch(() => setDue(false));
    return watch.stop;
  }, [isReady]);
  return null;
}

/** Whoever has begun to write or opened something isn't interrupted. */
function watchForWork() {
  // Stays true once set: a pause in writing doesn't make the user free again. Open layers are
  // looked up only when hasBegun is called, so one closed by then doesn't count.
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
