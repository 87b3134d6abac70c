/*
 * Shows the picture of a profile over a fallback letter, which also serves while the profile is
 * undefined or has no picture.
 */
import { useAvatarUrl } from "~/client/api/avatar";
import type { Profile } from "~/client/api/me";
import { Avatar, AvatarFallback, AvatarImage, firstLetter } from "~/client/ui/avatar";
import { mergeClasses } from "~/client/ui/classes";

interface ProfileAvatarProps {
  profile: Pick<Profile, "display_name" | "email" | "avatar_url"> | undefined;
  className?: string;
}

/** The user's own picture, or the first letter of what they are called. */
export function ProfileAvatar({ profile, className }: ProfileAvatarProps) {
  const picture = useAvatarUrl(profile?.avatar_url);
  // A display name of nothing but spaces trims to an empty string, so the email takes its place.
  // With neither, the fallback stays without a letter.
  const name = profile?.display_name?.trim() || profile?.email;
  return (
    <Avatar className={mergeClasses("text-sm", className)}>
      {picture && <AvatarImage src={picture} alt="" />}
      <AvatarFallback aria-hidden className="bg-avatar text-[length:inherit] text-foreground">
        {name && firstLetter(name)}
      </AvatarFallback>
    </Avatar>
  );
}
