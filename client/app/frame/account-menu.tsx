/*
 * Shows the signed-in user as a button that opens a menu with the settings and the way out, and
 * with the circles where the host is not the administration's. The profile, the circle labels and
 * the leaving flag come from hooks: the first and the last decide between a placeholder and the
 * real button, the labels fill its second line. The rail flag from the parent shapes both
 * variants. Settings open by a search parameter on the current route, so the screen behind them
 * stays.
 */
import { Link } from "@tanstack/react-router";
import { ChevronsUpDown, LogOut, Settings } from "lucide-react";
import { useMe } from "~/client/api/me";
import { isAdminHost } from "~/client/base/host";
import { useSignOut } from "~/client/features/auth/use-sign-out";
import { CircleMenu } from "~/client/features/circles/circle-menu";
import { useCircleContextLabels } from "~/client/features/circles/use-circle-context";
import { tourTargets } from "~/client/features/onboarding/tour-steps";
import { useTranslation } from "~/client/i18n/use-translation";
import { ProfileAvatar } from "~/client/shared/profile-avatar";
import { focusRingClass, mergeClasses, rtlMirrorClass } from "~/client/ui/classes";
import {
  DropdownMenu,
  DropdownMenuContent,
  DropdownMenuItem,
  DropdownMenuSeparator,
  DropdownMenuTrigger,
} from "~/client/ui/dropdown-menu";
import { ForeignText } from "~/client/ui/foreign-text";
import { Skeleton } from "~/client/ui/skeleton";
import { useIsLeavingSpace } from "./while-space-is-open";

interface AccountMenuProps {
  /**
   * In the rail only the avatar is drawn; the visually hidden label still gives the button its
   * name.
   */
  isRail: boolean;
  /**
   * Runs on a click on the settings link. Signing out does not call it.
   */
  onNavigate: () => void;
}

/** Who is signed in, in whose space, and the way to the settings and out. */
export function AccountMenu({ isRail, onNavigate }: AccountMenuProps) {
  const { t } = useTranslation("common");
  const { data: profile, isPending } = useMe();
  const { status, signOut } = useSignOut();
  // Without circle labels this is undefined, and the second line shows the email instead.
  const place = useCircleContextLabels()?.place;
  const isLeavingSpace = useIsLeavingSpace();
  // Once the wait is over the profile can still be absent, hence the optional chaining below. The
  // menu is rendered even then, so signing out stays within reach.
  if (isPending || isLeavingSpace) return <AccountPlaceholder isRail={isRail} />;

  // A display name of blanks trims to an empty string, which only || passes over: "  " with the
  // email a@b gives a@b. With neither, the name is undefined and the button shows the placeholder
  // text.
  const name = profile?.display_name?.trim() || profile?.email;
  return (
    <DropdownMenu>
      <DropdownMenuTrigger
        data-tour={tourTargets.account}
        className={mergeClasses(
          focusRingClass,
          "flex items-center rounded-lg text-start transition-colors duration-fast hover:bg-surface-hover",
          isRail ? "size-10 justify-center" : "h-12 w-full gap-2.5 ps-1.5 pe-1",
        )}
      >
        <span className="sr-only">{t("shell.accountMenu")}</span>
        <ProfileAvatar profile={profile} />
        {!isRail && (
          <>
            <span className="min-w-0 flex-1 leading-tight">
              <ForeignText className="block font-medium text-sm">
                {name ?? t("shell.profilePlaceholder")}
              </ForeignText>
              <ForeignText className="mt-0.5 block text-faint text-xs rtl:text-2xs">
                {place ?? profile?.email}
              </ForeignText>
            </span>
            <ChevronsUpDown aria-hidden className="-ms-1.5 size-3.5 shrink-0 text-faint" />
          </>
        )}
      </DropdownMenuTrigger>
      <DropdownMenuContent side="top" className="w-60">
        {!isAdminHost() && (
          <>
            <CircleMenu />
            <DropdownMenuSeparator />
          </>
        )}
        <DropdownMenuItem asChild>
          <Link to="." search={(current) => ({ ...current, settings: "general" })} onClick={onNavigate}>
            <Settings aria-hidden />
            {t("shell.openSettings")}
          </Link>
        </DropdownMenuItem>
        <DropdownMenuItem disabled={status === "signing-out"} onSelect={() => void signOut()}>
          <LogOut aria-hidden className={rtlMirrorClass} />
          {t(status === "signing-out" ? "auth:session.signOutPending" : "auth:session.signOut")}
        </DropdownMenuItem>
      </DropdownMenuContent>
    </DropdownMenu>
  );
}

/**
 * Keeps the outer height of the real button, size-10 in the rail and h-12 otherwise, so that
 * nothing jumps when the profile arrives. It holds no information, so assistive technology skips
 * it.
 */
function AccountPlaceholder({ isRail }: { isRail: boolean }) {
  return (
    <div
      aria-hidden
      className={mergeClasses("flex items-center", isRail ? "size-10 justify-center" : "h-12 gap-2.5 px-1.5")}
    >
      <Skeleton className="size-8 shrink-0 rounded-full" />
      {!isRail && (
        <span className="flex flex-1 flex-col gap-1.5">
          <Skeleton className="h-3 w-24" />
          <Skeleton className="h-2.5 w-36" />
        </span>
      )}
    </div>
  );
}
