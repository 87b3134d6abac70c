import { formatAgo } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import { type Contact, identityKindOf } from "../contacts-api";

/** When the user last heard from somebody, and where. Empty where nobody knows. */
export function useLastInTouchText(lastInTouch: Contact["last_in_touch"] | undefined): string {
  const { t } = useTranslation("memory");
  const when = lastInTouch && formatAgo(lastInTouch.at);
  if (!when) return "";
  const channel = t(`contacts.kinds.${identityKindOf(lastInTouch.channel)}`);
  return t("contacts.keepInTouch.last", { when, channel });
}
