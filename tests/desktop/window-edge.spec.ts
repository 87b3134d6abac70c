/*
 * Checks on each platform, screen by screen, that enough of the window can be used to move it and
 * that no control lies beneath such an area. measureEdge paints the page's app regions onto a
 * canvas of the window's size, then returns the number of movable pixels and the names of buried
 * controls. One test per platform walks from sign-in to the settings and measures at each stop, so
 * each screen depends on the steps before it.
 */
import { expect, type Page } from "@playwright/test";
import { button } from "../journey";
import { builtClient, home, signIn, test } from "./served-desk";

/**
 * Where the real window could be moved by, which the preview's browser doesn't show: what stands later in the document
 * goes over what stands before.
 */
const measureEdge = (page: Page) =>
  page.evaluate(() => {
    const area = new OffscreenCanvas(innerWidth, innerHeight).getContext("2d", { willReadFrequently: true });
    if (!area) throw new Error("nothing to measure on");
    for (const element of document.querySelectorAll("body *")) {
      const { left, top, width, height } = element.getBoundingClientRect();
      const region = getComputedStyle(element).getPropertyValue("-webkit-app-region");
      // Filling makes pixels opaque, clearing makes them transparent again. A drag bar of 100 by
      // 40 with a later no-drag button of 20 by 20 inside it leaves 4,000 - 400 = 3,600 movable
      // pixels.
      if (region === "drag") area.fillRect(left, top, width, height);
      if (region === "no-drag") area.clearRect(left, top, width, height);
    }
    const moves = (x: number, y: number) => area.getImageData(x, y, 1, 1).data[3] !== 0;
    const controls = document.querySelectorAll("a, button:not([tabindex='-1']), input, [role=menuitem]");
    const buried = [...controls].filter((control) => {
      const { left, top, width, height } = control.getBoundingClientRect();
      // The point lies in the middle across but at most 2 pixels below the top: a button 32 high
      // is probed at 2, one 3 high at 1.5.
      const [x, y] = [left + width / 2, top + Math.min(2, height / 2)];
      // A control that is covered by something else or lies outside the viewport isn't hit at its
      // point, and so doesn't count as buried.
      return control.contains(document.elementFromPoint(x, y)) && moves(x, y);
    });
    const { data } = area.getImageData(0, 0, innerWidth, innerHeight);
    // Each pixel takes four values, the fourth being its opacity.
    return {
      size: data.filter((value, index) => index % 4 === 3 && value !== 0).length,
      buried: buried.map((control) => control.getAttribute("aria-label") ?? control.textContent),
    };
  });

for (const platform of ["darwin", "win32", "linux"]) {
  test(`the window can be moved on every screen, and each button be pressed: ${platform}`, async ({
    desk,
    service,
  }) => {
    const { page, ask } = await desk.start({ ...builtClient, ORVIK_PREVIEW_PLATFORM: platform });
    const sidebar = (mode: string) => page.locator(`[data-slot=sidebar][data-mode=${mode}]`);
    async function expectEdge(where: string) {
      // The whole measurement is repeated until it passes, since the page may still be moving into
      // place.
      await expect(async () => {
        const { size, buried } = await measureEdge(page);
        expect(buried, where).toEqual([]);
        expect(size, where).toBeGreaterThan(20_000);
      }).toPass();
    }

    await expect(button(page, "Sign in")).toBeVisible();
    await expectEdge("sign-in");
    await signIn(page, service.samplePerson);
    await expect(sidebar("pinned")).toBeVisible();
    await expectEdge("sidebar open");
    await button(page, "Collapse sidebar").click();
    await expect(sidebar("rail")).toBeVisible();
    await expectEdge("rail");
    await page.context().setOffline(true);
    await expect(page.locator("[data-slot=offline-banner]").last()).toBeVisible();
    await expectEdge("notice above");
    await page.context().setOffline(false);

    const { windows } = await ask("windows");
    // In a window this narrow the expanded sidebar lies over the page instead of beside it.
    await ask("moveWindow", { id: windows[0]?.id ?? 0, x: 0, y: 0, width: 900, height: 600 });
    await button(page, "Expand sidebar").click();
    await expect(sidebar("overlay")).toBeVisible();
    await expectEdge("sidebar over the page");

    await home(page).click();
    await page.getByRole("menuitem", { name: "Open settings" }).click();
    const settings = page.locator("[data-slot=dialog-content]");
    await expect(settings).toBeVisible();
    await expectEdge("settings");
    const roomForControls = 40;
    await expect.poll(async () => (await settings.boundingBox())?.y).toBeGreaterThanOrEqual(roomForControls);
  });
}
