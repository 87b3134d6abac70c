import type { TFunction } from "i18next";
import { use, useSyncExternalStore } from "react";
import type { KeyIn, Namespace, TextKey, TextValues } from "./catalogue";
import { defaultNamespace, i18n, intlLocaleChanged, loadTable } from "./i18n";

/** Gives a text by its key in the bound namespace, or by a full key such as "errors:common.unexpected". */
export type Translate<N extends Namespace = typeof defaultNamespace> = (
  key: KeyIn<N> | TextKey,
  values?: TextValues,
) => string;

/** The texts of a namespace. The component waits (as for any lazy piece) until they have arrived. */
export function useTranslation<N extends Namespace = typeof defaultNamespace>(namespace?: N) {
  const wanted: Namespace = namespace ?? defaultNamespace;
  use(loadTable(wanted));
  const current = () => translatorOf(wanted);
  const t = useSyncExternalStore(subscribe, current, current);
  return { t: t as Translate<N>, language: i18n.language };
}

/** One for all components of a namespace, and another one as soon as its texts may read otherwise. */
const translators = new Map<Namespace, TFunction>();

function translatorOf(namespace: Namespace): TFunction {
  const translator = translators.get(namespace) ?? i18n.getFixedT(null, namespace);
  translators.set(namespace, translator);
  return translator;
}

const listeners = new Set<() => void>();

function subscribe(listener: () => void): () => void {
  listeners.add(listener);
  return () => listeners.delete(listener);
}

function renew(): void {
  translators.clear();
  for (const listener of listeners) listener();
}

i18n.on("languageChanged", renew);
i18n.on(intlLocaleChanged, renew);
i18n.store.on("added", renew);
