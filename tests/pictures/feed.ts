import type { Picture } from "../photograph";

/** Makes the window as high as a long list. */
const wholeList: Picture["steps"] = async (page) => {
  const width = page.viewportSize()?.width ?? 0;
  await page.setViewportSize({ width, height: 6500 });
};

const review: Picture["steps"] = async (page, text) => {
  const card = page.getByRole("article").filter({ hasText: text("feed:proactivity.holiday.untilApproved") });
  await card.locator("footer").getByRole("button").first().click();
};

export default [
  { name: "needs-you", address: "/feed", steps: wholeList },
  { name: "holiday", address: "/feed", steps: review },
] satisfies Picture[];
