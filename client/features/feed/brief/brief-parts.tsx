/*
 * Draws the parts of the daily brief, each component taking just its own slice of the data. A part
 * with nothing to show returns null, so whoever places them need not check first and no heading
 * stands over an empty list. Mail and chat rows are links to the app's own screens; bills and
 * renewals share PayableRow, whose button opens a link that came with the data. Names and texts
 * from outside are isolated, so that their writing direction does not upset the line around them.
 */
import {
  CalendarCheck,
  CalendarDays,
  ChevronRight,
  CloudSun,
  type LucideIcon,
  Mail,
  MapPin,
  MessagesSquare,
  MoonStar,
  ReceiptText,
  RotateCw,
  Star,
  TriangleAlert,
} from "lucide-react";
import type { ReactNode } from "react";
import { RECAP_PATH, screenPaths } from "~/client/base/paths";
import { useCardLinks } from "~/client/features/proposals/use-card-links";
import {
  formatAmount,
  formatCalendarDate,
  formatMonthKey,
  formatNumber,
  isolated,
} from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import { useActiveCircleId } from "~/client/shared/circle/active-circle";
import { renewalKindIcons } from "~/client/shared/renewal-kinds";
import { SurfaceLink } from "~/client/shared/surface-link";
import { Button } from "~/client/ui/button";
import { focusRingClass, mergeClasses, rtlMirrorClass } from "~/client/ui/classes";
import { ForeignText } from "~/client/ui/foreign-text";
import { VipMark } from "~/client/ui/status-badge";
import {
  type BriefBill,
  type BriefChatItem,
  type BriefEvent,
  type BriefMailItem,
  type BriefRenewal,
  billActionKey,
  billStatusKey,
  type DailyBrief,
  renewalStatus,
} from "./brief";
import { BriefSection } from "./brief-section";

/** Leads to the recap, which is the user's own. */
export function BriefLastMonth({ month }: { month: string | undefined }) {
  const { t } = useTranslation("feed");
  // No active circle means the user's own space. Inside a circle the link is left out, even when
  // there is a month.
  const isOwnSpace = useActiveCircleId() === null;
  // Stands after the hooks, as do the early returns of the other parts: React needs the same hooks
  // to run on every render.
  if (!month || !isOwnSpace) return null;
  return (
    <BriefSection icon={CalendarCheck} label={t("brief.lastMonth")}>
      <SurfaceLink
        to={RECAP_PATH}
        search={{ month }}
        className={mergeClasses(rowLinkClass, "flex items-center gap-1")}
      >
        {t("brief.lastMonthLink", { month: formatMonthKey(month, false) })}
        <ChevronRight aria-hidden className={mergeClasses("size-4 text-faint", rtlMirrorClass)} />
      </SurfaceLink>
    </BriefSection>
  );
}

export function BriefWeather({ weather }: Pick<DailyBrief, "weather">) {
  const { t } = useTranslation("feed");
  if (!weather) return null;
  // The temperatures go through formatNumber and follow the user's language, while the condition
  // is put in as it came. Each line of advice is its own key below, so the lines have to differ
  // from one another.
  const { place, high_c: high, low_c: low, condition, advice } = weather;
  return (
    <BriefSection icon={CloudSun} label={t("brief.weather")}>
      {t("brief.weatherLine", {
        place: isolated(place),
        high: formatNumber(high),
        low: formatNumber(low),
        condition,
      })}
      {advice.map((line) => (
        <p key={line} className="text-muted text-subtitle">
          <bdi>{line}</bdi>
        </p>
      ))}
    </BriefSection>
  );
}

/**
 * The note on ramadan is a line of its own below the times and is left out when it is empty.
 */
export function BriefPrayer({ prayer }: Pick<DailyBrief, "prayer">) {
  const { t } = useTranslation("feed");
  if (!prayer) return null;
  return (
    <BriefSection icon={MoonStar} label={t("brief.prayer")}>
      <span className="tabular-nums">
        {t("brief.prayerLine", { city: isolated(prayer.city), times: prayer.times })}
      </span>
      {prayer.ramadan && <p className="text-muted text-subtitle">{prayer.ramadan}</p>}
    </BriefSection>
  );
}

interface BriefAgendaProps {
  events: readonly BriefEvent[];
  /**
   * Given by the caller, unlike the headings of the other parts, so that the same list can serve
   * more than one agenda.
   */
  label: string;
}

export function BriefAgenda({ events, label }: BriefAgendaProps) {
  if (events.length === 0) return null;
  return (
    <BriefSection icon={CalendarDays} label={label}>
      <ul className="flex flex-col gap-3">
        {events.map((event) => (
          <BriefAgendaRow key={event.id} event={event} />
        ))}
      </ul>
    </BriefSection>
  );
}

