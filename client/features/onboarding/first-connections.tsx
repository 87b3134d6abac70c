import { useSearch } from "@tanstack/react-router";
import { useEffect, useEffectEvent, useState } from "react";
import { lazyLayer } from "~/client/shared/lazy-layer";
import { useChangeAddress } from "~/client/shared/use-change-address";
import { takePostponedConnections } from "./session-marks";

const ConnectOnboarding = lazyLayer(
  ["onboarding", "integrations"],
  async () => (await import("./connect/connect-onboarding")).ConnectOnboarding,
);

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

  if (phase === undefined || isAnswered) return null;
  return <ConnectOnboarding onThrough={() => setThrough(true)} onClose={() => show(undefined)} />;
}
