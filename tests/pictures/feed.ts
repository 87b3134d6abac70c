import { cast } from "~/service/sample/cast";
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

/** Opens a brief among what is done. */
const brief =
  (title: RegExp): Picture["steps"] =>
  async (page) => {
    await page.getByRole("link", { name: title }).first().click();
    const width = page.viewportSize()?.width ?? 0;
    await page.setViewportSize({ width, height: 1900 });
  };

const task: Picture["steps"] = (page) => page.getByRole("article").getByRole("link").first().click();

export default [
  { name: "board", address: "/feed?view=grid" },
  { name: "list", address: "/feed" },
  { name: "task", address: "/feed?q=worktops", steps: task },
  { name: "promises", address: "/feed?promises=true" },
  { name: "digest", address: "/chat?proactivity=true" },
  { name: "morning", address: "/feed?done=true&q=Morning+brief", steps: brief(/^Morning brief/) },
  { name: "week", address: "/feed?done=true&q=Weekly+digest", steps: brief(/^Weekly digest/) },
  { name: "evening", address: "/feed?done=true&q=wrap-up", steps: brief(/^Evening wrap-up/) },
  { name: "needs-you", address: "/feed", steps: wholeList },
  { name: "holiday", address: "/feed?q=National+Day", steps: review },
  // A day on which hardly anything happens.
  { name: "quiet-board", address: "/feed?view=grid", person: cast.lina },
  { name: "quiet-list", address: "/feed", person: cast.lina },
  { name: "quiet-promises", address: "/feed?promises=true", person: cast.lina },
  { name: "quiet-digest", address: "/chat?proactivity=true", person: cast.lina },
] satisfies Picture[];
