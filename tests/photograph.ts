import type { Browser, Page } from "@playwright/test";
import type { Language } from "~/client/base/language";
import type { AccentPreference, ThemePreference } from "~/client/base/ui-preferences";
import type { TextKey } from "~/client/i18n/catalogue";
import { cast, type Person } from "~/service/sample/cast";
import {
  blockNotifications,
  browserPlace,
  keepChoices,
  moveDate,
  noteComplaints,
  noteGreeting,
} from "./browser";
import { enterAs } from "./journey";
import { startTestService, type TestService } from "./service";
import { watchSettling } from "./settle";

/** One of the pictures that a file in tests/pictures lists. */
export interface Picture {
  name: string;
  /**
   * A path, or "//admin.localhost/path" on another surface. Outside /auth the sample person is signed in, and in the
   * administration one of its staff.
   */
  address: string;
  /** Whoever is signed in, where that is somebody else. */
  person?: Person;
  /**
   * What happens before the picture is taken. `text` gives what the page says in the picture's language, and the
   * service can be told to fail.
   */
  steps?: (page: Page, text: (key: TextKey) => string, service: TestService) => Promise<unknown>;
}

export interface View {
  name: string;
  theme: ThemePreference;
  accent: AccentPreference;
  language: Language;
  width: number;
}

export interface Shot {
  view: View;
  picture: Buffer;
  /** What went wrong on the way there, and what the console said. */
  complaints: string[];
}

/** Eight views at once are slow on a busy machine. */
export const patienceMs = 180_000;

/** Each view has a service of its own, so that what the user does in one doesn't show in another. */
export async function photograph(
  browser: Browser,
  { address, person = address.startsWith("//admin.") ? cast.amina : cast.maya, steps }: Picture,
  view: View,
): Promise<Shot> {
  const { theme, accent, language, width } = view;
  const service = await startTestService();
  const url = new URL(address, service.url);
  url.port = new URL(service.url).port;
  const viewport = { width, height: 820 };
  const context = await browser.newContext({ ...browserPlace, viewport, baseURL: url.origin });
  context.setDefaultTimeout(patienceMs);
  await moveDate(context, service.controls.now());
  await noteGreeting(context);
  await blockNotifications(context);
  await keepChoices(context, {
    themePreference: theme,
    accentPreference: accent,
    motionPreference: "reduced",
    language,
  });
  const complaints = noteComplaints(context);
  const page = await context.newPage();
  const settled = watchSettling(page);
  /** On a busy machine, a page can rest for a moment although it still has to draw what it got. */
  async function settle() {
    await settled();
    const placeholder = page.locator("[data-slot=skeleton]").first();
    await placeholder.waitFor({ state: "hidden", timeout: 20_000 }).catch(() => undefined);
    await settled();
  }
  if (!url.pathname.startsWith("/auth")) {
    // The profile's language replaces the device's.
    const headers = { Authorization: `Bearer ${await enterAs(page, service, person)}` };
    await page.request.patch(`${service.url}/v1/me`, { headers, data: { language } });
  }
  await page.goto(url.href);
  // A page that is slow to start rests as well.
  await page.getByText(/\S/).first().waitFor({ state: "attached" });
  await settle();
  try {
    await steps?.(page, textsIn(language), service);
  } catch (error) {
    complaints.push(`The steps went wrong: ${error}`);
  }
  await settle();
  // A busy machine may not have drawn yet what has just opened.
  const picture = await page.screenshot({ fullPage: true, animations: "disabled" });
  await context.close();
  await service.close();
  return { view, picture, complaints };
}

const tables = import.meta.glob<Record<string, string>>("../client/i18n/*/*.json", {
  import: "default",
  eager: true,
});

function textsIn(language: string) {
  return (key: TextKey): string => {
    const [namespace, name = ""] = key.split(":");
    const text = tables[`../client/i18n/${language}/${namespace}.json`]?.[name];
    if (text === undefined) throw new Error(`There is no text ${key} in ${language}.`);
    return text;
  };
}
