import { join } from "node:path";
import { servicePages } from "./core/protocol";
import { samplePerson } from "./sample/person";
import { type RunningService, startService } from "./start";

function readPort(value = "3000"): number {
  const port = Number(value);
  if (!/^\d+$/.test(value) || port > 65535)
    throw new Error(`PORT must be a number from 0 to 65535, not "${value}".`);
  return port;
}

function describe({ url, controls }: RunningService): string {
  return `
  ORVIK runs at ${url}

  Sign in       ${samplePerson.email}
  Password      ${samplePerson.password}
  Invite code   ${controls.inviteCode()}
  Sent mail     ${url}${servicePages.mail}
`;
}

try {
  // Built or not, this file stands one folder below the root.
  const clientFolder = join(import.meta.dirname, "../dist/client");
  const service = await startService({ port: readPort(process.env.PORT), clientFolder });
  console.log(describe(service));
} catch (error) {
  console.error(error instanceof Error ? error.message : error);
  process.exitCode = 1;
}
