import type { Page } from "@playwright/test";
import type { TextKey } from "~/client/i18n/catalogue";
import { cast } from "~/service/sample/cast";
import { enterAsMaya } from "../journey";
import type { Picture } from "../photograph";
import type { TestService } from "../service";

type Text = (key: TextKey) => string;

const sources = ["google", "whatsapp", "telegram", "notion"] as const;
const addressOf = (step: "walk" | "scan") =>
  `/feed?onboard=${step}&onboardSources=${encodeURIComponent(JSON.stringify(sources))}`;

/** Everything before one of the accounts is connected, and nothing from there on. */
const walkUntil =
  (current: (typeof sources)[number]) => async (page: Page, _: Text, service: TestService) => {
    for (const provider of sources.slice(sources.indexOf(current))) {
      service.controls.setConnection(cast.maya.email, provider, "absent");
    }
    await page.goto(addressOf("walk"));
    await page.getByRole("dialog").getByRole("heading").waitFor();
  };

/** So many seconds after the scan has begun. */
const scanFor = (seconds: number) => async (page: Page, _: Text, service: TestService) => {
  const headers = { Authorization: `Bearer ${await enterAsMaya(page, service)}` };
  await page.request.post(`${service.url}/v1/first-scan`, { headers });
  service.controls.advanceClock(seconds);
  await page.goto(addressOf("scan"));
  await page.getByRole("dialog").getByRole("heading").waitFor();
};

const tourUntil = (card: number) => async (page: Page, text: Text) => {
  await page.getByRole("button", { name: text("settings:profile.tutorialAction") }).click();
  for (let at = 1; at < card; at++) {
    await page.getByRole("button", { name: text("onboarding:card.next") }).click();
  }
  await page.getByRole("dialog", { name: text("onboarding:card.label") }).waitFor();
};

const settings = "/feed?settings=general";

export default [
  {
    name: "sources",
    address: "/chat?onboard=sources",
    steps: (page, text) => page.getByText(text("onboarding:connect.sources.title")).waitFor(),
  },
  { name: "consent", address: "/feed", steps: walkUntil("google") },
  { name: "qr", address: "/feed", steps: walkUntil("whatsapp") },
  { name: "phone", address: "/feed", steps: walkUntil("telegram") },
  { name: "not-scanned", address: "/feed", steps: walkUntil("notion") },
  { name: "scan", address: "/feed", steps: scanFor(12) },
  { name: "findings", address: "/feed", steps: scanFor(60) },
  { name: "tour-composer", address: settings, steps: tourUntil(1) },
  { name: "tour-feed", address: settings, steps: tourUntil(3) },
  { name: "tour-account", address: settings, steps: tourUntil(7) },
] satisfies Picture[];
