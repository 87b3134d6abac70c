import { z } from "zod";
import { resetTokenSchema, verificationCodeValueSchema } from "~/client/api/session/start-address";
import { isSafeRedirect } from "~/client/base/session-values";

/* The search of the sign-in routes. A value that is none is dropped; it never breaks the route. */

export const loginSearchSchema = z.object({
  mode: z.enum(["circle"]).optional().catch(undefined),
  redirect: z.string().refine(isSafeRedirect).optional().catch(undefined),
  notice: z.enum(["password-reset", "password-reset-cleanup-failed"]).optional().catch(undefined),
});

export const authTokenSearchSchema = z.object({ token: resetTokenSchema.optional().catch(undefined) });
export const verifyCodeSearchSchema = z.object({
  code: verificationCodeValueSchema.optional().catch(undefined),
});
export const inviteSearchSchema = z.object({ invite: z.string().optional().catch(undefined) });
