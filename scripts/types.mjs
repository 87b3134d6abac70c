import { runAll } from "./run.mjs";

const projects = ["page", "node", "bridge", "tests"];
await runAll(projects.map((name) => ["tsc", "-p", `tsconfig.${name}.json`]));
