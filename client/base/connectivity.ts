import { create } from "zustand";
import { onUserLeft } from "./session";

interface Connectivity {
  offline: boolean;
  setOffline: (offline: boolean) => void;
}

/** Whether the service was out of reach when it was last tried. */
export const ConnectivityStore = create<Connectivity>()((set) => ({
  offline: false,
  setOffline: (offline) => set({ offline }),
}));

/** What the offline notice goes by. */
export const useOnlineStatus = (): boolean => !ConnectivityStore((state) => state.offline);

interface RefusalCounter {
  refusals: number;
  reportRefusal: () => void;
}

const createRefusalCounter = () =>
  create<RefusalCounter>()((set) => ({
    refusals: 0,
    reportRefusal: () => set(({ refusals }) => ({ refusals: refusals + 1 })),
  }));

/** Counts what the service refused because this session may do only some things. */
export const RefusalCounterStore = createRefusalCounter();

/** Counts what the service refused because the administration isn't open to this session, or no longer. */
export const StaffRefusalCounterStore = createRefusalCounter();

interface CircleAccessEnded {
  endedMembershipId: string | null;
  /** Watchers go by the counters: two reports of one circle are two events. */
  reports: number;
  notAllowedReports: number;
  reportAccessEnded: (membershipId: string) => void;
  reportNotAllowed: () => void;
}

export const CircleAccessEndedStore = create<CircleAccessEnded>()((set) => ({
  endedMembershipId: null,
  reports: 0,
  notAllowedReports: 0,
  reportAccessEnded: (endedMembershipId) =>
    set(({ reports }) => ({ endedMembershipId, reports: reports + 1 })),
  reportNotAllowed: () => set(({ notAllowedReports }) => ({ notAllowedReports: notAllowedReports + 1 })),
}));

onUserLeft(() => CircleAccessEndedStore.setState({ endedMembershipId: null }));
