/*
 * Shows a line with the size of the digest and a link that sets proactivity in the current
 * address, keeping the other search values; the digest opens from that address.
 */
import { Link } from "@tanstack/react-router";
import { Sparkle } from "lucide-react";
import { useTranslation } from "~/client/i18n/use-translation";
import { useCircleScreenAllowed } from "~/client/shared/circle/active-circle";
import { digestSize } from "./digest/digest";
import { useProactivityDigest } from "./digest/use-proactivity-digest";

/** Under a new chat: how much the assistant has done meanwhile, and the way to the digest. */
export function DigestHint() {
  const { t } = useTranslation("chat");
  const state = useProactivityDigest();
  const isAllowed = useCircleScreenAllowed("proactivity");
  // A digest that isn't ready counts as 0, so a load in progress or a failed one shows nothing,
  // just like an empty digest. All hooks have run before the early return below.
  const count = state.status === "ready" ? digestSize(state.digest) : 0;
  if (count === 0 || !isAllowed) return null;
  return (
    <p className="text-balance pt-3 text-center text-muted text-subtitle">
      <Sparkle aria-hidden className="me-1.5 inline size-3.5 fill-current text-brand-mark" />
      {t("digestHint.summary", { count })}{" "}
      <Link
        to="."
        search={(now) => ({ ...now, proactivity: true })}
        className="whitespace-nowrap rounded-sm text-primary-hover underline decoration-current/35 underline-offset-4 outline-ring-focus hover:decoration-current focus-visible:outline-2"
      >
        {t("digestHint.open")}
      </Link>
    </p>
  );
}
