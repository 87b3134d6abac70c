import { useSearch } from "@tanstack/react-router";
import { Suspense, useEffect, useEffectEvent, useState } from "react";
import { loadTexts } from "~/client/i18n/i18n";
import { useChangeAddress } from "~/client/shared/use-change-address";
import { useOnDemand } from "~/client/shared/use-on-demand";
import { takePostponedConnections } from "./session-marks";

async function loadDialog() {
  const [{ ConnectOnboarding }] = await Promise.all([
    import("./connect/connect-onboarding"),
    loadTexts(["onboarding", "integrations"]),
  ]);
  return ConnectOnboarding;
}

/** Leads a new user to their first connected accounts, while the address says so. */
export function FirstConnections() {
  const changeAddress = useChangeAddress();
  const phase = useSearch({ strict: false, select: ({ onboard }) => onboard });
  const [isThrough, setThrough] = useState(false);
  const show = (onboard: "sources" | undefined) => changeAddress({ onboard });

  const showPostponed = useEffectEvent(() => takePostponedConnections() && show("sources"));
  useEffect(() => void showPostponed(), []);

  // The way back from the last step leads over the question, which has been answered.
  const isAnswered = isThrough && phase === "sources";
  const passQuestion = useEffectEvent(() => show(undefined));
  useEffect(() => {
    if (isAnswered) passQuestion();
  }, [isAnswered]);

  const isOpen = phase !== undefined && !isAnswered;
  const Dialog = useOnDemand({ isWanted: isOpen, load: loadDialog, onFailure: () => show(undefined) });
  return <Suspense>{isOpen && Dialog && <Dialog onThrough={() => setThrough(true)} />}</Suspense>;
}
