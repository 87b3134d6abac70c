/*
 * Takes a kind and a value and sends them as a new ban. The typed text stays as it is in the
 * field, while its trimmed form is what gets checked, sent and later compared.
 */
import { type FormEvent, useState } from "react";
import { showFailure } from "~/client/api/notices";
import { toast } from "~/client/base/toast";
import { useTranslation } from "~/client/i18n/use-translation";
import { Button } from "~/client/ui/button";
import { latinInputClass, TextInput } from "~/client/ui/input";
import { OptionSelect } from "~/client/ui/option-select";
import { BAN_KINDS, type BanKind, useCreateBanMutation } from "../endpoints/accounts";

export function NewBanForm() {
  const { t } = useTranslation("admin");
  // Stays as chosen after a ban was added, so several of one kind can be entered in a row.
  const [kind, setKind] = useState<BanKind>("email");
  const [typed, setTyped] = useState("");
  // Spaces alone come out as an empty string, which disables the button and makes submit do
  // nothing.
  const value = typed.trim();
  const { mutate: add, isPending } = useCreateBanMutation({
    mutation: {
      // The message shows the value from the answer, but the field is compared with the one that
      // was sent, as that is what was typed.
      onSuccess(ban, sent) {
        toast.success(t("bans.added", { value: ban.value }));
        // The next one may have been begun already.
        setTyped((now) => (now.trim() === sent.value ? "" : now));
      },
      onError: (error) => void showFailure(error),
    },
  });

  function submit(event: FormEvent) {
    // Without this the browser would send the form itself and load the page anew.
    event.preventDefault();
    // While a request is under way, a further submit is dropped, so the same ban isn't sent twice.
    if (value && !isPending) add({ kind, value });
  }

  return (
    <form onSubmit={submit} className="mt-3 mb-4 flex flex-wrap gap-2">
      <OptionSelect
        aria-label={t("bans.kindLabel")}
        value={kind}
        options={BAN_KINDS.map((one) => [one, t(`bans.kinds.${one}`)] as const)}
        className="h-8.5! min-w-24"
        onChange={setKind}
      />
      {/* Where a long word leaves them no room beside it, both go on below. */}
      <div className="flex flex-1 gap-2">
        <TextInput
          aria-label={t("bans.valueLabel")}
          placeholder={t(`bans.placeholder.${kind}`)}
          autoComplete="off"
          autoCapitalize="none"
          spellCheck={false}
          className={`h-8.5! min-w-36 max-w-72 flex-1 ${latinInputClass}`}
          value={typed}
          onChange={({ target }) => setTyped(target.value)}
        />
        <Button type="submit" size="sm" variant="outline" disabled={!value} busy={isPending}>
          {t("bans.add")}
        </Button>
      </div>
    </form>
  );
}
