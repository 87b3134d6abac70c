/*
 * Draws the single lines of a meeting's preparation: the last exchange with somebody, the promises
 * between them and the user, and files. Each line is a fact with an icon, a remark after it and a
 * link where the address yields one. Dates are worded by their distance in calendar days from the
 * current minute, so the remarks for exchanges and promises move on as the day changes.
 */
import { FileText, Handshake, Mail } from "lucide-react";
import { formatShortDate, formatTime, formatWeekdayTime, isolated } from "~/client/i18n/formats";
import { type Translate, useTranslation } from "~/client/i18n/use-translation";
import { useMinute } from "~/client/shared/use-minute";
import { TheirWords } from "~/client/ui/foreign-text";
import { TelegramLogo, WhatsAppLogo } from "~/client/ui/provider-logos";
import { FactLine } from "../card-frame";
import { useCardLinks } from "../use-card-links";
import { daysFromToday, type PrepExchange, type PrepFile, type PrepPromise } from "./prep";

/**
 * The exchange schema admits just these four channels, so the lookup finds an icon. A channel
 * added there needs an entry here as well.
 */
const channelIcons = { gmail: Mail, outlook: Mail, telegram: TelegramLogo, whatsapp: WhatsAppLogo };

/** What was said last, and when. */
export function PrepExchangeLine({ exchange }: { exchange: PrepExchange }) {
  const { t } = useTranslation("feed");
  const now = useMinute();
  const linkOf = useCardLinks();
  return (
    <FactLine
      icon={channelIcons[exchange.channel]}
      after={exchangeTime(exchange.at, now, t)}
      onOpen={linkOf(exchange.url)}
    >
      <bdi className="sr-only">{t(`proactivity.prep.channel.${exchange.channel}`)} </bdi>
      <ExchangeText {...exchange} />
    </FactLine>
  );
}

function ExchangeText({ summary, snippet, subject, out }: PrepExchange) {
  const { t } = useTranslation("feed");
  // The subject stands in when the snippet is blank.
  const words = snippet.trim() || subject.trim();
  // A summary wins over the quoted words. With neither, this returns an empty string, and the line
  // keeps only its icon, channel and time.
  if (summary.trim() || !words) return summary.trim();
  const key = out ? "proactivity.prep.youWrote" : "proactivity.prep.quoted";
  return <TheirWords words={words} line={(text) => t(key, { text })} />;
}

function exchangeTime(at: string, now: number, t: Translate<"feed">): string {
  const days = daysFromToday(at, now);
  // An unreadable time leaves the remark empty, and the line is still shown.
  if (days === null) return "";
  // Includes days ahead, so a moment dated tomorrow is also worded as today.
  if (days >= 0) return t("proactivity.prep.when.today", { time: formatTime(at) });
  if (days === -1) return t("proactivity.prep.when.yesterday", { time: formatTime(at) });
  // Two to six days back gives the weekday and time. From seven days back the weekday would be the
  // same as today's, so the date is shown instead.
  return days > -7 ? formatWeekdayTime(at) : formatShortDate(at);
}

interface PrepPromisesProps {
  promises: readonly PrepPromise[];
  /** Of whoever the promises are shared with. */
  name: string;
}

/** What the user owes somebody, and the other way round. */
export function PrepPromises({ promises, name }: PrepPromisesProps) {
  const { t } = useTranslation("feed");
  const now = useMinute();
  const linkOf = useCardLinks();
  // The list is labelled, so an empty one would be announced with nothing in it.
  if (promises.length === 0) return null;
  return (
    <ul aria-label={t("proactivity.prep.promises")}>
      {promises.map((promise, place) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: two promises may be alike
        <li key={place}>
          <FactLine
            icon={Handshake}
            after={[dueText(promise.due, now, t), promise.tracked && t("proactivity.prep.promise.tracked")]
              .filter(Boolean)
              .join(" · ")}
            onOpen={linkOf(promise.url)}
          >
            <TheirWords
              words={promise.text}
              line={(text) =>
                promise.by === "me"
                  ? t("proactivity.prep.promise.mine", { text })
                  : t("proactivity.prep.promise.theirs", { name: isolated(name), text })
              }
            />
          </FactLine>
        </li>
      ))}
    </ul>
  );
}

function dueText(due: string, now: number, t: Translate<"feed">): string {
  const days = daysFromToday(due, now);
  // The empty string is filtered out by the caller, so no separator is left before the tracked
  // remark.
  if (days === null) return "";
  if (days === 0) return t("proactivity.prep.promise.dueToday");
  if (days === 1) return t("proactivity.prep.promise.dueTomorrow");
  // Covers later days and past ones alike: a promise due three days ago shows its date in the same
  // wording.
  return t("proactivity.prep.promise.due", { date: formatShortDate(due) });
}

interface PrepFilesProps {
  files: readonly PrepFile[];
  label: string;
}

/**
 * Serves both the files of the invitation and those of one person, which is why the caller
 * supplies the label.
 */
export function PrepFiles({ files, label }: PrepFilesProps) {
  const { t } = useTranslation("feed");
  const linkOf = useCardLinks();
  if (files.length === 0) return null;
  return (
    <ul aria-label={label}>
      {files.map((file, place) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: two files may be alike
        <li key={place}>
          <FactLine
            icon={FileText}
            after={t(`proactivity.prep.fileSource.${file.source}`)}
            onOpen={linkOf(file.url)}
          >
            {file.name}
          </FactLine>
        </li>
      ))}
    </ul>
  );
}
