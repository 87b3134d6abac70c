import { QueryClientProvider } from "@tanstack/react-query";
import { Suspense } from "react";
import { createRoot } from "react-dom/client";
import { showLanguage } from "~/client/i18n/i18n";
import { LanguageStore } from "~/client/stores/language";
import { queryClient } from "~/client/stores/query-cache";
import { UiPreferencesStore } from "~/client/stores/ui-preferences";
import { KitPage } from "./kit-page";

await Promise.all([UiPreferencesStore.persist.rehydrate(), LanguageStore.persist.rehydrate()]);
await showLanguage(LanguageStore.getState().language);
LanguageStore.subscribe(({ language }) => void showLanguage(language));

const root = document.getElementById("root");
if (root) {
  createRoot(root).render(
    <QueryClientProvider client={queryClient}>
      <Suspense>
        <KitPage />
      </Suspense>
    </QueryClientProvider>,
  );
}
