import { useIsMutating, useMutation } from "@tanstack/react-query";
import { currentCircleScope } from "~/client/api/circle-header";
import type { PreSendFinding } from "~/client/shared/pre-send/finding-schema";
import { fixProposal } from "../drafts-api";
import { untilListsAreRead } from "./use-proposal-actions";

interface Fix {
  action: number;
  finding: PreSendFinding;
  file?: File | undefined;
}

/** Has mended what was held against a reply. One card may stand on screen twice, and is busy in both places. */
export function useProposalFix(proposalId: string) {
  const mutationKey = ["proposal-fix", proposalId];
  const { mutateAsync } = useMutation({
    mutationKey,
    async mutationFn({ action, finding, file }: Fix) {
      const space = { circle: currentCircleScope() };
      const media = file && (await (await import("~/client/api/upload")).uploadMedia({ file }, space));
      return fixProposal({ proposalId, data: { action, finding: finding.id, file: media?.id } }, space);
    },
    ...untilListsAreRead,
  });
  return {
    /** Returns whether it was done. */
    fix: (action: number, finding: PreSendFinding, file?: File): Promise<boolean> =>
      mutateAsync({ action, finding, file }).then(
        () => true,
        () => false,
      ),
    busy: useIsMutating({ mutationKey }) > 0,
  };
}
