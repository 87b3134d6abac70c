import { join } from "node:path";
import { samplePerson } from "~/service/sample/person";
import { type RunningService, startService } from "~/service/start";

export type TestService = RunningService & { samplePerson: typeof samplePerson };

export const newcomer = { email: "newcomer@example.com", password: "quiet-harbour-77" };

/** What the newcomer signs up with. */
export const registrationOf = ({ controls }: RunningService) => ({
  ...newcomer,
  accepted_terms: true as const,
  language: "en" as const,
  timezone: "Asia/Dubai",
  invite_code: controls.inviteCode(),
});

/** How often the client has asked for a path. */
export const timesAsked = ({ controls }: RunningService, path: string) =>
  controls.requests().filter((request) => request.path === path).length;

/** Starts a service of a test's own on a free port, with the built client. The test steers it through `controls`. */
export async function startTestService(): Promise<TestService> {
  const clientFolder = join(import.meta.dirname, "../dist/client");
  return { ...(await startService({ port: 0, clientFolder })), samplePerson };
}
