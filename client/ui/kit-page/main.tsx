import { createRoot } from "react-dom/client";
import { LanguageStore } from "~/client/stores/language";
import { UiPreferencesStore } from "~/client/stores/ui-preferences";
import { KitPage } from "./kit-page";

await Promise.all([UiPreferencesStore.persist.rehydrate(), LanguageStore.persist.rehydrate()]);
const root = document.getElementById("root");
if (root) createRoot(root).render(<KitPage />);
