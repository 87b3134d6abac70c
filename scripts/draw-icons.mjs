import { chromium } from "@playwright/test";
import { findHeadlessBrowser } from "./browser.mjs";

const gold = "#e9c583";
const night = "#0d1017";

/** One eye of the mark, as the wordmark's O shows it. */
const eye = (colour) => `
  <circle cx="24" cy="24" r="14.84" fill="none" stroke="${colour}" stroke-width="6.5"/>
  <circle cx="26" cy="22" r="5.5" fill="${colour}"/>`;

const tile = (radius) => `<rect width="48" height="48" rx="${radius}" fill="${night}"/>`;

const disc = `<circle cx="24" cy="24" r="20" fill="${night}"/>`;

/** Every picture of the client's address bar, home screen and notifications, and of the desktop's tray. */
const icons = [
  { file: "client/public/favicon-16.png", size: 16, viewBox: "4 4 40 40", art: eye(gold) },
  { file: "client/public/favicon-32.png", size: 32, viewBox: "4 4 40 40", art: eye(gold) },
  { file: "client/public/apple-touch-icon.png", size: 180, viewBox: "0 0 48 48", art: tile(0) + eye(gold) },
  { file: "client/public/notification-badge.png", size: 96, viewBox: "2 2 44 44", art: eye("#fff") },
  // A template: macOS takes its shape and tints it to fit the menu bar.
  { file: "build-resources/tray/trayTemplate.png", size: 18, viewBox: "4 4 40 40", art: eye("#000") },
  { file: "build-resources/tray/trayTemplate@2x.png", size: 36, viewBox: "4 4 40 40", art: eye("#000") },
  // Other systems show it as it is, on light and dark panels alike.
  { file: "build-resources/tray/tray.png", size: 32, viewBox: "4 4 40 40", art: disc + eye(gold) },
];

const browser = await chromium.launch({ executablePath: findHeadlessBrowser() });
const page = await browser.newPage();
for (const { file, size, viewBox, art } of icons) {
  await page.setViewportSize({ width: size, height: size });
  await page.setContent(
    `<body style="margin:0"><svg xmlns="http://www.w3.org/2000/svg" width="${size}" height="${size}" viewBox="${viewBox}" style="display:block">${art}</svg>`,
  );
  await page.screenshot({ path: file, omitBackground: true });
}
await browser.close();
