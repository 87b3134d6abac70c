/*
 * Offers a button that keeps a message's text as a saved ask. A press hands the text to the
 * mutation, which runs saveAsk. The text key that saveAsk resolves to becomes the success toast,
 * and a rejection goes to tellWhyNot.
 */
import { useMutation } from "@tanstack/react-query";
import { BookmarkPlus } from "lucide-react";
import { Direction } from "radix-ui";
import { errorBodyInteger, errorBodyString, isApiError } from "~/client/api/errors";
import { showFailure } from "~/client/api/notices";
import { toast } from "~/client/base/toast";
import { translate } from "~/client/i18n/i18n";
import { useTranslation } from "~/client/i18n/use-translation";
import { useCircleCapability } from "~/client/shared/circle/active-circle";
import { IconButton } from "~/client/ui/icon-button";
import { createAsk } from "./asks-api";

/**
 * Named in the quota message when the error body carries no integer limit.
 */
const ASKS_LIMIT_FALLBACK = 12;

async function saveAsk(text: string): Promise<"asks.saved" | "asks.alreadySaved"> {
  // Filled by the onStatus callback while createAsk runs and read after the await. If it stays
  // undefined, the outcome counts as newly saved.
  let status: number | undefined;
  await createAsk(text.trim(), {
    onStatus: (answered) => {
      status = answered;
    },
  });
  return status === 200 ? "asks.alreadySaved" : "asks.saved";
}

function tellWhyNot(error: unknown): void {
  // Both the code and the resource must match: a quota error about another resource gets the
  // general failure notice.
  const isFull =
    isApiError(error) && error.code === "quota_exceeded" && errorBodyString(error, "resource") === "asks";
  if (!isFull) return void showFailure(error, "chat:asks.saveFailed");
  const limit = errorBodyInteger(error, "limit") ?? ASKS_LIMIT_FALLBACK;
  toast.error(translate("errors:api.quota.asks", { limit }));
}

/** Stands beside the message that it keeps for another time. In a circle there is nobody to keep it for. */
export function SaveAskButton({ text }: { text: string }) {
  const { t } = useTranslation("chat");
  const direction = Direction.useDirection();
  // With networkMode "always" a press while offline runs and fails at once, where the default
  // would pause the mutation until the connection returns.
  const { mutate, isPending } = useMutation({
    mutationFn: saveAsk,
    networkMode: "always",
    onSuccess: (outcome) => toast.success(t(outcome)),
    onError: tellWhyNot,
  });
  // The capability hook stands first so that it runs on each render. Behind the text check, a
  // blank text would skip it and change the order of hooks.
  if (!useCircleCapability("chat.ownAccount") || !text.trim()) return null;
  return (
    <IconButton
      icon={BookmarkPlus}
      label={t("asks.saveAction")}
      variant="ghost"
      size="icon-sm"
      busy={isPending}
      onClick={() => mutate(text)}
      // The message runs in the direction of its text, but lies at the end of the page's.
      dir={direction}
      className="absolute end-full top-1.5 text-muted opacity-0 focus-visible:opacity-100 group-hover/said:opacity-100 aria-busy:opacity-100 pointer-coarse:opacity-100"
    />
  );
}
