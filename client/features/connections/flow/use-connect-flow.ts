import { useEffect, useState } from "react";
import { useStore } from "zustand";
import { useConnectionList } from "../connections-api";
import type { IntegrationProviderId } from "../providers";
import { createConnectFlow, idleFlow, readConnections } from "./connect-flow";

export type ConnectFlow = ReturnType<typeof useConnectFlow>;

/** Connects accounts for as long as the screen stands that asks for it. */
export function useConnectFlow() {
  const [flow] = useState(createConnectFlow);
  const states = useStore(flow.store);
  const { data } = useConnectionList();
  const isUnderWay = Object.values(states).some(({ kind }) => kind !== "idle");

  useEffect(() => flow.leave, [flow]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: a connect that gives up may do so after the list has changed.
  useEffect(() => flow.follow(data?.items ?? []), [flow, data, states]);
  // Whoever comes back from the provider's page finds that ORVIK knows.
  useEffect(() => {
    if (!isUnderWay) return;
    const controller = new AbortController();
    const ask = () => document.hidden || void readConnections();
    addEventListener("visibilitychange", ask, controller);
    addEventListener("focus", ask, controller);
    return () => controller.abort();
  }, [isUnderWay]);

  const { store, follow, leave, ...steps } = flow;
  return { ...steps, flowFor: (providerId: IntegrationProviderId) => states[providerId] ?? idleFlow };
}
