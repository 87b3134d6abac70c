import { useState } from "react";
import { normalizeSearchText } from "~/client/i18n/search-text";
import { useTranslation } from "~/client/i18n/use-translation";
import { useMessengerDialogs } from "~/client/shared/chats/chats-api";
import { SearchField } from "~/client/ui/search-field";
import { findOffLimitsChat } from "../entries/find";
import { OffLimitsSourceIcon } from "../entries/source-icon";
import { chatTarget } from "../entries/targets";
import { useOwnOffLimits } from "../entries/use-off-limits";
import { type NoChoices, OffLimitsPickerRow, PickerList } from "./picker-list";
import { usePicks } from "./use-picks";

/** The chats of both messengers, as far as the messenger's own list goes. A search leaves what is picked as it is. */
export function useOffLimitsChatPicker(isShown: boolean) {
  const { entries } = useOwnOffLimits();
  const { data: chats, isError, refetch } = useMessengerDialogs(isShown ? {} : null);
  const [search, setSearch] = useState("");
  const { isPicked, toggle } = usePicks();
  const isListed = (id: string) => findOffLimitsChat(entries, id) !== undefined;
  const wanted = normalizeSearchText(search);
  return {
    search,
    setSearch,
    toggle,
    retry: () => void refetch(),
    isError: isError && !chats,
    choices: chats
      ?.filter(({ title }) => normalizeSearchText(title).includes(wanted))
      .map((chat) => ({ chat, already: isListed(chat.id), picked: isPicked(chat.id) })),
    targets: (chats ?? []).filter(({ id }) => isPicked(id) && !isListed(id)).map(chatTarget),
  };
}

export function OffLimitsChatPicker({ picker }: { picker: ReturnType<typeof useOffLimitsChatPicker> }) {
  const { t } = useTranslation("offLimits");
  const { search, setSearch, toggle, retry, isError, choices } = picker;
  const instead = (): NoChoices | undefined => {
    if (isError) return { state: "error", text: t("add.chat.unavailable"), retry };
    if (!choices) return { state: "pending" };
    return choices.length === 0 ? { state: "empty", text: t("add.chat.empty") } : undefined;
  };
  return (
    <>
      <SearchField
        label={t("add.chat.search")}
        dir={search ? "auto" : undefined}
        value={search}
        onChange={({ target }) => setSearch(target.value)}
        onKeyDown={({ key }) => key === "Escape" && setSearch("")}
      />
      <PickerList label={t("add.tabs.chat")} instead={instead()}>
        {choices?.map(({ chat: { id, title, source, kind }, already, picked }) => {
          const what = t(`chatKinds.${source}.${kind}`);
          return (
            <OffLimitsPickerRow
              key={id}
              already={already}
              picked={picked}
              onToggle={() => toggle(id)}
              leading={<OffLimitsSourceIcon source={source} />}
              title={title}
              subtitle={already ? t("add.already", { what }) : what}
            />
          );
        })}
      </PickerList>
    </>
  );
}
