/*
 * Builds the text for the console from the service's address: who can sign in and where its pages
 * are.
 */
import { samplePerson, signIns } from "./account/sample";
import { servicePages } from "./core/protocol";

/** What whoever starts ORVIK reads first. */
export function welcome(url: string): string {
  // Skips the first sign-in, so samplePerson, who has a line of their own, has to be first in
  // signIns.
  const [, ...others] = signIns.map(({ email, role }) => `${email}  (${role})`);
  // Further sign-ins are indented by 16 spaces to stand under the first one.
  return `
  ORVIK runs at ${url}

  Sign in as    ${samplePerson.email}
  Password      ${samplePerson.password}
  Or as         ${others.join(`\n${" ".repeat(16)}`)}

  Mails, codes and invites are at ${url}${servicePages.mail}
  Outside accounts are played at ${url}${servicePages.providers}
  The administration is at ${url.replace("localhost", "admin.localhost")}, for staff
  The mini app opens in a stand-in for Telegram at ${url}${servicePages.telegram}
`;
}
