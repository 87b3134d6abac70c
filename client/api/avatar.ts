import { useQuery } from "@tanstack/react-query";
import { useEffect } from "react";
import { createFileUrl } from "~/client/platform/object-url";
import { apiRequest } from "./request";
import { apiBaseUrl, parseAddress } from "./transport";

const pictureIsFreshMs = 10 * 60_000;

/** Where a profile's picture is asked for, or null when its address is none of the API's. */
function avatarRequestPath(avatarUrl: string | null | undefined): string | null {
  const text = avatarUrl?.trim();
  if (!text) return null;
  if (text.startsWith("/")) return text;
  const address = parseAddress(text);
  if (!address) return null;
  const isOfApi = address.origin === apiBaseUrl() || address.pathname.startsWith("/v1/");
  return isOfApi ? address.pathname + address.search : null;
}

/** An address at which the page shows the picture, valid as long as somebody shows it. */
export function useAvatarUrl(avatarUrl: string | null | undefined): string | null {
  const path = avatarRequestPath(avatarUrl);
  const { data: picture } = useQuery({
    queryKey: ["avatar-image", path],
    queryFn: ({ signal }) => apiRequest(path ?? "", { responseType: "blob", signal }),
    enabled: path !== null,
    staleTime: pictureIsFreshMs,
  });
  useEffect(() => (picture ? keepObjectUrl(picture) : undefined), [picture]);
  return picture ? objectUrlOf(picture) : null;
}

interface SharedAddress {
  url: string;
  users: number;
}

/** All who show the same picture share one address; it goes with the last of them. */
const addresses = new Map<Blob, SharedAddress>();
/** Time for the next screen to take over a picture that the last one let go. */
const handOverMs = 1000;

function shareAddress(picture: Blob): SharedAddress {
  const shared = addresses.get(picture) ?? { url: createFileUrl(picture), users: 0 };
  addresses.set(picture, shared);
  return shared;
}

const objectUrlOf = (picture: Blob): string => shareAddress(picture).url;

function keepObjectUrl(picture: Blob): () => void {
  const shared = shareAddress(picture);
  shared.users += 1;
  return () => {
    shared.users -= 1;
    setTimeout(() => {
      if (shared.users > 0 || addresses.get(picture) !== shared) return;
      addresses.delete(picture);
      URL.revokeObjectURL(shared.url);
    }, handOverMs);
  };
}
