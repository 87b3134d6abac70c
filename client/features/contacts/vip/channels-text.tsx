import { useTranslation } from "~/client/i18n/use-translation";
import type { ContactIdentity } from "../contacts-api";
import { contactChannelsOf } from "../identities";

/** The names of the channels through which somebody is reached, such as "WhatsApp · Email". */
export function ContactChannelsText({ identities }: { identities: readonly ContactIdentity[] }) {
  const { t } = useTranslation("memory");
  const names = contactChannelsOf(identities).map((channel) => t(`contacts.kinds.${channel}`));
  return names.join(t("contacts.vip.channelsSeparator"));
}
