/*
 * Lets the user search the providers that aren't connected and pick one. The list is worked out
 * from the cards at each render, so a provider leaves it as soon as its card reads connected. The
 * caller decides whether the dialog is open and what a pick leads to.
 */
import { useTranslation } from "~/client/i18n/use-translation";
import {
  Command,
  CommandDialog,
  CommandDialogInput,
  CommandEmpty,
  CommandItem,
  CommandList,
  CommandShortcut,
} from "~/client/ui/command";
import { ProviderMark } from "../provider-mark";
import type { IntegrationProviderId } from "../providers";
import type { Sources } from "./use-sources";

interface ProviderPickerProps {
  isOpen: boolean;
  sources: Sources;
  /**
   * A pick calls this alone, without onClose, so the caller has to see to the closing as well.
   */
  onPick: (providerId: IntegrationProviderId) => void;
  onClose: () => void;
}

/** Every account that can still be added, found by its name. */
export function ProviderPicker({ isOpen, sources, onPick, onClose }: ProviderPickerProps) {
  const { t } = useTranslation("integrations");
  // Only connected ones are left out. A provider that failed, is under way or is still to come
  // stays in the list.
  const rows = sources.cards.filter(({ state }) => state.kind !== "connected").map(({ row }) => row);
  // The value of an item is its translated name, which is what the typed text is matched against.
  // The pick takes the id from the row and not from that value, so it doesn't depend on the
  // language.
  return (
    <CommandDialog
      open={isOpen}
      onOpenChange={(stays) => !stays && onClose()}
      title={t("picker.title")}
      description={t("picker.description")}
      className="max-w-dialog-sm"
    >
      <Command label={t("picker.title")}>
        <CommandDialogInput placeholder={t("picker.placeholder")} />
        <CommandList>
          <CommandEmpty>{t("picker.empty")}</CommandEmpty>
          {rows.map(({ id, category }) => (
            <CommandItem key={id} value={t(`providers.${id}.name`)} onSelect={() => onPick(id)}>
              <ProviderMark providerId={id} className="size-8" iconClassName="size-4" />
              {t(`providers.${id}.name`)}
              <CommandShortcut className="text-subtitle">{t(`filter.${category}`)}</CommandShortcut>
            </CommandItem>
          ))}
        </CommandList>
      </Command>
    </CommandDialog>
  );
}
