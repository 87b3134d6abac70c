import { useMutation } from "@tanstack/react-query";
import { useRef } from "react";
import { type CircleScope, currentCircleScope } from "~/client/api/circle-header";
import { isApiError } from "~/client/api/errors";
import { showFailure } from "~/client/api/notices";
import { uploadMedia } from "~/client/api/upload";
import { toast } from "~/client/base/toast";
import { type PreparedDraft, prepareProposal } from "~/client/features/proposals/drafts-api";
import { whenProposalsAreRead } from "~/client/features/proposals/proposals-api";
import { useTranslation } from "~/client/i18n/use-translation";
import { circleAllows } from "~/client/shared/circle/access";
import { useActiveCircle, useActiveCircleId } from "~/client/shared/circle/active-circle";
import { CircleSendRefusalStore, refusalPlace, type WriteCapability } from "~/client/shared/circle/send-mode";

interface Prepared {
  body: PreparedDraft;
  /** Of a mail. */
  files?: readonly File[];
  /** For what waited before it goes out: the space in which it was written. */
  circle?: CircleScope;
}

/**
 * Hands what a member wrote to the circle's owner, who sends it or turns it down. All of it goes to the circle in which
 * the member pressed the button, and no file goes up twice when they press again.
 */
export function usePrepareForOwner() {
  const { t } = useTranslation("circle");
  const access = useActiveCircle();
  const uploaded = useRef(new WeakMap<File, string>());
  return useMutation({
    mutationKey: ["prepareForOwner"],
    networkMode: "always",
    async mutationFn({ body, files = [], circle = currentCircleScope() }: Prepared) {
      if (body.kind !== "mail" || files.length === 0) return prepareProposal(body, { circle });
      const ids = await uploadAll(files, uploaded.current, circle);
      return prepareProposal({ ...body, attachments: [...(body.attachments ?? []), ...ids] }, { circle });
    },
    onSuccess() {
      const owner = access.kind === "circle" ? access.ownerName : undefined;
      toast.success(owner ? t("prepare.done", { owner }) : t("prepare.doneUnknown"));
    },
    onError: (error) =>
      isApiError(error) && error.code === "http_404"
        ? showFailure(error, "circle:errors.referenceGone")
        : showFailure(error),
    onSettled: whenProposalsAreRead,
  });
}

/** All at once. One that fails stops the others. */
async function uploadAll(
  files: readonly File[],
  known: WeakMap<File, string>,
  circle: CircleScope,
): Promise<string[]> {
  const stop = new AbortController();
  try {
    return await Promise.all(
      files.map(async (file) => {
        const id = known.get(file) ?? (await uploadMedia({ file }, { circle, signal: stop.signal })).id;
        known.set(file, id);
        return id;
      }),
    );
  } catch (error) {
    stop.abort();
    throw error;
  }
}

/**
 * Takes the failure of a request that was to send something as the owner. Where the service allows that no longer, the
 * composer offers to prepare it instead, and the answer is true.
 */
export function useCircleSendRefusal(capability: WriteCapability): (error: unknown) => boolean {
  const { t } = useTranslation("circle");
  const access = useActiveCircle();
  const place = refusalPlace(useActiveCircleId(), access);
  return (error) => {
    const isRefused = isApiError(error) && error.status === 403 && error.code === "circle_not_allowed";
    if (access.kind === "own" || !isRefused || !circleAllows(access, capability)) return false;
    CircleSendRefusalStore.getState().refuse(capability, place);
    toast.info(access.ownerName ? t("send.refused", { owner: access.ownerName }) : t("send.refusedUnknown"));
    return true;
  };
}
