import type { Manner, Provider } from "~/service/connections/providers";
import { servicePages } from "~/service/core/protocol";
import { button } from "../journey";
import type { Picture } from "../photograph";

type Steps = NonNullable<Picture["steps"]>;

/** Opens the guide of a provider that isn't connected. */
const guide =
  (provider: Provider): Steps =>
  async (page, _text, { controls, samplePerson }) => {
    controls.setConnection(samplePerson.email, provider, "absent");
    await page.reload();
    await button(page, `${provider} open`).click();
  };

/** Goes on from there, with a provider of this manner. */
const begun =
  (provider: Provider, manner: Manner = "usual"): Steps =>
  async (page, text, service) => {
    await page.request.post(service.url + servicePages.providers, { form: { provider, manner } });
    await guide(provider)(page, text, service);
    await button(page, text("integrations:connect.continue")).click();
  };

const code: Steps = async (page, text, service) => {
  await begun("telegram", "password")(page, text, service);
  await page.getByLabel(text("integrations:connect.phoneLabel")).fill("500000101");
  await button(page, text("integrations:connect.phoneSubmit")).click();
  await page.getByLabel(text("integrations:connect.codeLabel")).waitFor();
};

/** The same in a column, as the first steps have it. */
const inline =
  (provider: Provider, manner: Manner = "usual"): Steps =>
  async (page, _text, service) => {
    await page.request.post(service.url + servicePages.providers, { form: { provider, manner } });
    service.controls.setConnection(service.samplePerson.email, provider, "absent");
    await page.goto(`${address}?inline=${provider}`);
  };

const inlineCode: Steps = async (page, text, service) => {
  await inline("telegram", "password")(page, text, service);
  await page.getByLabel(text("integrations:connect.phoneLabel")).fill("500000101");
  await button(page, text("integrations:connect.phoneSubmit")).click();
  const codeField = page.getByLabel(text("integrations:connect.codeLabel"));
  await codeField.waitFor();
  await codeField.fill(service.controls.logins()[0]?.code ?? "");
  await button(page, text("integrations:connect.submit")).click();
  await page.getByLabel(text("integrations:connect.passwordLabel")).waitFor();
};

const address = "/pages/connect.html";

export default [
  { name: "guide", address, steps: guide("google") },
  { name: "whatsapp", address, steps: guide("whatsapp") },
  { name: "consent", address, steps: begun("google") },
  { name: "phone", address, steps: begun("telegram") },
  { name: "code", address, steps: code },
  { name: "qr", address, steps: begun("whatsapp") },
  { name: "linked", address, steps: begun("whatsapp", "linked") },
  { name: "app-password", address, steps: begun("outlook", "appPassword") },
  { name: "failed", address, steps: begun("google", "strangePage") },
  { name: "unavailable", address, steps: begun("github", "closed") },
  { name: "inline", address, steps: inline("google") },
  { name: "inline-phone", address, steps: inline("telegram") },
  { name: "inline-code", address, steps: inlineCode },
  { name: "inline-qr", address, steps: inline("whatsapp") },
  { name: "inline-failed", address, steps: inline("whatsapp", "busy") },
] satisfies Picture[];
