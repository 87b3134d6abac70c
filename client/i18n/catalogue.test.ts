/*
 * Compares the texts of each supported language with the English ones. The JSON tables become one
 * map per language, from full key to text. One test then looks for keys that are missing or
 * unknown, the other for placeholders and tags that differ. Plural texts are compared by their
 * base, since languages have different numbers of forms.
 */
import { describe, expect, it } from "vitest";
import { type Language, supportedLocales } from "~/client/base/language";

/**
 * The catalogue cuts five characters off the front of these paths, so "./en/common.json" gives
 * "common". That holds only for language codes of two letters.
 */
const files = import.meta.glob<Record<string, string>>("./{en,ru,ar}/*.json", {
  import: "default",
  eager: true,
});
const pluralForms: Record<Language, readonly string[]> = {
  en: ["one", "other"],
  ru: ["one", "few", "many", "other"],
  ar: ["zero", "one", "two", "few", "many", "other"],
};
const pluralSuffix = /_(zero|one|two|few|many|other)$/;

/** Every text of a language by its full key. */
const catalogue = (language: Language) =>
  new Map<string, string>(
    Object.entries(files)
      .filter(([path]) => path.startsWith(`./${language}/`))
      .flatMap(([path, table]) =>
        Object.entries(table).map(
          ([key, text]) => [`${path.slice(5, -".json".length)}:${key}`, text] as const,
        ),
      ),
  );

/** The placeholder names and tags that a text uses; the format after a placeholder's comma may differ. */
const marksOf = (text: string) =>
  new Set([
    ...Array.from(text.matchAll(/\{\{\s*([\w.]+)/g), ([, name]) => `{{${name}}}`),
    ...Array.from(text.matchAll(/<\/?\w+>/g), ([tag]) => tag),
  ]);

const english = catalogue("en");
const pluralBases = new Set(
  [...english.keys()].filter((key) => key.endsWith("_other")).map((key) => key.replace(pluralSuffix, "")),
);
/**
 * A suffix is cut only where English has the base with "_other". A key that merely ends in "_one"
 * stays whole.
 */
const baseOf = (key: string) => {
  const base = key.replace(pluralSuffix, "");
  return pluralBases.has(base) ? base : key;
};

describe.each(supportedLocales)("the texts in %s", (language) => {
  const texts = catalogue(language);

  it("have the keys of the English texts, with the plural forms of the language", () => {
    const expected = new Set([...english.keys()].map(baseOf));
    const wanted = [...expected].flatMap((key) =>
      pluralBases.has(key) ? pluralForms[language].map((form) => `${key}_${form}`) : [key],
    );
    // An empty text counts as missing unless the English one is empty too.
    expect({
      missing: wanted.filter((key) => !texts.has(key) || (!texts.get(key) && english.get(key))),
      unknown: [...texts.keys()].filter((key) => !wanted.includes(key)),
    }).toEqual({ missing: [], unknown: [] });
  });

  it("fill the same placeholders and tags as the English texts", () => {
    const wrong = [...texts].flatMap(([key, text]) => {
      const base = baseOf(key);
      const plural = pluralBases.has(base);
      // Every plural form is held against the English "_other". Only {{count}} may differ there,
      // as a form for one or two can do without the number.
      const expected = marksOf(english.get(plural ? `${base}_other` : key) ?? "");
      const marks = marksOf(text);
      const differing = [
        ...[...expected].filter((mark) => !marks.has(mark)),
        ...[...marks].filter((mark) => !expected.has(mark)),
      ].filter((mark) => !(plural && mark === "{{count}}"));
      return differing.length ? [`${key}: ${differing.join(" ")}`] : [];
    });
    expect(wrong).toEqual([]);
  });
});
