import { use } from "react";
import { useTranslation as useTexts } from "react-i18next";
import type { KeyIn, Namespace, TextKey, TextValues } from "./catalogue";
import { defaultNamespace, i18n, loadTable } from "./i18n";

/** Gives a text by its key in the bound namespace, or by a full key such as "errors:common.unexpected". */
export type Translate<N extends Namespace = typeof defaultNamespace> = (
  key: KeyIn<N> | TextKey,
  values?: TextValues,
) => string;

/** The texts of a namespace. The component waits (as for any lazy piece) until they have arrived. */
export function useTranslation<N extends Namespace = typeof defaultNamespace>(namespace?: N) {
  const wanted: Namespace = namespace ?? defaultNamespace;
  use(loadTable(wanted));
  const { t } = useTexts(wanted, { i18n });
  return { t: t as Translate<N>, language: i18n.language };
}
