import { type FormEvent, useState } from "react";
import { showFailure } from "~/client/api/notices";
import { useTranslation } from "~/client/i18n/use-translation";
import { toast } from "~/client/stores/toast";
import { Button } from "~/client/ui/button";
import { latinInputClass, TextInput } from "~/client/ui/input";
import { Select, SelectContent, SelectItem, SelectTrigger, SelectValue } from "~/client/ui/select";
import { BAN_KINDS, type BanKind, useCreateBanMutation } from "../endpoints/accounts";

const isBanKind = (kind: string): kind is BanKind => BAN_KINDS.some((known) => known === kind);

export function NewBanForm() {
  const { t } = useTranslation("admin");
  const [kind, setKind] = useState<BanKind>("email");
  const [typed, setTyped] = useState("");
  const value = typed.trim();
  const { mutate: add, isPending } = useCreateBanMutation({
    mutation: {
      onSuccess(ban, sent) {
        toast.success(t("bans.added", { value: ban.value }));
        // The next one may have been begun already.
        setTyped((now) => (now.trim() === sent.value ? "" : now));
      },
      onError: (error) => void showFailure(error),
    },
  });

  function submit(event: FormEvent) {
    event.preventDefault();
    if (value && !isPending) add({ kind, value });
  }

  return (
    <form onSubmit={submit} className="mt-3 mb-4 flex flex-wrap gap-2">
      <Select value={kind} onValueChange={(chosen) => isBanKind(chosen) && setKind(chosen)}>
        <SelectTrigger aria-label={t("bans.kindLabel")} className="h-8.5! min-w-24">
          <SelectValue />
        </SelectTrigger>
        <SelectContent>
          {BAN_KINDS.map((one) => (
            <SelectItem key={one} value={one}>
              {t(`bans.kinds.${one}`)}
            </SelectItem>
          ))}
        </SelectContent>
      </Select>
      <TextInput
        aria-label={t("bans.valueLabel")}
        placeholder={t(`bans.placeholder.${kind}`)}
        autoComplete="off"
        autoCapitalize="none"
        spellCheck={false}
        className={`h-8.5! max-w-72 flex-1 ${latinInputClass}`}
        value={typed}
        onChange={({ target }) => setTyped(target.value)}
      />
      <Button type="submit" size="sm" variant="outline" disabled={!value} busy={isPending}>
        {t("bans.add")}
      </Button>
    </form>
  );
}
