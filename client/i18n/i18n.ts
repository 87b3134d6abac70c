import { createInstance } from "i18next";
import { defaultLocale, isSupportedLocale, type Language } from "~/client/base/language";
import { joinNewerRelease } from "~/client/base/newer-release";
import { awaitService } from "~/client/base/outage";
import { UiPreferencesStore } from "~/client/base/ui-preferences";
import { importTable, type Namespace, type TextKey, type TextValues } from "./catalogue";
import { i18nNumberFormatter } from "./number-format";

export const defaultNamespace = "common";
/** Raised when numbers change their digits while the language stays. */
export const intlLocaleChanged = "intlLocaleChanged";

/**
 * The translation instance. Its tables arrive by language and namespace through `loadTexts`.
 */
export const i18n = createInstance();

i18n.init({
  lng: defaultLocale,
  fallbackLng: defaultLocale,
  resources: {},
  defaultNS: defaultNamespace,
  keySeparator: false,
  interpolation: { escapeValue: false },
  initAsync: false,
  saveMissing: true,
  missingKeyHandler: (_languages, namespace) => {
    // Should English not arrive either, the key stays on screen.
    loadTable(namespace as Namespace, defaultLocale).catch(() => undefined);
  },
});
i18n.services.formatter?.add("number", i18nNumberFormatter);

UiPreferencesStore.subscribe((state, previous) => {
  if (state.arabicDigits !== previous.arabicDigits) i18n.emit(intlLocaleChanged);
});

/** A text for code outside components, such as notices and desktop notifications. */
export function translate(key: TextKey, values?: TextValues): string {
  return i18n.t(key, { ...values });
}

/** Whether a text that came as plain data, such as a schema's message, names a text. */
export function isTextKey(key: string): key is TextKey {
  return i18n.exists(key);
}

const loading = new Map<string, Promise<void>>();
const usedNamespaces = new Set<Namespace>([defaultNamespace]);

/** Loads the tables of these namespaces, each once. English stands in for what can't be had, until it can. */
export async function loadTexts(
  namespaces: readonly Namespace[],
  language = currentLanguage(),
): Promise<void> {
  await Promise.all(namespaces.map((namespace) => loadTable(namespace, language)));
}

/** The same promise for the same table, so that a component may wait for it; one that is over is read at once. */
export function loadTable(namespace: Namespace, language = currentLanguage()): Promise<void> {
  usedNamespaces.add(namespace);
  const key = `${language}/${namespace}`;
  const running = loading.get(key);
  if (running) return running;
  const addTable = async () => {
    i18n.addResourceBundle(language, namespace, await importTable(language, namespace));
  };
  const load = addTable()
    .catch((error) => {
      missing.set(key, addTable);
      void addMissing();
      if (language === defaultLocale) throw error;
      return loadTable(namespace, defaultLocale);
    })
    .then(
      () => void Object.assign(load, { status: "fulfilled", value: undefined }),
      (error) => {
        loading.delete(key);
        throw error;
      },
    );
  loading.set(key, load);
  return load;
}

/** How to add the tables that could not be had. */
const missing = new Map<string, () => Promise<void>>();
let isAdding = false;

/** Asks for them again and again, at growing distances. */
async function addMissing(): Promise<void> {
  if (isAdding) return;
  isAdding = true;
  if (await joinNewerRelease()) return;
  for (let waitMs = firstWaitMs; missing.size > 0; waitMs *= 2) {
    if (!(await awaitService())) await new Promise((resolve) => setTimeout(resolve, waitMs));
    for (const [key, addTable] of missing) await addTable().then(() => missing.delete(key), ignore);
    await showLanguage(wantedLanguage).catch(ignore);
  }
  isAdding = false;
}

const firstWaitMs = 2000;
const ignore = () => undefined;

let wantedLanguage = defaultLocale;

/**
 * Switches the texts to a language once the tables on screen have arrived in it, unless another was chosen meanwhile.
 * Without its most common ones, the page keeps the language that it has.
 */
export async function showLanguage(language: Language): Promise<void> {
  wantedLanguage = language;
  await loadTexts([...usedNamespaces], language);
  const isWanted = wantedLanguage === language && i18n.language !== language;
  if (isWanted && i18n.hasResourceBundle(language, defaultNamespace)) await i18n.changeLanguage(language);
}

export function currentLanguage(): Language {
  return isSupportedLocale(i18n.language) ? i18n.language : defaultLocale;
}
