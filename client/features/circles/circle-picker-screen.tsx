/*
 * Loads the user's memberships and either lets them choose a space or goes on without asking. A
 * failed load gives a retry and a way to the own space, and a pending one the waiting card. Once
 * the list is there, its length and whether its first circle is paused decide between the choice
 * and an immediate navigation, which runs from an effect while the waiting card stays up.
 */
import { useEffect, useEffectEvent } from "react";
import { useMe } from "~/client/api/me";
import { showNotice } from "~/client/api/notices";
import { AuthCard } from "~/client/features/auth/auth-card";
import { AuthWaiting } from "~/client/features/auth/auth-waiting";
import { useTranslation } from "~/client/i18n/use-translation";
import { useCircleNavigation } from "~/client/shared/circle/active-circle";
import { type CircleMembership, isPaused, ownerName, useCircles } from "~/client/shared/circle/circles-api";
import { Button } from "~/client/ui/button";
import { CirclePickerRow } from "./picker/circle-picker-row";
import { presetNameKeys } from "./picker/preset-names";

/** Where a sign-in to a circle goes on: the user chooses whose space to work in. */
export function CircleChooseScreen() {
  const { t } = useTranslation("circle");
  const { data: memberships, isError, refetch } = useCircles();
  const { returnToOwnSpace } = useCircleNavigation();
  if (isError) {
    return (
      <AuthCard title={t("picker.title")} subtitle={t("picker.loadFailed")}>
        <Button onClick={() => void refetch()}>{t("picker.retry")}</Button>
        <Button variant="ghost" onClick={() => void returnToOwnSpace()}>
          {t("picker.toMyOrvik")}
        </Button>
      </AuthCard>
    );
  }
  // An undefined list means it is still loading; an empty one is an answer and goes on to the
  // check below.
  if (!memberships) return <Leaving />;
  // No circle or a single open one goes on by itself. A single paused one is still shown, as a
  // disabled row above the own space, so that the user sees why they can't enter it.
  return hasNoChoice(memberships) ? (
    <GoOn memberships={memberships} />
  ) : (
    <CircleChoice memberships={memberships} />
  );
}

/** With one open circle there is nothing to choose, and without any nowhere to go but home. */
const hasNoChoice = ([first, second]: readonly CircleMembership[]): boolean =>
  first === undefined || (second === undefined && !isPaused(first));

/**
 * Relies on the check in the screen: a first membership here is the sole one and isn't paused, so
 * it can be entered unasked.
 */
function GoOn({ memberships: [membership] }: { memberships: readonly CircleMembership[] }) {
  const { enterCircle, returnToOwnSpace } = useCircleNavigation();
  // Both ways replace the history entry. Otherwise going back would land on this screen, which
  // would at once lead forward again.
  const goOn = useEffectEvent(() => {
    if (membership) return enterCircle(membership.id, { replace: true });
    void showNotice("info", "circle:picker.none");
    return returnToOwnSpace({ replace: true });
  });
  // Runs on mount alone. The effect event sees the current membership and navigation functions
  // without their being dependencies, so a new render doesn't navigate a second time.
  useEffect(() => void goOn(), []);
  return <Leaving />;
}

function Leaving() {
  const { t } = useTranslation("circle");
  return <AuthWaiting label={t("picker.loading")} />;
}

function CircleChoice({ memberships }: { memberships: readonly CircleMembership[] }) {
  const { t } = useTranslation("circle");
  // The own row is named by the trimmed display name, by the email when that is blank, and by
  // nothing until the profile is loaded.
  const { data: profile } = useMe();
  const { enterCircle, returnToOwnSpace } = useCircleNavigation();
  return (
    <AuthCard title={t("picker.title")} subtitle={t("picker.description")}>
      <div className="flex flex-col gap-1">
        {memberships.map((membership) => {
          const owner = ownerName(membership);
          const preset = t(presetNameKeys[membership.preset]);
          return (
            <CirclePickerRow
              key={membership.id}
              name={owner}
              title={t("menu.circle", { owner })}
              detail={isPaused(membership) ? t("menu.paused", { preset }) : preset}
              disabled={isPaused(membership)}
              onChoose={() => void enterCircle(membership.id)}
            />
          );
        })}
        <hr className="my-2 border-border-subtle" />
        <CirclePickerRow
          isOwn
          name={profile?.display_name?.trim() || profile?.email || ""}
          title={t("context.myOrvik")}
          detail={t("picker.ownDetail")}
          onChoose={() => void returnToOwnSpace()}
        />
      </div>
    </AuthCard>
  );
}
