import type { Picture } from "../photograph";

/** Makes the window as high as a long list. */
const wholeList: Picture["steps"] = async (page) => {
  const width = page.viewportSize()?.width ?? 0;
  await page.setViewportSize({ width, height: 6500 });
};

export default [{ name: "needs-you", address: "/feed", steps: wholeList }] satisfies Picture[];
