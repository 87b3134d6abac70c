import { join } from "node:path";
import { samplePerson } from "~/service/sample/person";
import { type RunningService, startService } from "~/service/start";

export type TestService = RunningService & { samplePerson: typeof samplePerson };

/**
 * Starts a service of a test's own on a free port, with the built client unless it isn't needed. The test
 * steers it through `controls`; `npm run build` must have run for the client.
 */
export async function startTestService({ withClient = true } = {}): Promise<TestService> {
  const service = await startService({
    port: 0,
    clientFolder: withClient ? join(import.meta.dirname, "../dist/client") : undefined,
    controlsOverHttp: true,
  });
  return { ...service, samplePerson };
}
