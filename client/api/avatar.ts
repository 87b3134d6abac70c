import { useQuery } from "@tanstack/react-query";
import { useFileUrl } from "./file-url";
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
  return useFileUrl(picture) ?? null;
}
