/*
 * Lists the circles the user belongs to, with a switch for the notifications about each one's
 * cards. The group reads the memberships and makes a row of each, and the row sends the new
 * setting for its membership id. The rows keep no state of their own: what a switch shows comes
 * from the membership it was given.
 */
import { showFailure } from "~/client/api/notices";
import { isolated } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import {
  type CircleMembership,
  isPaused,
  ownerName,
  useCircles,
  useSwitchCardNotifications,
} from "~/client/shared/circle/circles-api";
import { SettingsField, SettingsGroup } from "~/client/ui/settings-layout";
import { Switch } from "~/client/ui/switch";

/** Whether the user hears of the cards of those who let them into their circle. */
export function CircleCardsGroup() {
  const { t } = useTranslation("circle");
  // While the memberships haven't arrived, the empty default stands in for them, so the group is
  // left out just as for a user without any.
  const { data: memberships = [] } = useCircles();
  if (memberships.length === 0) return null;
  return (
    <SettingsGroup label={t("notifications.group")}>
      {memberships.map((membership) => (
        <CircleCardsRow key={membership.id} membership={membership} />
      ))}
    </SettingsGroup>
  );
}

function CircleCardsRow({ membership }: { membership: CircleMembership }) {
  const { t } = useTranslation("circle");
  // The switch is bound to notify_cards of the membership and not to the press, so a request that
  // fails is told of here.
  const { mutate } = useSwitchCardNotifications({ mutation: { onError: (error) => showFailure(error) } });
  const { id, notify_cards } = membership;
  return (
    <SettingsField
      label={t("notifications.cards", { owner: isolated(ownerName(membership)) })}
      description={isPaused(membership) && t("notifications.paused")}
    >
      {(attributes) => (
        <Switch
          {...attributes}
          checked={notify_cards}
          onCheckedChange={(isOn) => mutate({ id, notify_cards: isOn })}
        />
      )}
    </SettingsField>
  );
}
