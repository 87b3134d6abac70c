import { cloneElement, createElement, Fragment, type ReactElement } from "react";
import type { TextKey, TextValues } from "./catalogue";
import { translate } from "./i18n";

interface RichTextProps {
  text: TextKey;
  values?: TextValues;
  /** The elements that fill the text's tags, by name or number. */
  components: Record<string, ReactElement>;
}

/** Stands in a value for "<", so that what looks like a tag there stays a text. */
const lessThan = "\uE000";
const hideTags = (value: string) => value.replaceAll("<", lessThan);
const showTags = (part = "") => part.replaceAll(lessThan, "<");

/** A text whose tags become elements. Its namespace must be on screen already (`useTranslation`). */
export function RichText({ text, values, components }: RichTextProps) {
  const interpolation = { escapeValue: true, escape: hideTags };
  const parts = translate(text, { ...values, interpolation }).split(/<(\w+)>(.*?)<\/\1>/s);
  const pieces = parts.map((part, index) => {
    // Each tag gives two parts after the words before it: its name, and what it holds.
    if (index % 3 === 0) return showTags(part);
    const element = index % 3 === 1 && components[part];
    return element && cloneElement(element, undefined, showTags(parts[index + 1]));
  });
  return createElement(Fragment, null, ...pieces);
}
