import { showFailure } from "~/client/api/notices";
import { refreshQueries } from "~/client/base/query-cache";
import { useMarkRecapSeen } from "../recap-api";

/** Leaves everything as it is, and the tip goes. */
export function useKeepRecapTip() {
  const { mutate: mark } = useMarkRecapSeen({
    mutation: {
      onError: (error) => {
        refreshQueries("/v1/recap");
        void showFailure(error);
      },
    },
  });
  return (month: string) => mark({ month, how: "tip_kept" });
}
