import { useState } from "react";
import { isolated } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import { OptionSelect } from "~/client/ui/option-select";
import { findOffLimits } from "../entries/find";
import { OffLimitsSourceIcon } from "../entries/source-icon";
import { labelTarget } from "../entries/targets";
import { useOwnOffLimits } from "../entries/use-off-limits";
import { type Mailbox, type MailboxSource, useOffLimitsLabels } from "../off-limits-api";
import { type NoChoices, OffLimitsPickerRow, PickerList } from "./picker-list";
import { usePicks } from "./use-picks";

/** Labels of two mailboxes may have the same identifier. */
const offLimitsLabelKey = (source: MailboxSource, id: string) => `${source}:${id}`;

/** The labels of one mailbox at a time. What is picked in the others stays. */
export function useOffLimitsLabelPicker(isShown: boolean) {
  const { entries } = useOwnOffLimits();
  const { data: mailboxes, isError, refetch } = useOffLimitsLabels({ query: { enabled: isShown } });
  const [chosen, setChosen] = useState<MailboxSource>();
  const { isPicked, toggle } = usePicks();
  const choicesOf = ({ source, labels }: Mailbox) =>
    labels.map((label) => {
      const key = offLimitsLabelKey(source, label.id);
      const target = labelTarget(source, label);
      const already = findOffLimits(entries, target) !== undefined;
      return { key, label, target, already, picked: isPicked(key) };
    });
  const mailbox = mailboxes?.find(({ source }) => source === chosen) ?? mailboxes?.[0];
  return {
    mailboxes,
    mailbox,
    choose: setChosen,
    toggle,
    retry: () => void refetch(),
    isError: isError && !mailboxes,
    choices: mailbox ? choicesOf(mailbox) : [],
    targets: (mailboxes ?? [])
      .flatMap(choicesOf)
      .flatMap(({ picked, already, target }) => (picked && !already ? target : [])),
  };
}

export function OffLimitsLabelPicker({ picker }: { picker: ReturnType<typeof useOffLimitsLabelPicker> }) {
  const { t } = useTranslation("offLimits");
  const { mailboxes, mailbox, choose, toggle, retry, isError, choices } = picker;
  const nameOf = ({ source: name, account }: Mailbox) => {
    const source = t(`sources.${name}`);
    return account ? t("add.label.mailbox", { account: isolated(account), source }) : source;
  };
  const instead = (): NoChoices | undefined => {
    if (isError) return { state: "error", text: t("add.label.error"), retry };
    if (!mailboxes) return { state: "pending" };
    if (!mailbox) return { state: "empty", text: t("add.label.none") };
    const source = t(`sources.${mailbox.source}`);
    if (mailbox.status === "error") {
      return { state: "error", text: t("add.label.unavailable", { source }), retry };
    }
    return choices.length === 0
      ? { state: "empty", text: t(`add.label.empty.${mailbox.source}`) }
      : undefined;
  };
  return (
    <>
      <div className="flex min-h-9 items-center text-muted">
        {mailbox && mailboxes && mailboxes.length > 1 ? (
          <OptionSelect
            aria-label={t("add.label.mailboxLabel")}
            value={mailbox.source}
            options={mailboxes.map((one) => [one.source, nameOf(one)] as const)}
            className="w-full text-foreground"
            onChange={choose}
          />
        ) : (
          mailbox && nameOf(mailbox)
        )}
      </div>
      <PickerList label={t("add.tabs.label")} instead={instead()}>
        {mailbox &&
          choices.map(({ key, label, already, picked }) => (
            <OffLimitsPickerRow
              key={key}
              already={already}
              picked={picked}
              onToggle={() => toggle(key)}
              leading={<OffLimitsSourceIcon source={mailbox.source} />}
              title={label.name}
              subtitle={already ? t("add.alreadyShort") : undefined}
            />
          ))}
      </PickerList>
    </>
  );
}
