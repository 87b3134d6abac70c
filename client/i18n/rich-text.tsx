import type { ReactElement } from "react";
import { Trans } from "react-i18next";
import type { TextKey, TextValues } from "./catalogue";
import { i18n } from "./i18n";

interface RichTextProps {
  text: TextKey;
  values?: TextValues;
  /** The elements that fill the text's tags, by tag name or number. */
  components: Record<string, ReactElement> | readonly ReactElement[];
}

/** A text whose tags become elements. Its namespace must be on screen already (`useTranslation`). */
export function RichText({ text, values, components }: RichTextProps) {
  const key: string = text;
  return (
    <Trans
      i18n={i18n}
      i18nKey={key}
      values={values}
      count={values?.count}
      components={components}
      // A value that looks like a tag stays a text.
      tOptions={{ interpolation: { escapeValue: true } }}
      shouldUnescape
    />
  );
}
