/*
 * Lays out a contact as captioned lines to read. The lines are first gathered as pairs of caption
 * and value, in display order, and the render pass then drops each pair whose value is falsy. That
 * is why entries use && and may come out as false, null or an empty string. Text that people wrote
 * is wrapped in bdi, so that its direction doesn't disturb the separators around it.
 */
import type { ReactNode } from "react";
import { languageDisplayName } from "~/client/i18n/locale";
import { useTranslation } from "~/client/i18n/use-translation";
import { type Contact, type ContactIdentity, identityKindOf } from "../contacts-api";
import { identityDisplayValue } from "../identities";
import { formatBirthdayDisplay } from "./birthday";
import { CardGroup } from "./card-line";
import { useLastInTouchText } from "./last-in-touch";

/** Somebody's card, for a member who may only read it. Without a value, a caption stands for nothing. */
export function ContactCardView({ contact }: { contact: Contact }) {
  const { t, language } = useTranslation("memory");
  const { name, note, identities, birthday, keep_in_touch, facts } = contact;
  const lastInTouch = useLastInTouchText(contact.last_in_touch);
  // A missing rhythm reads as "off". With no last contact either, the line goes; with one, it
  // stays and shows the text for "off" above when that was.
  const rhythm = keep_in_touch ?? "off";
  // Captions double as React keys below, so no two may translate to the same text. The name is an
  // element and stays even when empty, whereas a note of spaces trims to "" and takes its caption
  // with it.
  const lines: readonly (readonly [label: string, value: ReactNode])[] = [
    [t("contacts.nameLabel"), <bdi key="name">{name}</bdi>],
    [t("contacts.noteLabel"), note.trim() && <bdi>{note}</bdi>],
    [t("contacts.identitiesLabel"), identities.length > 0 && <Identities identities={identities} />],
    [t("contacts.birthday.label"), formatBirthdayDisplay(birthday)],
    [
      t("contacts.keepInTouch.label"),
      (rhythm !== "off" || lastInTouch) && (
        <>
          {t(`contacts.keepInTouch.rhythms.${rhythm}`)}
          <span className="block text-muted text-subtitle">{lastInTouch}</span>
        </>
      ),
    ],
    [t("contacts.language.label"), contact.language && languageDisplayName(contact.language, language)],
    [
      t("contacts.factsLabel"),
      facts.length > 0 && (
        <ul className="flex flex-col gap-1.5">
          {facts.map(({ id, content }) => (
            <li key={id}>
              <bdi>{content}</bdi>
            </li>
          ))}
        </ul>
      ),
    ],
  ];
  return (
    <div className="flex flex-col gap-4 min-[30rem]:gap-2">
      {lines.map(
        ([label, value]) =>
          value && (
            <CardGroup key={label} label={label} className="wrap-anywhere min-[30rem]:py-2">
              {value}
            </CardGroup>
          ),
      )}
    </div>
  );
}

function Identities({ identities }: { identities: readonly ContactIdentity[] }) {
  const { t } = useTranslation("memory");
  return (
    <ul className="flex flex-col gap-1.5">
      {identities.map((identity) => {
        // Kind and value together make the key, since one value may stand under two kinds. A null
        // or blank label drops its separator as well.
        const { kind, value, label } = identity;
        return (
          <li key={`${kind} ${value}`}>
            {t(`contacts.kinds.${identityKindOf(kind)}`)} · <bdi>{identityDisplayValue(identity)}</bdi>
            {label?.trim() && (
              <>
                {" · "}
                <bdi>{label}</bdi>
              </>
            )}
          </li>
        );
      })}
    </ul>
  );
}
