import type { KeyIn } from "~/client/i18n/catalogue";
import { isolated } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";

interface Person {
  name: string;
}

/** Notes that name a second person: who sent or added what the first one had prepared. */
const withActor = ["preparedSent", "preparedAdded", "preparedChanged"] as const;
type NoteWithActor = (typeof withActor)[number];
type Note = "lastChanged" | "sent" | "added" | "changed" | "prepared" | "draftEdited";

type LastChangedByProps = { person: Person | null | undefined } & (
  | { kind: Note }
  | { kind: NoteWithActor; actor: string | null | undefined }
);

/** Says who of a circle had a hand in something. Says nothing where nobody had. */
export function LastChangedBy({ person, ...note }: LastChangedByProps) {
  const { t } = useTranslation("circle");
  if (!person) return null;
  const name = isolated(person.name);
  if (!("actor" in note)) return t(noteKey(note.kind), { name });
  return note.actor
    ? t(noteKey(note.kind), { name, actor: isolated(note.actor) })
    : t("by.prepared", { name });
}

const noteKey = (kind: Note | NoteWithActor): KeyIn<"circle"> => `by.${kind}`;
