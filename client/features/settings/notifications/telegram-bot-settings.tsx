/*
 * Shows how the user's Telegram is connected to the bot, with the one action that fits: retry,
 * unlink, or open the bot's link. The group reads the state once and hands it to the description
 * and the control, which pick their parts from it independently. Their checks must therefore
 * agree, or the text would speak of a button that isn't there.
 */
import { ExternalLink } from "lucide-react";
import { useId } from "react";
import { useTelegramBotLink } from "~/client/features/connections/use-telegram-bot-link";
import { useTranslation } from "~/client/i18n/use-translation";
import { OutsideLink } from "~/client/shared/outside-link";
import { Button } from "~/client/ui/button";
import { focusRingClass, mergeClasses } from "~/client/ui/classes";
import { SettingsGroup, SettingsRow } from "~/client/ui/settings-layout";

/**
 * Taken from the hook, so the parts below follow its shape without a second declaration.
 */
type TelegramBot = ReturnType<typeof useTelegramBotLink>;

/** Through which chat ORVIK's bot in Telegram reaches the user. */
export function TelegramBotGroup() {
  const { t } = useTranslation("settings");
  const bot = useTelegramBotLink();
  // Hidden once it is known that the bot isn't enabled. Until then the group stays, to show that
  // it is checking or has failed.
  if (bot.isKnown && !bot.enabled) return null;
  return (
    <SettingsGroup label={t("groups.telegramBot")}>
      <div tabIndex={-1} className={mergeClasses(focusRingClass, "rounded-lg")}>
        <SettingsRow label={t("telegramBot.label")} description={<Description bot={bot} />}>
          <Control bot={bot} />
        </SettingsRow>
      </div>
    </SettingsGroup>
  );
}

/** The bot's link was used, so that it has a chat of its own with the user. */
const isBound = ({ source }: TelegramBot) => source === "linked";

/**
 * The sentence about the link is added when there is a link and the bot isn't bound, which is also
 * when the control offers it, unless loading failed.
 */
function Description({ bot }: { bot: TelegramBot }) {
  const { t } = useTranslation("settings");
  const status = t(statusText(bot), { username: bot.username ?? "" });
  return bot.linkUrl && !isBound(bot) ? `${status} ${t("telegramBot.linkOnce")}` : status;
}

/**
 * The first match wins, so the order matters: a failure or an unknown state must come before the
 * fields that tell of the link. A bot can be linked without being bound, when source is something
 * other than "linked"; it then gets the connected hint.
 */
function statusText(bot: TelegramBot) {
  if (bot.hasFailed) return "errors:common.unexpected";
  if (!bot.isKnown) return "telegramBot.checking";
  if (!bot.reachable) return "telegramBot.unreachable";
  if (!bot.linked) return "telegramBot.hint";
  return isBound(bot) ? "telegramBot.linkedHint" : "telegramBot.connectedHint";
}

function Control({ bot }: { bot: TelegramBot }) {
  const { t } = useTranslation("settings");
  // One takes the other's place, and with it the focus.
  const id = useId();
  if (bot.hasFailed) {
    return (
      <Button id={id} variant="outline" size="sm" onClick={bot.retry}>
        {t("errors:common.retry")}
      </Button>
    );
  }
  // Unlinking is offered for a bound bot alone. One that is linked in another way gets its link
  // again below, as an outlined button.
  if (isBound(bot)) {
    return (
      <Button id={id} variant="outline" size="sm" busy={bot.isUnlinking} onClick={bot.unlink}>
        {t("telegramBot.unlink")}
      </Button>
    );
  }
  // Neither bound nor with a link to open, there is nothing to press, and the description stands
  // alone.
  if (!bot.linkUrl) return null;
  return (
    <Button asChild variant={bot.linked ? "outline" : "default"} size="sm">
      <OutsideLink id={id} href={bot.linkUrl}>
        {t(bot.linked ? "telegramBot.openAgain" : "telegramBot.open")}
        <ExternalLink aria-hidden />
      </OutsideLink>
    </Button>
  );
}
