/*
 * Turns a posted bug report into one mail to the support address. The upload limit, the form's
 * shape and the file's size are checked first, then the limiter is asked, and only after that is
 * the mail sent. A file is optional; the mail tells its name and size, or "nothing".
 */
import { Hono } from "hono";
import { z } from "zod";
import type { SignedInEnv } from "~/service/auth/signed-in";
import { checkShape } from "~/service/core/request";
import { checkFileSize, limitUpload } from "~/service/core/upload";
import type { World } from "~/service/world";

/** Who reads the reports. */
export const supportAddress = "support@orvik.example";

const mostFileBytes = 10 * 1024 * 1024;

const reportForm = z.strictObject({
  description: z.string().trim().min(3).max(5000),
  page_url: z.url(),
  app_version: z.string().min(1),
  user_agent: z.string().min(1),
  file: z.instanceof(File).optional(),
});

export function supportRoutes(world: World) {
  const routes = new Hono<SignedInEnv>();

  routes.post("/v1/support/bug-report", limitUpload(mostFileBytes), async (c) => {
    const report = checkShape(await c.req.parseBody(), reportForm, "form");
    const { description, page_url, app_version, user_agent, file } = report;
    if (file) checkFileSize(file, mostFileBytes);
    // Stands after the checks, so that a report which they refuse isn't counted against the
    // account.
    world.limiter.take("bugReport", c.var.account.id);
    const attached = file ? `${file.name} (${file.size} bytes)` : "nothing";
    world.mailbox.send({
      to: supportAddress,
      subject: `A report from ${c.var.account.email}`,
      text: `${description} | ${page_url} | ORVIK ${app_version} | ${user_agent} | attached: ${attached}`,
    });
    return c.body(null, 204);
  });

  return routes;
}
