/*
 * Brings the client and the pages up to date before tests/endure.ts runs.
 */
import "./node-version.mjs";
import { buildStale } from "./build.mjs";
import { runTypescript } from "./run-typescript.mjs";

await buildStale(["client", "pages"]);
await runTypescript("tests/endure.ts");
