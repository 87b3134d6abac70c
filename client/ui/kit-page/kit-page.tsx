import { Direction } from "radix-ui";
import { useLayoutEffect } from "react";
import { textDirection } from "~/client/i18n/locale";
import { LanguageStore } from "~/client/stores/language";
import { UiPreferencesStore } from "~/client/stores/ui-preferences";
import { BrandEyesMark, BrandWordmark } from "../brand";
import { Button } from "../button";
import { Card, CardContent, CardHeader, CardTitle } from "../card";
import { LabelledTextField } from "../labelled-text-field";

export function KitPage() {
  const { themePreference, accentPreference } = UiPreferencesStore();
  const language = LanguageStore((state) => state.language);
  useLayoutEffect(() => {
    const root = document.documentElement;
    root.dataset.theme = themePreference;
    root.dataset.accent = accentPreference;
    root.lang = language;
    root.dir = textDirection(language);
  }, [themePreference, accentPreference, language]);
  return (
    <Direction.Provider dir={textDirection(language)}>
      <div className="bg-ambient-auth p-10 flex flex-col gap-8">
        <div className="flex items-end gap-6 text-brand-mark">
          <BrandEyesMark className="w-4" />
          <BrandEyesMark className="w-8" />
          <BrandEyesMark className="w-40 glow-mark" />
          <BrandWordmark className="w-20" />
          <BrandWordmark className="w-100 glow-mark" />
        </div>
        <div className="grid grid-cols-2 gap-6">
          <Card>
            <CardHeader>
              <CardTitle>Welcome back</CardTitle>
            </CardHeader>
            <CardContent className="flex flex-col gap-4">
              <h2 className="font-brand text-3xl font-medium">Good evening, Mira. Войдите</h2>
              <LabelledTextField label="Email" placeholder="you@example.com" />
              <LabelledTextField label="Email" defaultValue="x" error="This does not look like an address" />
              <div className="flex gap-2 flex-wrap">
                {(
                  [
                    "default",
                    "secondary",
                    "outline",
                    "inset",
                    "ghost",
                    "link",
                    "destructive",
                    "destructive-tinted",
                  ] as const
                ).map((v) => (
                  <Button key={v} variant={v}>
                    {v}
                  </Button>
                ))}
              </div>
              <p className="text-muted">Secondary text, quiet. مرحبا بك في أورفيك</p>
              <p className="text-faint">Faint hint text</p>
            </CardContent>
          </Card>
        </div>
      </div>
    </Direction.Provider>
  );
}
