const outsideAddress = /^https?:\/\//i;
const ownPath = /^\/(?![/\\])\P{Cc}*$/u;

/**
 * Where an address leads that came with somebody's mail or message: to a page of the web or to a screen of the
 * application, in the space that is open. Null when it is neither.
 */
export function readCardLink(
  url: string,
  origin = window.location.origin,
): { kind: "page" | "screen"; href: string } | null {
  if (!outsideAddress.test(url) && !ownPath.test(url)) return null;
  if (!URL.canParse(url, origin)) return null;
  const address = new URL(url, origin);
  if (outsideAddress.test(url)) {
    const isPlain = address.protocol === "https:" && !address.username && !address.password;
    return isPlain ? { kind: "page", href: address.href } : null;
  }
  address.searchParams.delete("circle");
  const href = address.pathname + address.search + address.hash;
  // "/a/..//host" has become "//host" by now.
  return address.origin === origin && ownPath.test(href) ? { kind: "screen", href } : null;
}
