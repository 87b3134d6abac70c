/*
 * Shows a title and a description for the reason an invite can't be used, with a link to the start
 * page. Mounting the card also clears the stored invite, so it should be rendered just where the
 * invite is given up for good.
 */
import { Link } from "@tanstack/react-router";
import { useEffect } from "react";
import { AuthOutcomeCard } from "~/client/features/auth/auth-card";
import type { TextKey } from "~/client/i18n/catalogue";
import { useTranslation } from "~/client/i18n/use-translation";
import { Button } from "~/client/ui/button";
import { clearStoredCircleInvite } from "../stored-invite";
import type { DeadInviteReason } from "./invite-failure";

/**
 * The reasons the card accepts are the keys of this table. A new dead reason without texts here
 * fails to compile, while the keys keep their literal types for the translation.
 */
const texts = {
  missing: { title: "circle:join.missing.title", description: "circle:join.missing.description" },
  invalid: { title: "errors:api.circle.inviteInvalid", description: "circle:join.invalid.description" },
  expired: { title: "errors:api.circle.inviteExpired", description: "circle:join.expired.description" },
  self: { title: "circle:join.self.title", description: "circle:join.self.description" },
} satisfies Record<"missing" | DeadInviteReason, Record<"title" | "description", TextKey>>;

/** Says why there is nothing to join. What is left of the invite is forgotten. */
export function DeadInviteCard({ reason }: { reason: keyof typeof texts }) {
  const { t } = useTranslation("circle");
  const { title, description } = texts[reason];
  // Done in an effect, since rendering must not change what is stored.
  useEffect(clearStoredCircleInvite, []);
  return (
    <AuthOutcomeCard title={t(title)} description={t(description)}>
      <Button asChild variant="outline" size="lg" className="w-full">
        <Link to="/">{t("join.toOrvik")}</Link>
      </Button>
    </AuthOutcomeCard>
  );
}
