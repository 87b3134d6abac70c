/*
 * Lays out the first step of the sign-in, in an ordinary version and one for circles. It keeps no
 * state of its own: the form, the remember choice and the count of refusals come from the hook
 * that LoginScreen calls. A password goes through the submit function of that hook, while the
 * Google button leaves the page by its own path and is therefore handed what it needs for the
 * return.
 */
import { Users } from "lucide-react";
import { chatWebUrl, isAdminHost } from "~/client/base/host";
import { authRoutes } from "~/client/base/paths";
import { useTranslation } from "~/client/i18n/use-translation";
import { Checkbox } from "~/client/ui/checkbox";
import { Label } from "~/client/ui/field";
import { PasswordField } from "~/client/ui/password-field";
import { useFieldMessages } from "~/client/ui/schema-form";
import { AuthCard } from "../auth-card";
import { AuthForm } from "../card/auth-form";
import { AuthAnchor, AuthBackLink, AuthButtonLink, AuthLink } from "../card/auth-links";
import { OtherWays } from "../card/other-ways";
import { EmailField } from "../fields/email-field";
import { markCircleSignIn } from "../social-return";
import { GoogleAuthButton } from "./google-auth-button";
import type { usePasswordSignIn } from "./use-password-sign-in";

interface SignInCardProps {
  /**
   * Typed from the hook's return value, so a change there shows up here in the type check.
   */
  signIn: ReturnType<typeof usePasswordSignIn>;
  /** The sign-in of people who were invited into a circle. */
  isCircle: boolean;
  /**
   * Used for the Google sign-in, which leaves the page and has to find its way back. After a
   * password, LoginScreen navigates by itself and reads the redirect from the address.
   */
  returnTo?: string;
}

/**
 * The two versions switch through the mode in the address. The back link clears it and the circle
 * button sets it, and both copy the rest of the search, so a redirect survives the switch. The
 * circle button is also left out on the admin host, where LoginScreen would ignore the mode.
 */
export function SignInCard({ signIn, isCircle, returnTo }: SignInCardProps) {
  const { t } = useTranslation("auth");
  const messageOf = useFieldMessages();
  // The hint about resetting the password waits for the second refusal: at 1 nothing appears, at 2
  // it does. The circle version leaves it out, along with the remember box, but still passes the
  // remember value on to Google.
  const { form, remember, submit, errorKey, refusals } = signIn;
  // Reading both values during the render is what subscribes this component to them, since
  // react-hook-form tracks which parts of formState are used.
  const { errors, isSubmitting } = form.formState;
  // Chooses the group of texts, as in circleSignIn.title or login.title. Both groups need a title,
  // a description and a submit label; the field labels and the pending label come from login in
  // either version.
  const texts = isCircle ? "circleSignIn" : "login";
  // The checkbox value is compared with true, so an undecided state counts as not remembering. The
  // circle mark is passed as beforeLeave rather than set here, because merely looking at this card
  // must not leave a mark behind.
  return (
    <AuthCard
      title={t(`${texts}.title`)}
      subtitle={t(`${texts}.description`)}
      backLink={
        isCircle && (
          <AuthBackLink
            to={authRoutes.login}
            search={(search) => ({ ...search, mode: undefined })}
            label={t("circleSignIn.back")}
          />
        )
      }
    >
      <AuthForm
        onSubmit={submit}
        isPending={isSubmitting}
        refusal={errorKey && t(errorKey)}
        submitLabel={t(`${texts}.submit`)}
        pendingLabel={t("login.submitPending")}
      >
        <EmailField
          label={t("login.emailLabel")}
          placeholder={t("login.emailPlaceholder")}
          error={messageOf(errors.email)}
          registration={form.register("email")}
        />
        {refusals >= 2 && !isCircle && (
          <p role="status" className="message-motion text-muted text-subtitle">
            {t("login.resetHint")}{" "}
            <AuthLink to={authRoutes.forgotPassword}>{t("login.resetHintLink")}</AuthLink>
          </p>
        )}
        <PasswordField
          label={t("login.passwordLabel")}
          placeholder={t("login.passwordPlaceholder")}
          autoComplete="current-password"
          required
          error={messageOf(errors.password)}
          registration={form.register("password")}
        />
        {!isCircle && (
          <div className="flex flex-wrap items-center justify-between gap-x-4 gap-y-2">
            <Label className="font-normal text-muted">
              <Checkbox
                id="auth-remember-me"
                checked={remember}
                onCheckedChange={(checked) => signIn.setRemember(checked === true)}
              />
              {t("login.rememberMe")}
            </Label>
            <AuthLink to={authRoutes.forgotPassword} className="text-sm">
              {t("login.forgotPasswordLink")}
            </AuthLink>
          </div>
        )}
      </AuthForm>
      <OtherWays>
        <GoogleAuthButton
          intent={isCircle ? "continue" : "signIn"}
          remember={remember}
          beforeLeave={isCircle ? markCircleSignIn : undefined}
          returnTo={returnTo}
        />
        {!isCircle && !isAdminHost() && (
          <AuthButtonLink to={authRoutes.login} search={(search) => ({ ...search, mode: "circle" })}>
            <Users aria-hidden />
            {t("circleSignIn.button")}
          </AuthButtonLink>
        )}
      </OtherWays>
      {!isCircle && <SignUpPrompt />}
    </AuthCard>
  );
}

function SignUpPrompt() {
  const { t } = useTranslation("auth");
  // With an address, the sign-up lies on the chat host and needs a plain anchor, as the router's
  // links stay within this app. Without one, the sign-up route of this app is used.
  const chatHostAddress = chatWebUrl(authRoutes.signUp);
  return (
    <p className="text-center text-muted text-sm">
      {t("login.signupPrompt")}{" "}
      {chatHostAddress ? (
        <AuthAnchor href={chatHostAddress}>{t("login.signupLink")}</AuthAnchor>
      ) : (
        <AuthLink to={authRoutes.signUp}>{t("login.signupLink")}</AuthLink>
      )}
    </p>
  );
}
