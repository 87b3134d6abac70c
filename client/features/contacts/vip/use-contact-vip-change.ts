import { showFailure } from "~/client/api/notices";
import { useSetContactVip } from "../contacts-api";

/** Makes somebody a VIP, or no longer. It shows at once, and a refusal takes it back and says why. */
export function useContactVipChange() {
  const { mutate, isPending } = useSetContactVip({
    mutation: { onError: (error) => void showFailure(error) },
  });
  return {
    setVip: (contactId: string, vip: boolean, onDone?: () => void) =>
      mutate({ contactId, vip }, { onSuccess: onDone }),
    isPending,
  };
}
