/*
 * Tells the user that the chat can't be found and offers a link to begin a new one, on the path
 * that the current surface gives for asking.
 */
import { Link } from "@tanstack/react-router";
import { useTranslation } from "~/client/i18n/use-translation";
import { useSurface } from "~/client/shared/surface";
import { Button } from "~/client/ui/button";
import { EmptyMessage } from "~/client/ui/empty-state";

export function ChatNotFound() {
  const { t } = useTranslation("chat");
  const { askChatPath } = useSurface();
  return (
    <EmptyMessage title={t("list.notFoundTitle")} description={t("list.notFoundBody")}>
      <Button asChild variant="outline" size="sm">
        <Link to={askChatPath}>{t("session.newChat")}</Link>
      </Button>
    </EmptyMessage>
  );
}
