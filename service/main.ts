/*
 * Starts the service on the port from the environment and prints its welcome, or prints what went
 * wrong and sets exit code 1.
 */
import { join } from "node:path";
import { startService } from "./start";
import { welcome } from "./welcome";

function readPort(value = "3000"): number {
  const port = Number(value);
  // Number alone would read an empty string as 0 and "0x50" as 80, so the pattern asks for plain
  // digits.
  if (!/^\d+$/.test(value) || port > 65535)
    throw new Error(`PORT must be a number from 0 to 65535, not "${value}".`);
  return port;
}

try {
  // Built or not, this file stands one folder below the root.
  const clientFolder = join(import.meta.dirname, "../dist/client");
  const { url } = await startService({ port: readPort(process.env.PORT), clientFolder });
  console.log(welcome(url));
} catch (error) {
  console.error(error instanceof Error ? error.message : error);
  process.exitCode = 1;
}
