import { existsSync } from "node:fs";
import { delimiter, join } from "node:path";

const names = [
  "chromium",
  "chromium-browser",
  "google-chrome",
  "google-chrome-stable",
  "chrome",
  "microsoft-edge",
  "msedge",
];
const macApplications = ["Chromium", "Google Chrome", "Microsoft Edge"].map(
  (name) => `/Applications/${name}.app/Contents/MacOS/${name}`,
);

/** The installed Chromium, Chrome or Edge (or the one `CHROMIUM` names); undefined leaves the choice to the test runner. */
export function findBrowser() {
  return process.env.CHROMIUM ?? [...onPath(names), ...macApplications].find((path) => existsSync(path));
}

/** The same for work that nobody watches: a build without windows starts with a third of the effort. */
export function findHeadlessBrowser() {
  const [windowless] = onPath(["chromium-headless-shell"]).filter((path) => existsSync(path));
  return process.env.CHROMIUM ?? windowless ?? findBrowser();
}

function onPath(programs) {
  return (process.env.PATH ?? "")
    .split(delimiter)
    .flatMap((folder) => programs.map((name) => join(folder, name)));
}
