import { notAllowedNotice } from "~/client/api/notices";
import { queryClient } from "~/client/base/query-cache";
import { toast } from "~/client/base/toast";
import { loadTexts, translate } from "~/client/i18n/i18n";
import { reportError } from "~/client/platform/report-error";
import { circlesQueryKey, ownerName } from "~/client/shared/circle/circles-api";

/* Why somebody isn't where they wanted to go. Each notice stands once, however many have noticed it. */

export function sayAccessEnded(membershipId: string): void {
  const membership = queryClient.getQueryData(circlesQueryKey())?.find(({ id }) => id === membershipId);
  say("circle-access-ended", () =>
    membership
      ? translate("circle:errors.accessEnded", { owner: ownerName(membership) })
      : translate("circle:errors.accessEndedUnknown"),
  );
}

export const sayScreenIsClosed = (): void =>
  say(notAllowedNotice, () => translate("circle:errors.notAllowed"));

/** Also while the page starts, before the first screen has brought these texts. */
function say(id: string, text: () => string): void {
  loadTexts(["circle"]).then(() => toast.info(text(), { id }), reportError);
}
