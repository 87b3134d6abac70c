import { join } from "node:path";
import { samplePerson } from "~/service/sample/person";
import { type RunningService, startService } from "~/service/start";

export type TestService = RunningService & { samplePerson: typeof samplePerson };

/** Starts a service of a test's own on a free port, with the built client. The test steers it through `controls`. */
export async function startTestService(): Promise<TestService> {
  const clientFolder = join(import.meta.dirname, "../dist/client");
  return { ...(await startService({ port: 0, clientFolder })), samplePerson };
}
