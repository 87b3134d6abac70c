import { describe, expect, it, vi } from "vitest";
import { UiPreferencesStore } from "~/client/stores/ui-preferences";
import type { TextKey } from "./catalogue";
import voice from "./en/voice.json";
import { i18n, loadTexts, showLanguage, translate } from "./i18n";
import { intlLocaleTag, languageFromSearch, textDirection } from "./locale";
import { i18nNumberFormatter } from "./number-format";
import { sortedPhoneCountries } from "./phone-countries";

describe("locale functions", () => {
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
    expect(["ar", "ru", "he"].map(textDirection)).toEqual(["rtl", "ltr", "ltr"]);
  });

  it("order phone countries by their names in the language", () => {
    const order = sortedPhoneCountries("ru").map(({ code }) => code);
    expect(order.indexOf("AU")).toBeLessThan(order.indexOf("DE"));
    expect(order.indexOf("DE")).toBeLessThan(order.indexOf("US"));
  });

  it("format numbers in the language's digits and drop foreign options", () => {
    UiPreferencesStore.setState({ arabicDigits: "arab" });
    expect(i18nNumberFormatter(1234.5, "ar", {})).toBe("١٬٢٣٤٫٥");
    expect(i18nNumberFormatter(1234.5, "en", { minimumFractionDigits: 2, numberingSystem: "arab" })).toBe(
      "1,234.50",
    );
    expect(i18nNumberFormatter("12", "en", undefined)).toBe("12");
    UiPreferencesStore.setState({ arabicDigits: "latn" });
  });
});

describe("texts", () => {
  it.each([
    ["en", "0 minutes|1 minute|2 minutes|5 minutes|11 minutes|21 minutes|1.5 minutes"],
    ["ru", "0 минут|1 минуту|2 минуты|5 минут|11 минут|21 минуту|1.5 минуты"],
    ["ar", "حاول مجددًا الآن|دقيقة واحدة|دقيقتين|5 دقائق|11 دقيقة|21 دقيقة|1.5 دقيقة"],
  ] as const)("count in %s", async (language, expected) => {
    await showLanguage(language);
    await loadTexts(["auth"]);
    const texts = [0, 1, 2, 5, 11, 21, 1.5].map((count) =>
      translate("auth:twoFactor.retryIn.minutes", { count }),
    );
    expect(
      texts.map((text) => text.replace(/^(Try again in|Повторить через|حاول مجددًا بعد) /, "")).join("|"),
    ).toBe(expected);
  });

  it("fall back to English for a text that a language lacks", async () => {
    await showLanguage("ru");
    await loadTexts(["voice"]);
    i18n.removeResourceBundle("ru", "voice");
    const [key, english] = Object.entries(voice).find(([, text]) => !text.includes("{{")) ?? [];
    translate(`voice:${key}` as TextKey);
    await vi.waitFor(() => expect(translate(`voice:${key}` as TextKey)).toBe(english));
  });
});
