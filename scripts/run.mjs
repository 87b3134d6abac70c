import { spawn } from "node:child_process";
import { existsSync } from "node:fs";
import { join } from "node:path";

/** Runs one of the project's own programs (or Node.js) with its output on ours; resolves with its exit code. */
export function run([program, ...args]) {
  const own = join("node_modules", ".bin", program);
  return new Promise((resolve, reject) => {
    const child = spawn(existsSync(own) ? own : program, args, { stdio: "inherit" });
    child.on("error", (error) => {
      if (error.code !== "ENOENT") return reject(error);
      console.error(`"${program}" is missing. Run "npm ci" first.`);
      resolve(1);
    });
    child.on("close", (code) => resolve(code ?? 1));
  });
}

/** Runs the commands side by side and ends the process with a failure when one of them failed. */
export async function runAll(commands) {
  const codes = await Promise.all(commands.map(run));
  if (codes.some((code) => code !== 0)) process.exit(1);
}
