import { resolve } from "node:path";
import { runnerImport } from "vite";

/** Runs a program that is written like the product, in TypeScript and with its paths, to its last top-level step. */
export async function runTypescript(file) {
  await runnerImport(resolve(file), {
    configFile: false,
    logLevel: "error",
    resolve: { tsconfigPaths: true },
  });
}
