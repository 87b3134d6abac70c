/*
 * Draws the two ways forward for somebody signed in: a wide button that calls onJoin, and a link
 * to the chat screen that leaves without calling it. A failure is shown above both and doesn't
 * replace them, so joining can be tried again. No state is kept here; the caller passes in the
 * failure and the progress.
 */
import { Link } from "@tanstack/react-router";
import { screenPaths } from "~/client/base/paths";
import { isolated } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import { Button } from "~/client/ui/button";
import type { JoinFailure } from "./invite-failure";
import { JoinFailureNotice } from "./join-failure-notice";

interface JoinActionsProps {
  ownerName: string;
  /**
   * Null draws no notice. Otherwise the notice may bring a button of its own, besides the join
   * button.
   */
  failure: JoinFailure | null;
  isJoining: boolean;
  onJoin: () => void;
}

/** How somebody who is signed in accepts an invite, or leaves it for now. */
export function JoinActions({ ownerName, failure, isJoining, onJoin }: JoinActionsProps) {
  const { t } = useTranslation("circle");
  return (
    <>
      {failure && <JoinFailureNotice failure={failure} />}
      <Button
        size="lg"
        className="h-auto min-h-input-h w-full whitespace-normal text-balance py-2"
        busy={isJoining}
        onClick={onJoin}
      >
        {isJoining ? t("join.joining") : t("join.join", { owner: isolated(ownerName) })}
      </Button>
      <Button asChild variant="link" className="h-auto self-center p-0">
        <Link to={screenPaths.chat} search={{ circle: undefined }}>
          {t("join.notNow")}
        </Link>
      </Button>
    </>
  );
}