function BriefAgendaRow({ event }: { event: BriefEvent }) {
  const { t } = useTranslation("feed");
  // The left cell prefers all_day to any times. With a time of 09:00 and an end of 10:30 it reads
  // 09:00–10:30, without an end just 09:00. A day, if there is one, stands on a line above. The
  // cell has a fixed width, so the titles of all rows begin at the same place.
  const { day, time, end, all_day, title, reminder, location, prep, conflict } = event;
  return (
    <li className="flex gap-4">
      <span className="w-22 shrink-0 text-muted tabular-nums">
        {day && <span className="block">{day}</span>}
        {all_day ? t("brief.allDay") : end ? `${time}–${end}` : time}
      </span>
      <div className="wrap-anywhere min-w-0 flex-1">
        <p className="font-medium">
          <bdi>{title}</bdi>{" "}
          {reminder && <span className="ms-1 font-normal text-faint text-xs">{t("brief.reminder")}</span>}
        </p>
        {location && (
          <AgendaNote icon={MapPin} className="text-muted" iconClassName="text-faint">
            {location}
          </AgendaNote>
        )}
        {prep && (
          <p className="text-muted text-subtitle">
            <span className="font-medium text-foreground">{t("brief.prep")}</span> <bdi>{prep}</bdi>
          </p>
        )}
        {conflict && (
          <AgendaNote icon={TriangleAlert} className="text-feed-status-awaiting-text">
            {conflict}
          </AgendaNote>
        )}
      </div>
    </li>
  );
}

interface AgendaNoteProps {
  icon: LucideIcon;
  className: string;
  /**
   * Left out, the icon takes the colour of the text, as in the warning about a conflict; the
   * location gives its icon a fainter one.
   */
  iconClassName?: string;
  children: string;
}

/** Its sign stands beside the first line, and every line begins there. */
function AgendaNote({ icon: Icon, className, iconClassName, children }: AgendaNoteProps) {
  return (
    <p className={mergeClasses("flex items-baseline gap-1.5 text-subtitle", className)}>
      <Icon
        aria-hidden
        className={mergeClasses("size-3.5 shrink-0 translate-y-0.5", iconClassName)}
        strokeWidth={1.75}
      />
      <bdi className="min-w-0 aligned-as-around">{children}</bdi>
    </p>
  );
}

/**
 * BriefLastMonth uses this from further up. That works because a component's body first runs when
 * it is rendered, after the whole module has been evaluated.
 */
const rowLinkClass = mergeClasses(focusRingClass, "block min-w-0 rounded-sm hover:text-accent");

/**
 * The row's id is its key, and mail_id names the message to open; without one, the link leads to
 * the mail screen with nothing chosen. The sender takes at most half of the line and does not
 * shrink, so a long one still leaves room for the subject. whitespace-pre keeps the space after
 * the colon, which would otherwise be lost between the flex items.
 */
export function BriefMailList({ mails }: { mails: readonly BriefMailItem[] }) {
  const { t } = useTranslation("feed");
  if (mails.length === 0) return null;
  return (
    <BriefSection icon={Mail} label={t("brief.mail")}>
      <ul className="flex flex-col gap-2.5">
        {mails.map((mail) => (
          <li key={mail.id}>
            <SurfaceLink
              to={screenPaths.mail}
              search={mail.mail_id ? { id: mail.mail_id } : {}}
              className={rowLinkClass}
            >
              <span className="flex min-w-0 items-center gap-2">
                {mail.vip && <VipMark className="shrink-0" />}
                {mail.important && (
                  <Star
                    role="img"
                    aria-label={t("brief.important")}
                    className="size-3.5 shrink-0 fill-current text-feed-status-awaiting-text"
                  />
                )}
                <span className="flex min-w-0 whitespace-pre">
                  <ForeignText className="max-w-1/2 shrink-0 font-medium">{mail.sender}</ForeignText>
                  {": "}
                  <ForeignText>{mail.subject}</ForeignText>
                </span>
              </span>
              <Why text={mail.why} />
            </SurfaceLink>
          </li>
        ))}
      </ul>
    </BriefSection>
  );
}

/**
 * Here one id serves both as the key and as the chat to open, so each row leads to its own
 * conversation. The source is part of a text key, and each possible source needs a text under
 * brief.source.
 */
export function BriefChatList({ chats }: { chats: readonly BriefChatItem[] }) {
  const { t } = useTranslation("feed");
  if (chats.length === 0) return null;
  return (
    <BriefSection icon={MessagesSquare} label={t("brief.chats")}>
      <ul className="flex flex-col gap-2.5">
        {chats.map((chat) => (
          <li key={chat.id}>
            <SurfaceLink to={screenPaths.messenger} search={{ chat: chat.id }} className={rowLinkClass}>
              <span className="flex min-w-0 items-center gap-2">
                {chat.vip && <VipMark className="shrink-0" />}
                <ForeignText className="font-medium">{chat.title}</ForeignText>
                <span className="shrink-0 text-faint text-xs">
                  {t(`brief.source.${chat.source}`)} · {t("brief.unread", { count: chat.unread })}
                </span>
              </span>
              <Why text={chat.why} />
            </SurfaceLink>
          </li>
        ))}
      </ul>
    </BriefSection>
  );
}

