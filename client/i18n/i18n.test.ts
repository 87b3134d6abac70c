/*
 * Checks locale tags, digits, country order and plural texts against the real tables. The tests
 * share one `i18n` instance and one `UiPreferencesStore`, so what one of them sets stays for the
 * next. The text tests therefore choose a language first and then load the namespaces that they
 * read.
 */
import { describe, expect, it, vi } from "vitest";
import { UiPreferencesStore } from "~/client/base/ui-preferences";
import type { TextKey } from "./catalogue";
import voice from "./en/voice.json";
import { i18n, loadTexts, showLanguage, translate } from "./i18n";
import { intlLocaleTag, languageFromSearch, textDirection } from "./locale";
import { i18nNumberFormatter } from "./number-format";
import { sortedPhoneCountries } from "./phone-countries";

describe("locale functions", () => {
  // The digit style changes only the Arabic tag: "en" keeps its tag even with "arab", and "de",
  // which is not supported, comes back as it was given.
  it.each([
    ["de", "latn", "de"],
    ["en", "arab", "en"],
    ["ar", "latn", "ar-AE-u-nu-latn"],
    ["ar", "arab", "ar-AE-u-nu-arab"],
  ] as const)("the tag of %s with %s digits is %s", (language, digits, tag) => {
    expect(intlLocaleTag(language, digits)).toBe(tag);
  });

  it("take only a supported language from an address", () => {
    expect(["?lng=ru", "?a=1&lng=ar", "?lng=de", ""].map(languageFromSearch)).toEqual([
      "ru",
      "ar",
      null,
      null,
    ]);
    // "he" gives "ltr" because it is not a supported language, whatever the direction of its
    // script.
    expect(["ar", "ru", "he"].map(textDirection)).toEqual(["rtl", "ltr", "ltr"]);
  });

  it("order phone countries by their names in the language", () => {
    const order = sortedPhoneCountries("ru").map(({ code }) => code);
    expect(order.indexOf("AU")).toBeLessThan(order.indexOf("DE"));
    expect(order.indexOf("DE")).toBeLessThan(order.indexOf("US"));
  });

  it("format numbers in the language's digits and drop foreign options", () => {
    // The formatter takes no digit style as an argument. It reads the store on each call, so the
    // style must be set first.
    UiPreferencesStore.setState({ arabicDigits: "arab" });
    expect(i18nNumberFormatter(1234.5, "ar", {})).toBe("١٬٢٣٤٫٥");
    // `numberingSystem` is not among the options let through, so the digits stay Latin, while the
    // two fraction digits turn 1234.5 into "1,234.50".
    expect(i18nNumberFormatter(1234.5, "en", { minimumFractionDigits: 2, numberingSystem: "arab" })).toBe(
      "1,234.50",
    );
    expect(i18nNumberFormatter("12", "en", undefined)).toBe("12");
    // The store outlives this test, so the later ones start from Latin digits.
    UiPreferencesStore.setState({ arabicDigits: "latn" });
  });
});

describe("texts", () => {
  it.each([
    [
      "en",
      "admin:accounts.count",
      "0 accounts|1 account|2 accounts|5 accounts|11 accounts|21 accounts|1.5 accounts",
    ],
    [
      "ru",
      "auth:twoFactor.retryIn.minutes",
      "Повторить через 0 минут|Повторить через 1 минуту|Повторить через 2 минуты|Повторить через 5 минут|Повторить через 11 минут|Повторить через 21 минуту|Повторить через 1.5 минуты",
    ],
    ["ar", "admin:accounts.count", "لا توجد حسابات|حساب واحد|حسابان|5 حسابات|11 حسابًا|21 حسابًا|1.5 حساب"],
    [
      "en",
      "calendar:grid.dayLabel",
      "1 May, 0 events|1 May, 1 event|1 May, 2 events|1 May, 5 events|1 May, 11 events|1 May, 21 events|1 May, 1.5 events",
    ],
    [
      "ru",
      "calendar:grid.dayLabel",
      "1 May, 0 событий|1 May, 1 событие|1 May, 2 события|1 May, 5 событий|1 May, 11 событий|1 May, 21 событие|1 May, 1.5 события",
    ],
    [
      "ar",
      "auth:twoFactor.retryIn.minutes",
      "حاول مجددًا الآن|حاول مجددًا بعد دقيقة واحدة|حاول مجددًا بعد دقيقتين|حاول مجددًا بعد 5 دقائق|حاول مجددًا بعد 11 دقيقة|حاول مجددًا بعد 21 دقيقة|حاول مجددًا بعد 1.5 دقيقة",
    ],
  ] as const)("count in %s: %s", async (language, key, expected) => {
    // This must come before `loadTexts`, which loads for the current language when it is given
    // none.
    await showLanguage(language);
    await loadTexts(["admin", "auth", "calendar"]);
    // The counts reach the different plural forms. In Russian 1 and 21 share one, 2 has another, 5
    // and 11 a third, and 1.5 takes the form for fractions.
    const texts = [0, 1, 2, 5, 11, 21, 1.5].map((count) => translate(key, { count, date: "1 May" }));
    expect(texts.join("|")).toBe(expected);
  });

  it("fall back to English for a text that a language lacks", async () => {
    await showLanguage("ru");
    await loadTexts(["voice"]);
    // The promise of "ru/voice" stays in the loader's map, so the removed table is not fetched
    // again and the text is really lacking.
    i18n.removeResourceBundle("ru", "voice");
    // A text without placeholders can be compared with its table entry as it stands.
    const [key, english] = Object.entries(voice).find(([, text]) => !text.includes("{{")) ?? [];
    // The first call finds no text, and the missing-key handler starts loading the English table.
    // That takes a while, so the next line asks until it has arrived.
    translate(`voice:${key}` as TextKey);
    await vi.waitFor(() => expect(translate(`voice:${key}` as TextKey)).toBe(english));
  });
});
