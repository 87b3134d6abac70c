/*
 * Lists the sources from which contacts can be imported and starts the import of the one pressed.
 * The connections, the platform and the presence of a contact picker are gathered into one object,
 * from which importSourceState gives each source its state; hidden sources are dropped, and only
 * ready ones can be pressed. A vCard takes a detour through a hidden file input, whose change
 * event hands the file to importFile, while the other sources go straight to importFrom.
 */
import { BookUser, ContactRound, FileUser } from "lucide-react";
import { type ReactNode, useRef } from "react";
import { useConnectionList } from "~/client/features/connections/connections-api";
import { ProviderMark } from "~/client/features/connections/provider-mark";
import { useTranslation } from "~/client/i18n/use-translation";
import { hasContactPicker } from "~/client/platform/contact-picker";
import { ListPlaceholder } from "~/client/ui/list-placeholder";
import { ListRow } from "~/client/ui/list-row";
import { RowList } from "~/client/ui/row-list";
import { usePlatformInfo } from "~/client/ui/window-controls";
import { importFile, importFrom } from "./import-flow";
import { type ImportSource, importSourceState, importSources } from "./sources";

const deviceIcons = { apple: BookUser, people: ContactRound, vcard: FileUser };

function markOf(source: ImportSource): ReactNode {
  // Ruling out the three device sources leaves only account providers in this branch, and below it
  // narrows the type to the keys of deviceIcons.
  if (source !== "apple" && source !== "people" && source !== "vcard") {
    return <ProviderMark providerId={source} className="size-9" />;
  }
  const Icon = deviceIcons[source];
  return (
    <span className="flex size-9 items-center justify-center rounded-lg bg-surface-elevated text-muted">
      <Icon className="size-5" strokeWidth={1.75} />
    </span>
  );
}

/** Where people can come from on this device. */
export function ImportSourceList() {
  const { t } = useTranslation("memory");
  const { data: connections, isLoading } = useConnectionList();
  const { data: platformInfo } = usePlatformInfo();
  const filePicker = useRef<HTMLInputElement>(null);
  const surroundings = {
    connections: connections?.items,
    platform: platformInfo?.platform,
    hasContactPicker: hasContactPicker(),
  };
  const rows = importSources
    .map((source) => ({ source, state: importSourceState(source, surroundings) }))
    .filter(({ state }) => state !== "hidden");
  // The list waits for the connections, because importSourceState calls an account ready while
  // they are undefined. Drawn earlier, a row could be pressed and then turn to "connect".
  if (isLoading) {
    return (
      <ListPlaceholder label={t("contacts.import.pick")} rows={5} leadingClassName="size-9 rounded-lg" />
    );
  }
  return (
    <>
      <input
        ref={filePicker}
        type="file"
        hidden
        accept=".vcf,text/vcard,text/x-vcard"
        aria-label={t("contacts.import.sources.vcard")}
        onChange={({ currentTarget }) => {
          const [file] = currentTarget.files ?? [];
          if (file) void importFile(file);
          // Emptied so that choosing the same file again still fires a change event. The file was
          // taken out before, so the import keeps it.
          currentTarget.value = "";
        }}
      />
      <RowList aria-label={t("contacts.import.pick")} className="-mx-3">
        {rows.map(({ source, state }) => (
          <li key={source}>
            <ListRow
              title={t(`contacts.import.sources.${source}`)}
              text={t(`contacts.import.states.${state}`)}
              leading={markOf(source)}
              disabled={state !== "ready"}
              onClick={() => (source === "vcard" ? filePicker.current?.click() : void importFrom(source))}
            />
          </li>
        ))}
      </RowList>
    </>
  );
}