/** Why the assistant picked it. */
function Why({ text }: { text: string | undefined }) {
  // Without a text, the expression gives back the empty value itself, which React renders as
  // nothing, so callers pass the reason on unchecked.
  return (
    text && (
      <span className="block text-muted text-subtitle">
        <ForeignText>{text}</ForeignText>
      </span>
    )
  );
}

export function BriefBills({ bills }: { bills: readonly BriefBill[] }) {
  const { t } = useTranslation("feed");
  // In the rows below, an amount is left out only when it is null: a bill over 0 still shows its
  // amount. A status of "overdue" or "violation" makes the row urgent; the wording of the state
  // comes from billStatusKey.
  if (bills.length === 0) return null;
  return (
    <BriefSection icon={ReceiptText} label={t("brief.bills")}>
      <ul className="flex flex-col gap-2">
        {bills.map((bill) => {
          // The stem of two text keys: by itself it gives the words on the button, with "Label"
          // added the name for screen readers. That one includes the bill's name, because several
          // buttons with the same words could not be told apart by ear.
          const action = billActionKey(bill);
          return (
            <PayableRow
              key={bill.id}
              name={
                <>
                  <bdi>{bill.name}</bdi>{" "}
                  {bill.amount !== null && (
                    <span className="font-normal text-muted tabular-nums">
                      {t("brief.bill.amount", { amount: formatAmount(bill.amount) })}
                    </span>
                  )}
                </>
              }
              state={t(`brief.bill.${billStatusKey(bill)}`, { date: formatCalendarDate(bill.due ?? "") })}
              isUrgent={["overdue", "violation"].includes(bill.status)}
              link={bill.link}
              action={t(`brief.bill.${action}`)}
              actionLabel={t(`brief.bill.${action}Label`, { name: isolated(bill.name) })}
            />
          );
        })}
      </ul>
    </BriefSection>
  );
}

/**
 * Inclusive: with 7 days left a renewal is marked as urgent, with 8 it is not. Days below zero are
 * under the limit too, so what has run out stays marked.
 */
const RENEWAL_WARN_DAYS = 7;

export function BriefRenewals({ renewals }: { renewals: readonly BriefRenewal[] }) {
  const { t } = useTranslation("feed");
  if (renewals.length === 0) return null;
  return (
    <BriefSection icon={RotateCw} label={t("brief.renewals")}>
      <ul className="flex flex-col gap-2">
        {renewals.map((renewal) => {
          const Icon = renewalKindIcons[renewal.kind];
          // The days may be negative. The count in the text is their absolute value, so -3 is
          // passed as 3, and renewalStatus picks the wording that goes with it.
          const { name: plainName, label, days_left: days, expires_on } = renewal;
          // Built once for both the row and the button's label, so that what is read aloud matches
          // what is seen. Without a label the plain name is used.
          const name = label ? t("brief.renewal.nameWithLabel", { name: plainName, label }) : plainName;
          return (
            <PayableRow
              key={renewal.id}
              name={
                <>
                  <Icon aria-hidden className="me-2 inline size-4 text-faint" strokeWidth={1.75} />
                  <bdi>{name}</bdi>
                </>
              }
              state={t(`brief.renewal.${renewalStatus(renewal)}`, {
                count: Math.abs(days),
                date: formatCalendarDate(expires_on),
              })}
              isUrgent={days <= RENEWAL_WARN_DAYS}
              link={renewal.link}
              action={t("brief.renewal.renew")}
              actionLabel={t("brief.renewal.renewLabel", { name: isolated(name) })}
            />
          );
        })}
      </ul>
    </BriefSection>
  );
}

interface PayableRowProps {
  name: ReactNode;
  /**
   * Already translated, like the action and its label: the row knows nothing of whether it shows a
   * bill or a renewal.
   */
  state: string;
  isUrgent: boolean;
  /** Comes with somebody's mail: what is no plain https page gets no button. */
  link: string | undefined;
  action: string;
  /**
   * Takes the place of the visible words for screen readers, so it has to name both the action and
   * the item.
   */
  actionLabel: string;
}

function PayableRow({ name, state, isUrgent, link, action, actionLabel }: PayableRowProps) {
  // The hook gives a function, and that function turns the link into a click handler or into
  // nothing. In the second case the row keeps its name and state and just has no button.
  const open = useCardLinks()(link);
  return (
    <li className="flex items-center gap-3">
      <div className="min-w-0 flex-1">
        <p className="wrap-anywhere font-medium">{name}</p>
        <p
          className={mergeClasses(
            "text-subtitle",
            isUrgent ? "text-feed-status-awaiting-text" : "text-muted",
          )}
        >
          {state}
        </p>
      </div>
      {open && (
        <Button variant="outline" size="sm" aria-label={actionLabel} onClick={open}>
          {action}
        </Button>
      )}
    </li>
  );
}
