import { mkdtemp, rm } from "node:fs/promises";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { AxeBuilder } from "@axe-core/playwright";
import { expect, type Page, test } from "@playwright/test";
import tailwindcss from "@tailwindcss/vite";
import react from "@vitejs/plugin-react";
import { build, type InlineConfig, type PreviewServer, preview } from "vite";

const kitPage = "client/ui/kit-page/kit.html";

let folder: string;
let server: PreviewServer;

test.describe.configure({ mode: "default" });

test.beforeAll(async () => {
  folder = await mkdtemp(join(tmpdir(), "orvik-kit-"));
  const kit: InlineConfig = {
    configFile: false,
    logLevel: "error",
    publicDir: "client/public",
    plugins: [react(), tailwindcss()],
    resolve: { tsconfigPaths: true },
    build: { outDir: folder, rolldownOptions: { input: kitPage } },
  };
  await build(kit);
  server = await preview({ ...kit, preview: { port: 0, host: "127.0.0.1" } });
});
test.afterAll(async () => {
  await server.close();
  await rm(folder, { recursive: true });
});

interface Look {
  themePreference?: "dark" | "light";
  accentPreference?: "gold" | "blue";
  language?: "en" | "ar";
}

async function openKit(page: Page, { language = "en", ...preferences }: Look = {}, open = "") {
  const address = server.httpServer.address();
  if (!address || typeof address === "string") throw new Error("the server has no port");
  await page.addInitScript(
    ([state, chosen]) => {
      localStorage.setItem("orvik-ui", JSON.stringify({ state, version: 6 }));
      localStorage.setItem("orvik-language", JSON.stringify({ state: { language: chosen }, version: 0 }));
    },
    [{ ...preferences, motionPreference: "reduced" }, language] as const,
  );
  await page.goto(`http://127.0.0.1:${address.port}/${kitPage}?open=${open}`);
  await expect(page.getByRole("heading", { level: 1, includeHidden: true })).toBeAttached();
}

async function violations(page: Page, part = "html") {
  const { violations } = await new AxeBuilder({ page }).include(part).analyze();
  return violations.map(({ id, nodes }) => `${id}: ${nodes.map((node) => node.target.join(" ")).join(", ")}`);
}

for (const themePreference of ["dark", "light"] as const) {
  for (const accentPreference of ["gold", "blue"] as const) {
    test(`the ${themePreference} ${accentPreference} kit is accessible`, async ({ page }) => {
      await openKit(page, { themePreference, accentPreference });
      expect(await violations(page)).toEqual([]);
    });
  }
}

for (const layer of ["dialog", "confirm", "sheet", "command", "menu", "popover", "tooltip"]) {
  test(`an open ${layer} is accessible in Arabic`, async ({ page }) => {
    await openKit(page, { language: "ar" }, layer);
    const panel = "[data-state$=open][data-slot$=content]";
    await expect(page.locator(panel)).toBeVisible();
    expect(await violations(page, panel)).toEqual([]);
  });
}

test("a code is typed and pasted from left to right in Arabic", async ({ page }) => {
  await openKit(page, { language: "ar" });
  const code = page.locator("input[name=code]");
  const cells = page.locator("[data-slot=field]", { has: code }).locator("[data-slot=input-otp-slot]");
  const places = await cells.evaluateAll((all) => all.map((cell) => cell.getBoundingClientRect().left));
  expect(places).toEqual(places.toSorted((one, other) => one - other));

  await code.press("ControlOrMeta+a");
  await code.press("Backspace");
  await code.pressSequentially("٤٨٢x91");
  await expect(cells).toHaveText(["4", "8", "2", "9", "1", ""]);
  await expect(page.getByTestId("code-complete")).toBeHidden();
  await code.press("3");
  await expect(page.getByTestId("code-complete")).toBeVisible();
});

test("a switch that is on has its thumb at the end of the line", async ({ page }) => {
  for (const language of ["en", "ar"] as const) {
    await openKit(page, { language });
    const control = page.getByRole("switch", { checked: true }).first();
    const [track, thumb] = await Promise.all(
      [control, control.locator("[data-slot=switch-thumb]")].map((part) => part.boundingBox()),
    );
    if (!track || !thumb) throw new Error("the switch is not on screen");
    const room = { start: thumb.x - track.x, end: track.x + track.width - thumb.x - thumb.width };
    expect(language === "ar" ? room.start : room.end).toBeCloseTo(2);
  }
});
