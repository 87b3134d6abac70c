/*
 * Builds what is out of date and starts the desktop application, on the Electron runtime if that
 * is installed and otherwise as a preview on an installed browser. A service that already listens
 * on the port is used as it is; otherwise one is started here and ended after the application
 * exits. The application's exit code becomes this process's own.
 */
import "../scripts/node-version.mjs";
import { spawn } from "node:child_process";
import { once } from "node:events";
import { existsSync, readFileSync } from "node:fs";
import { connect } from "node:net";
import { join } from "node:path";
import { findBrowser } from "../scripts/browser.mjs";
import { buildStale } from "../scripts/build.mjs";

/** Where a development build of the desktop looks for the service. */
const SERVICE_PORT = 4100;

const args = process.argv.slice(2);

/** The desktop runtime's program, or undefined: it isn't part of what npm installs, and nothing downloads it unasked. */
function findRuntime() {
  // Relative to the working directory, like the `out` paths below, so this has to run from the
  // project's root.
  const folder = join("node_modules", "electron");
  const pathFile = join(folder, "path.txt");
  if (!existsSync(pathFile)) return undefined;
  const program = join(
    process.env.ELECTRON_OVERRIDE_DIST_PATH ?? join(folder, "dist"),
    readFileSync(pathFile, "utf8").trim(),
  );
  // The path file may name a program that is gone; then the preview starts instead.
  return existsSync(program) ? program : undefined;
}

/**
 * A refused connection resolves to false and doesn't reject, so `start` needs no catch.
 */
function isServiceRunning() {
  return new Promise((resolve) => {
    const socket = connect({ host: "127.0.0.1", port: SERVICE_PORT });
    socket.once("connect", () => resolve(true)).once("error", () => resolve(false));
    // Left open, the socket would keep this process alive.
    socket.once("connect", () => socket.destroy());
  });
}

async function start() {
  const runtime = findRuntime();
  const browser = findBrowser();
  if (runtime) {
    console.log("Starting ORVIK on the desktop runtime.");
  } else {
    console.log(`The desktop runtime isn't installed, so ORVIK starts in its preview, on an installed browser.
To get the runtime: npx install-electron`);
    if (!browser) {
      console.error(
        "The preview needs Chromium, Chrome or Edge. Install one, or name its program in CHROMIUM.",
      );
      return 1;
    }
  }

  // Comes before anything is spawned, since the service and the preview run from `out`.
  await buildStale(["client", "bridge", "service", ...(runtime ? ["main"] : ["preview", "previewPage"])]);
  const service = (await isServiceRunning())
    ? undefined
    : spawn(process.execPath, ["out/service.js"], {
        stdio: "inherit",
        env: { ...process.env, PORT: String(SERVICE_PORT) },
      });
  const application = spawn(runtime ?? process.execPath, [runtime ? "." : "out/preview.js", ...args], {
    stdio: "inherit",
    env: { ...process.env, ORVIK_SERVE_BUILT_CLIENT: "1", CHROMIUM: browser },
  });
  // The application ends in good order; this process waits for it.
  for (const signal of ["SIGINT", "SIGTERM"]) process.on(signal, () => application.kill(signal));
  // An application ended by a signal gives a null code, which becomes 1 below.
  const [code] = await once(application, "exit");
  service?.kill();
  return code ?? 1;
}

process.exitCode = await start();
