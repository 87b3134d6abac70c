import { useConnectionList } from "~/client/features/connections/connections-api";
import { useStorageStatus } from "../storage-api";
import { STORAGE_PROVIDERS, type StorageProvider } from "../storage-params";
import { storageAccounts } from "./provider-looks";

export interface Drive {
  provider: StorageProvider;
  accountLabel: string | null;
  /** Its account must be connected again. The drive keeps its place meanwhile. */
  isLapsed: boolean;
}

/** The drives that have a place on the screen. */
export function useDrives() {
  const { data: statuses, isError, isFetching, refetch } = useStorageStatus();
  const { data: connections, isLoading: isLoadingConnections } = useConnectionList();
  /** Only who gave access once, or to other things of the account, can be asked for it again. */
  const hasAccount = (provider: StorageProvider) =>
    connections?.items.some(
      (account) =>
        account.provider === storageAccounts[provider] && (account.connected || account.reauth_required),
    ) ?? false;

  const drives = STORAGE_PROVIDERS.flatMap((provider): Drive[] => {
    const drive = statuses?.find((status) => status.provider === provider);
    if (!drive) return [];
    const isLapsed = drive.status !== "ok";
    return isLapsed && !hasAccount(provider)
      ? []
      : [{ provider, accountLabel: drive.account_label || null, isLapsed }];
  });
  const isWaiting = statuses?.some(({ status }) => status !== "ok") && isLoadingConnections;
  return {
    drives,
    /** "error" when nobody knows which drives there are. */
    state: statuses && !isWaiting ? "ready" : isError ? "error" : "loading",
    /** Whether it is known that a drive can't be shown. */
    isClosed: (provider: StorageProvider) =>
      statuses?.some((drive) => drive.provider === provider) === true &&
      !drives.some((drive) => drive.provider === provider),
    isFetching,
    retry: () => void refetch(),
  } as const;
}
