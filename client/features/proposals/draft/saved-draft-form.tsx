import { EventDraftForm, MailDraftForm, MessageDraftForm } from "./draft-forms";
import type { ProposalDraftModel } from "./use-proposal-draft";

/** Changes a draft that somebody else will send, or had prepared. */
export function SavedDraftForm({ draft: { form, setForm, save, saving } }: { draft: ProposalDraftModel }) {
  if (!form) return null;
  const buttons = { onSave: save, onCancel: () => setForm(undefined), saving };
  if (form.variant === "event") {
    return <EventDraftForm {...form} {...buttons} onType={(typed) => setForm({ ...form, typed })} />;
  }
  if (form.variant === "mail") {
    return <MailDraftForm {...form} {...buttons} onType={(typed) => setForm({ ...form, typed })} />;
  }
  return (
    <MessageDraftForm
      {...form}
      {...buttons}
      onType={(typed) => setForm({ ...form, typed: { ...form.typed, ...typed } })}
    />
  );
}
