import { useTranslation } from "~/client/i18n/use-translation";
import { useActiveCircleId } from "~/client/shared/circle/active-circle";
import { ownerName, useCircles } from "~/client/shared/circle/circles-api";
import { presetNameKeys } from "./picker/preset-names";

interface CircleContextLabels {
  /** Whose space it is, as it stands beside the user's own name. */
  place: string;
  /** The same with what the user is there. */
  line: string;
}

/** How the open circle is called; null in the user's own space. */
export function useCircleContextLabels(): CircleContextLabels | null {
  const { t } = useTranslation("circle");
  const membershipId = useActiveCircleId();
  const { data: memberships } = useCircles();
  if (membershipId === null) return null;

  const membership = memberships?.find(({ id }) => id === membershipId);
  if (!membership) return { place: t("context.inCircleUnknown"), line: t("context.inCircleUnknown") };
  const owner = ownerName(membership);
  const preset = t(presetNameKeys[membership.preset]);
  return { place: t("context.inCircle", { owner }), line: t("strip.label", { owner, preset }) };
}
