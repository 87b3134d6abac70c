import { servicePages } from "~/service/core/protocol";
import { cast } from "~/service/sample/cast";
import type { Picture } from "../photograph";

/** Telegram is as light or dark as the picture. */
const inTheme: Picture["steps"] = async (page) => {
  const isLight = await page.evaluate(() => localStorage.getItem("orvik-ui")?.includes('"light"'));
  if (isLight) await page.getByRole("button", { name: "Other theme" }).click();
};

const appearance: Picture["steps"] = async (page, text, service) => {
  await inTheme(page, text, service);
  await page.getByRole("button", { name: "Settings" }).click();
  await page.frameLocator("iframe").getByRole("dialog").waitFor();
};

export default [
  { name: "needs-you", address: servicePages.telegram, steps: inTheme },
  { name: "failure", address: `${servicePages.telegram}?as=${cast.dalia.id}`, steps: inTheme },
  { name: "appearance", address: servicePages.telegram, steps: appearance },
] satisfies Picture[];
