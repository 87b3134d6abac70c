/*
 * Checks that a request comes from the account's owner, by password or one-time code and then by
 * the second factor where one is set up. proveOwner stops at the first refusal. The password and
 * second-factor checks can also be called alone; both run inside the limiter, the first counted by
 * the account's email, the second by its id.
 */
import { z } from "zod";
import type { Account } from "~/service/account/accounts";
import { isPassword } from "~/service/account/password-hash";
import { Refusal } from "~/service/core/refusal";
import type { World } from "~/service/world";
import type { CodePurpose } from "./one-time-codes";
import { takeSecondFactor } from "./two-factor";

/** The password or a mailed code, and the second factor where the account has one. */
export const ownerProofSchema = z
  .strictObject({
    password: z.string().min(1).optional(),
    code: z.string().min(1).optional(),
    mfa_code: z.string().min(1).optional(),
  })
  .refine(
    ({ password, code }) => (password === undefined) !== (code === undefined),
    "either password or code",
  );

type OwnerProof = z.infer<typeof ownerProofSchema>;

/** Refuses whoever can't prove to be the account's owner. A mailed code is used up only when all is right. */
export function proveOwner(world: World, account: Account, proof: OwnerProof, purpose: CodePurpose) {
  const { password, code, mfa_code } = proof;
  const spendCode = code === undefined ? undefined : world.oneTimeCodes.check(purpose, account.id, code);
  if (password !== undefined) checkPassword(world, account, password, 403);
  if (account.twoFactor) {
    if (mfa_code === undefined) throw new Refusal(403, { code: "mfa_code_required" });
    // Comes after the password or code, so a wrong password is refused before the second factor is
    // looked at.
    checkSecondFactor(world, account, mfa_code);
  }
  spendCode?.();
}

/**
 * The caller picks the status: 403 when ownership is being proven, 422 when the password is being
 * changed.
 */
export function checkPassword(world: World, account: Account, password: string, status: number) {
  const refusal = new Refusal(status, { code: "current_password_incorrect" });
  world.limiter.guard("wrongPassword", account.email, () => isPassword(account, password), refusal);
}

export function checkSecondFactor(world: World, { id, twoFactor }: Account, code: string) {
  // proveOwner calls this only for accounts with a second factor, so this refusal is for direct
  // callers.
  if (!twoFactor) throw new Refusal(409, { code: "mfa_not_enabled" });
  const refusal = new Refusal(422, { code: "mfa_code_invalid" });
  world.limiter.guard(
    "wrongMfaCode",
    id,
    () => takeSecondFactor(twoFactor, code, world.clock.now()),
    refusal,
  );
}
