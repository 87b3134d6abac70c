import { join } from "node:path";
import { samplePerson } from "~/service/account/sample";
import { type RunningService, startService } from "~/service/start";
import { moment } from "./browser";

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

/** The newest mail to an address. */
export function latestMail({ controls }: RunningService, address: string) {
  const [mail] = controls.mails(address);
  if (!mail) throw new Error(`Nothing was mailed to ${address}.`);
  return mail;
}

const built = join(import.meta.dirname, "../dist");

/**
 * Starts a service of a test's own on a free port, with the built client and the pages that only tests need. The test
 * steers it through `controls`, and nobody answers its messages by themselves.
 */
export async function startTestService(now = moment): Promise<TestService> {
  const folders = { clientFolder: join(built, "client"), pagesFolder: join(built, "tests") };
  const service = await startService({ port: 0, ...folders, now });
  service.controls.silencePeople();
  return { ...service, samplePerson };
}
