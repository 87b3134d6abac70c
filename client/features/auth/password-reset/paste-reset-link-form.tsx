/*
 * Takes a reset link pasted by hand, keeps its token as the pending one and opens the reset
 * screen. The schema turns away text without a usable link, so the submit handler runs with one
 * that could be parsed.
 */
import { useNavigate } from "@tanstack/react-router";
import { z } from "zod";
import { parseResetLink, setPendingResetToken } from "~/client/api/session/start-address";
import { authRoutes } from "~/client/base/paths";
import type { TextKey } from "~/client/i18n/catalogue";
import { useTranslation } from "~/client/i18n/use-translation";
import { Button } from "~/client/ui/button";
import { latinInputClass } from "~/client/ui/input";
import { LabelledTextField } from "~/client/ui/labelled-text-field";
import { useFieldMessages, useSchemaForm } from "~/client/ui/schema-form";

const messages = {
  required: "auth:validation.resetLinkRequired",
  invalid: "auth:validation.resetLinkInvalid",
} satisfies Record<string, TextKey>;

/**
 * The refinement lets an empty string pass, so blanks, trimmed to nothing, get the "required"
 * message alone and not "invalid" on top.
 */
const resetLinkSchema = z.object({
  link: z
    .string()
    .trim()
    .min(1, messages.required)
    .refine((link) => link === "" || parseResetLink(link) !== null, messages.invalid),
});

/** The way on where the mailed link doesn't open the app by itself. */
export function PasteResetLinkForm() {
  const { t } = useTranslation("auth");
  const messageOf = useFieldMessages();
  const navigate = useNavigate();
  const form = useSchemaForm(resetLinkSchema, { defaultValues: { link: "" }, check: "first-submit" });

  const submit = form.handleSubmit(async ({ link }) => {
    // The schema tests the link but hands on the text, hence the second parse. The token has to be
    // set before navigating, because the new password form takes it from there and not from the
    // address.
    setPendingResetToken(parseResetLink(link));
    await navigate({ to: authRoutes.resetPassword });
  });

  // With noValidate the browser's own bubbles stay away and the schema's messages show.
  return (
    <form noValidate onSubmit={submit} className="flex flex-col gap-4 border-border-subtle border-t pt-5">
      <p className="text-muted text-sm">{t("forgotPassword.pasteLinkDescription")}</p>
      <LabelledTextField
        label={t("forgotPassword.pasteLinkLabel")}
        placeholder={t("forgotPassword.pasteLinkPlaceholder")}
        autoComplete="off"
        autoCapitalize="none"
        spellCheck={false}
        className={latinInputClass}
        error={messageOf(form.formState.errors.link)}
        registration={form.register("link")}
      />
      <Button type="submit" variant="secondary" size="lg" className="w-full">
        {t("forgotPassword.pasteLinkSubmit")}
      </Button>
    </form>
  );
}
