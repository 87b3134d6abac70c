/*
 * Builds what is stale, then runs the service and passes on its exit code.
 */
import "./node-version.mjs";
import { buildStale } from "./build.mjs";
import { run } from "./run.mjs";

await buildStale(["client", "service"]);
process.exitCode = await run(["node", "out/service.js"]);
