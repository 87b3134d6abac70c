import { runAll } from "./run.mjs";

const projects = ["page", "node", "bridge", "tests"];
await runAll([
  ...projects.map((name) => [
    "tsc",
    ...["-p", `tsconfig.${name}.json`],
    // The second run only looks at what changed.
    ...["--incremental", "--tsBuildInfoFile", `node_modules/.cache/types/${name}.tsbuildinfo`],
  ]),
  // The compiler finds what a file doesn't use of its own, but not what no other file uses.
  ["knip", "--no-progress", "--cache"],
]);
