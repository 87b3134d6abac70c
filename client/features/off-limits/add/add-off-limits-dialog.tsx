import { EyeOff } from "lucide-react";
import { type FormEvent, useState } from "react";
import { useTranslation } from "~/client/i18n/use-translation";
import { useIsShown } from "~/client/shared/use-is-shown";
import { useSubmission } from "~/client/shared/use-submission";
import { Button } from "~/client/ui/button";
import { DialogFooter, TitledDialog } from "~/client/ui/dialog";
import { leaveToSearch } from "~/client/ui/search-field";
import { Tabs, TabsContent, TabsList, TabsTrigger } from "~/client/ui/tabs";
import { useOffLimitsChanges } from "../entries/use-off-limits-changes";
import { OffLimitsChatPicker, useOffLimitsChatPicker } from "./chat-picker";
import { OffLimitsLabelPicker, useOffLimitsLabelPicker } from "./label-picker";
import { OFF_LIMITS_TABS, type OffLimitsTab } from "./off-limits-dialog-store";
import { OffLimitsSenderPicker, useOffLimitsSenderPicker } from "./sender-picker";

interface AddOffLimitsDialogProps {
  open: boolean;
  /** Where it opens. */
  tab: OffLimitsTab;
  onClose: () => void;
}

/** Takes several things at once that ORVIK should never read. */
export function AddOffLimitsDialog({ open, tab, onClose }: AddOffLimitsDialogProps) {
  const { t } = useTranslation("offLimits");
  return (
    <TitledDialog
      open={open}
      title={t("add.title")}
      description={t("add.description")}
      onClose={onClose}
      className="max-w-dialog-sm"
      onEscapeKeyDown={leaveToSearch}
    >
      <AddOffLimitsForm initialTab={tab} onDone={onClose} />
    </TitledDialog>
  );
}

/** What was picked on a tab stays while one looks at another. Only what the shown one holds is added. */
function useAddOffLimitsFlow(initialTab: OffLimitsTab, onDone: () => void) {
  const [tab, setTab] = useState(initialTab);
  const pickers = {
    chat: useOffLimitsChatPicker(tab === "chat"),
    sender: useOffLimitsSenderPicker(tab === "sender"),
    label: useOffLimitsLabelPicker(tab === "label"),
  };
  const { add, isAdding } = useOffLimitsChanges();
  const isShown = useIsShown();
  const { submit } = useSubmission(
    add,
    () => isShown() && onDone(),
    () => null,
  );
  const { targets } = pickers[tab];
  const canSubmit = targets.length > 0 && !isAdding;
  return {
    tab,
    setTab: (value: string) => setTab(OFF_LIMITS_TABS.find((one) => one === value) ?? tab),
    pickers,
    busy: isAdding,
    canSubmit,
    submit: () => void (canSubmit && submit(targets)),
  };
}

interface AddOffLimitsFormProps {
  initialTab: OffLimitsTab;
  onDone: () => void;
}

function AddOffLimitsForm({ initialTab, onDone }: AddOffLimitsFormProps) {
  const { t } = useTranslation("offLimits");
  const { tab, setTab, pickers, busy, canSubmit, submit } = useAddOffLimitsFlow(initialTab, onDone);
  const send = (event: FormEvent) => {
    event.preventDefault();
    submit();
  };
  return (
    <form noValidate onSubmit={send} className="flex flex-1 flex-col gap-4">
      <Tabs value={tab} onValueChange={setTab}>
        <TabsList aria-label={t("add.title")} className="w-full">
          {OFF_LIMITS_TABS.map((one) => (
            <TabsTrigger key={one} value={one} className="border-transparent!">
              {t(`add.tabs.${one}`)}
            </TabsTrigger>
          ))}
        </TabsList>
        <TabsContent value="chat" tabIndex={-1} className="flex flex-col gap-2">
          <OffLimitsChatPicker picker={pickers.chat} />
        </TabsContent>
        <TabsContent value="sender" tabIndex={-1}>
          <OffLimitsSenderPicker picker={pickers.sender} />
        </TabsContent>
        <TabsContent value="label" tabIndex={-1} className="flex flex-col gap-2">
          <OffLimitsLabelPicker picker={pickers.label} />
        </TabsContent>
      </Tabs>
      <p className="flex gap-2.5 rounded-lg bg-surface-hover px-3 py-2.5 text-muted text-subtitle">
        <EyeOff aria-hidden className="mt-0.5 size-4 shrink-0" strokeWidth={1.75} />
        {t("forgets")}
      </p>
      <DialogFooter>
        <Button variant="outline" onClick={onDone}>
          {t("cancel")}
        </Button>
        <Button type="submit" busy={busy} disabled={!canSubmit && !busy}>
          {t(tab === "sender" ? `add.sender.submit.${pickers.sender.targetKind}` : "make")}
        </Button>
      </DialogFooter>
    </form>
  );
}
